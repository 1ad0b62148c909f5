/*
 * Sends requests with get(), from components and on their own, to a small server in the same
 * process and checks who hears the answers. A component gets its reply through a method or in an
 * awaiting routine; the others are read from a Download.
 */
#include "engine/device/get.hpp"
#include "engine/scene/stage.hpp"
#include "peer/http.hpp"
#include <chrono>
#include <fmt/format.h>
#include <gmock/gmock.h>

namespace {

struct Asker : Component {
    std::vector<std::string> heard;
    Routine ask(std::string url) {
        HttpReply reply = co_await get({url});
        heard.push_back("awaited " + reply.text);
    }
    void answered(HttpReply reply, int n) { heard.push_back(reply.text + std::to_string(n)); }
};

TEST(Get, AnswersTheOwnerAndNobodyAfterItsDeath) {
    peer::Ports ports;
    std::string url = fmt::format("http://127.0.0.1:{}/", ports.listen(0, [](peer::Line &line) {
        return peer::http(line, [](const peer::Request &r) { return peer::Reply{r.path}; });
    }));
    Stage stage{nullptr, {}, {}};
    auto &stays = stage.scene().add().add_component<Asker>(), &goes = stage.scene().add().add_component<Asker>();
    auto wait = [&] {
        auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        // Server and stage take turns on this one thread; ten seconds is the limit if something
        // hangs.
        while (http().running() && std::chrono::steady_clock::now() < end) {
            ports.poll(stage.now, .002);
            stage.frame(0);
        }
        ASSERT_EQ(http().running(), 0);
    };
    for (Asker *asker : {&stays, &goes}) {
        get(asker, {url + "called"}, &Asker::answered, 7);
        asker->start(asker->ask(url + "x"));
    }
    // Nothing has been polled yet, so neither request of this component has been answered when it
    // dies.
    goes.object()->destroy();
    Download kept = get({url + "kept"}), cancelled = get({url});
    cancelled.cancel();
    wait();
    EXPECT_THAT(stays.heard, testing::UnorderedElementsAre("/called7", "awaited /x"));
    EXPECT_EQ(kept.value().text, "/kept");
    EXPECT_EQ(kept.progress(), 1);
    EXPECT_FALSE(cancelled.ready());
}

} // namespace
