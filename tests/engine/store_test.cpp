#include "engine/device/store.hpp"
#include "tests/temporary_folder.hpp"
#include <csignal>
#include <fstream>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace std::string_literals;

TEST(Store, KeepsTypesAndBytesOverARestart) {
    TemporaryFolder folder;
    const std::string odd = "a'b\0 \"%\n Nghĩ"s;
    {
        Store store;
        store.open(folder.path / "made" / "here");
        store.set({{"int", -5}, {"float", 3.0f}, {odd, odd}, {"gone", 1}});
        store.erase({"gone", "never there"});
    }
    Store store;
    store.open(folder.path / "made" / "here");
    EXPECT_EQ(store.get("int", 0), -5);
    EXPECT_EQ(store.get("float", 0.f), 3.f);
    EXPECT_EQ(store.get(odd, std::string()), odd);
    EXPECT_FALSE(store.has("gone"));
    EXPECT_EQ(store.get("float", 7), 7) << "a value of another type is no value";
}

TEST(Store, AKilledProgramLosesNoWriteAndLeavesNoHalf) {
    TemporaryFolder folder;
    int ready[2];
    ASSERT_EQ(pipe(ready), 0);
    pid_t child = fork();
    if (child == 0) {
        Store store;
        store.open(folder.path);
        for (int i = 1;; ++i) {
            store.set({{"first", i}, {"second", i}});
            if (write(ready[1], &i, sizeof i) < 0)
                _exit(1);
        }
    }
    int written = 0;
    while (written < 50)
        ASSERT_EQ(read(ready[0], &written, sizeof written), ssize_t(sizeof written));
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    close(ready[1]);
    while (read(ready[0], &written, sizeof written) > 0) {
    }
    close(ready[0]);
    Store store;
    store.open(folder.path);
    EXPECT_GE(store.get("first", 0), written);
    EXPECT_EQ(store.get("first", 0), store.get("second", -1));
}

TEST(Store, SetsADamagedFileAsideAndBeginsAnew) {
    TemporaryFolder folder;
    std::ofstream(folder.path / "settings.db") << std::string(5000, 'x');
    for (int stored : {0, 2}) {
        Store store;
        store.open(folder.path);
        EXPECT_EQ(store.get("a", 0), stored);
        store.set("a", 2);
    }
    EXPECT_TRUE(exists(folder.path / "damaged-settings.db"));
}

TEST(Store, WithoutAFolderToWriteInValuesLastForTheRun) {
    TemporaryFolder folder;
    std::ofstream(folder.path / "file") << "no folder";
    Store store;
    store.set("a", 1);
    store.open(folder.path / "file");
    store.set("b", 2);
    EXPECT_EQ(store.get("b", 0), 2);
}

TEST(Store, ReadsWhatIsThereOnAFullDisk) {
    TemporaryFolder folder;
    {
        Store store;
        store.open(folder.path);
        store.set("a", 7);
    }
    const pid_t child = fork();
    if (child == 0) {
        std::signal(SIGXFSZ, SIG_IGN);
        const rlimit nothing{};
        setrlimit(RLIMIT_FSIZE, &nothing); // no file can grow
        Store store;
        store.open(folder.path);
        const int read = store.get("a", 0);
        store.set("a", read + 1);
        _exit(store.get("a", 0));
    }
    int status = 0;
    waitpid(child, &status, 0);
    EXPECT_EQ(WEXITSTATUS(status), 8);
}
