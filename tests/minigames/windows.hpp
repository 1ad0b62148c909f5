#pragma once
#include "core/text_tables.hpp"
#include "lobbyproto/handlers.hpp"
#include "minigames/window.hpp"
#include "tests/net/listener.hpp"
#include "tests/ui/dialogs.hpp"
#include "ui/money/own_gold.hpp"

// The mini-games over an empty screen, with a server that says what a test wants and keeps what it is sent. Paths
// begin in the window of one game.
struct MiniGameWindows : Dialogs, Listener {
    const std::string game;

    explicit MiniGameWindows(const std::string &name) : game("minigames/" + name + "/") {
        using enum CONFIGIDX;
        LTEXTUI::Reset(1);
        for (CONFIGIDX column : {DICE_BETLIST, DICE_CHAT, DICE_RANKING, DICE_HISTORY, SNAIL_BETLIST, SNAIL_HISTORY})
            Config::setInt(column, 0);
        for (CONFIGIDX seen : {DICE_LASTBET_CHECK, SNAIL_LASTBET_CHECK}) // an earlier test may have bet last
            Config::setInt(seen, 1);
        write(
            "One",
            R"(<include file="minigame-icons" name="icons" apart="110 0"/><include file="minigames" name="minigames"/>)");
        GameSocket.Connect("127.0.0.1", port);
        settle(GameSocket);
        show("One");
        tell(R_00_MINIGAMELIST{{{"51", 1}, {"52", 1}}});
    }
    ~MiniGameWindows() { GameSocket.End(); }

    template <class Request> std::vector<Request> sent() {
        settle(GameSocket);
        std::vector<Request> all;
        for (const auto &packet : heard)
            if (packet.iProtocol == Request::ID)
                all.push_back(read<Request>(packet.body));
        return all;
    }
    Object &at(const std::string &path) const { return Dialogs::at(game + "window/" + path); }
    void press(const std::string &path) { tap(at(path).canvas_position()); }
    void answer(const std::string &button) {
        run(.3);
        tap(game + "around/question/frame/" + button);
        run(.4);
    }
    std::string text(const std::string &path) const { return Label(&at(path)).text(); }
    std::string sprite(const std::string &path) const { return Sprite(&at(path)).sprite(); }
    std::string figure(const std::string &path) const { return Digits(&at(path)).text(); }
    int64_t newest_own_result() const {
        return at("history/results/list").get<OwnResultList>()->dictItemList.at(0).stRESULT_MONEY.value();
    }
    std::string words() const { // all that can be read in the window
        std::string all;
        at("").each_below([&all](Object &o) {
            if (o.live() && dynamic_cast<LabelLook *>(o.look.get()))
                all += Label(&o).text() + '\n';
        });
        return all;
    }
    bool open() const { return stage.find(game + "window/..")->get<MiniGameWindow>()->bOpen; }

    // A bet of 50,000, where the new gold can come before or after its echo, and other gold in between.
    void expect_one_payment(const std::function<void()> &bet, const std::function<void()> &echo,
                            const std::function<void()> &join) {
        const struct {
            std::vector<int64_t> told_first, told_later;
            const char *end;
        } cases[]{{{}, {}, "950,000"},
                  {{950'000}, {}, "950,000"},
                  {{}, {950'000}, "950,000"},
                  {{1'001'000}, {}, "951,000"},
                  {{1'001'000, 951'000}, {951'000}, "951,000"},
                  {{1'060'000, 1'010'000}, {}, "1,010,000"}};
        for (const auto &c : cases) {
            join();
            bet();
            for (int64_t gold : c.told_first)
                OwnGold::set(gold);
            echo();
            for (int64_t gold : c.told_later)
                OwnGold::set(gold);
            run(1);
            EXPECT_EQ(text("table/gold/amount"), c.end);
        }
    }

    // 10,000 to 80,000, between buttons that are no chips and before a chip too many.
    static List<st00_BUTTONSET> chips() {
        List<st00_BUTTONSET> all{{6, 1, "", Money::of(900'000)}, {15, 1, "", Money::of(900'000)}};
        for (int i = 1; i <= 9; i++)
            all.push_back({std::min(6 + i, 14), 1, "", Money::of(i * 10'000)});
        return all;
    }
};
