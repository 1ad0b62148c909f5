#pragma once
#include <filesystem>
#include <stdlib.h>

// An empty folder that is gone at the end of the test.
struct TemporaryFolder {
    TemporaryFolder() {
        std::string name = std::filesystem::temp_directory_path() / "client-test-XXXXXX";
        path = mkdtemp(name.data());
    }
    ~TemporaryFolder() { std::filesystem::remove_all(path); }
    TemporaryFolder(const TemporaryFolder &) = delete;
    std::filesystem::path path;
};
