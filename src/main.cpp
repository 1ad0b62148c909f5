#include "chat/vietnam.hpp"
#include "core/text_tables.hpp"
#include "engine/app.hpp"
#include "engine/layout.hpp"
#include <cstdio>

int main(int count, char **words) {
    try {
        const Options options = Options::parse({words + 1, words + count});
        App app(options);
        LTEXTUI::Reset(1);
        layout_text = text_named;
        cVietnam::Install();
        return app.run(setting("scene", "Login"));
    } catch (const std::exception &e) {
        std::fprintf(stderr, "%s\n", e.what());
        return 1;
    }
}
