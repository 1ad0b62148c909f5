#pragma once
#include "core/global_infos.hpp"
#include "games/common/frame/game_main.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "tests/net/listener.hpp"
#include "tests/ui/dialogs.hpp"

// A game that is nothing but what all tables share. It speaks Mau Binh's family.
class SampleGame final : public GameMain {
  public:
    static inline TableKind rules{.family = 5};
    static inline Weak<SampleGame> Instance;
    int settled = 0;

    SampleGame() : GameMain(rules) {}
    void settle() override {
        settle_seats();
        ++settled;
    }

  private:
    void entered() override { send(Any<S_GAMESYNC>{}); }
};

// That game's scene, and a server that says what a test wants. I am "Minh".
struct SampleTable : Dialogs, Listener {
    static inline const KnownClass known{class_info<SampleGame>()};
    void (*forget_room)() = [] {};

    SampleTable() {
        write("Lobby", "");
        write("Main", "");
        std::ofstream(folder.path / "sample-seat.xml") << R"(
            <object class="Player">
              <include file="seat" name="body"/>
              <include file="talk" name="talk" at="60 60" opens="right" room="240 130"/>
            </object>)";
        std::ofstream(folder.path / "Game05.xml") << R"(
            <scene class="SampleGame Sound">
              <include file="jackpot-ceremony" name="jackpot"/>
              <object name="seats">
                <include file="sample-seat" name="0" at="-548 -234"/>
                <include file="sample-seat" name="1" at="550 40"/>
                <include file="sample-seat" name="2" at="0 250"/>
                <include file="sample-seat" name="3" at="-550 40"/>
              </object>
              <object name="card" class="Card" faces="tight"><include file="card" name="body"/></object>
              <include file="amount" name="amount"/>
              <object name="hud" class="UIManager" place="0 0 1280 720" order="10">
                <object name="jackpot" mid="258 42"/>
                <include file="table-auto" name="auto" mid="224 646"/>
                <button name="chat" sprite="" size="72 72" mid="1228 50"/>
                <include file="table-menu" name="menu" mid="52 50"/>
              </object>
              <include file="table" name="table"/>
            </scene>)";
        SampleGame::rules = {.family = 5};
        cGlobalInfos::_g_pacMainMyInfo = std::make_shared<R_00_REF_MAINMYINFO01>();
        cGlobalInfos::_g_pacMainMyInfo->szNICK = "Minh";
    }
    ~SampleTable() {
        SubGameSocket.End();
        cGlobalInfos::_g_pacMainMyInfo = nullptr;
        forget_room();
    }

    void enter(int my_serial) { enter(R_INTOROOMOK<5>{.nMAXUSER = 4, .nSERIAL = my_serial}); }
    template <int F> void enter(const R_INTOROOMOK<F> &room) { // the scene of that family
        cGlobalInfos::_g_pacIntoRoomOK<F> = std::make_shared<R_INTOROOMOK<F>>(room);
        forget_room = [] { cGlobalInfos::_g_pacIntoRoomOK<F> = nullptr; };
        show("Lobby");
        if (!SubGameSocket.isActive())
            SubGameSocket.Connect("127.0.0.1", port);
        settle(SubGameSocket);
        stage.change_scene(fmt::format("Game0{}", F));
        pass(.02);
    }
    void pass(double seconds) {
        for (double end = stage.now + seconds - 1e-9; stage.now < end; stage.frame(.02))
            settle(SubGameSocket);
        settle(SubGameSocket);
    }
    template <class M> void say(const M &message) {
        send(message);
        pass(.02);
    }
    std::vector<int> asked() {
        settle(SubGameSocket);
        std::vector<int> ids;
        for (const auto &packet : std::exchange(heard, {}))
            ids.push_back(packet.iProtocol);
        return ids;
    }
    static st_CHAIR chair(int serial, std::string id, int64_t money = 1000, int64_t gain = 0) {
        const USERSTATE state = id.empty() ? USERSTATE::US_NONE : USERSTATE::US_SIT;
        return {.stUSER = {serial, std::move(id)},
                .stHAVEMONEY = {Money::of(money), Money::of(gain)},
                .nSTATE = int(state)};
    }
};
