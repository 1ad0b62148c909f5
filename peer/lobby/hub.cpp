/*
 * Brings a player from the login to the hub and from there into a game's lobby. arrived() reacts
 * to the scene that the client reports, move_to() sends it to another one, and show_hub() fills
 * the main scene with a long run of messages. The handlers cover choosing a name, entering a game
 * and coming back. me.where records that the player is at the hub, and show_money() relies on it
 * to choose the message that the current scene understands.
 */
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/messages_lobby.hpp"
#include "lobbyproto/messages_reward.hpp"
#include "peer/lobby/features.hpp"
#include "peer/lobby/games.hpp"
#include <algorithm>

// The hub: own information, the games and the way into one.

namespace peer {
namespace {

const std::vector<std::string> mascot_lines = {
    "Chúc bạn một ngày may mắn!",         "Nhiệm vụ mỗi ngày có thưởng đó, bạn xem chưa?",
    "Cất gold vào két sắt cho chắc nha!", "Vòng quay miễn phí đang chờ bạn kìa.",
    "Rủ thêm bạn bè chơi cùng cho vui!",
};
const std::string with_bundle = "07"; // needs a download before it can be entered

// The code is looked up before the scene changes, so a player who asks for an unknown game stays
// where they are and only gets a notice.
void enter(Player &me, const std::string &game) {
    if (!find_game(game))
        return me.say("Trò chơi này đang bảo trì.");
    move_to(me, "Lobby");
    show_lobby(me, game);
}

struct Guide { // the mascot's tour, once a day
    bool due = true;
};

R_00_REF_MAINMYINFO01 information(Player &me) {
    return {.szID = me.account->id,
            .szNICK = me.nick,
            .nSEX = me.sex,
            .stPHOTO = me.picture(),
            .nACCOUNTTYPE = !me.account->facebook.empty(),
            .szFACEBOOKIDNO = me.account->facebook,
            .nMYMONEY = Money::of(me.gold),
            .nMYSILVER = Money::of(me.silver),
            .szUSERIP = "127.0.0.1",
            .stMYLEVEL = me.level()};
}

R_00_REF_MAINGAMELIST01 games() {
    const int enabled = int(__BTNSTATE::ENABLE);
    return {{{"01", enabled, 0, 1, 0, 0},
             {"02", enabled, 0, 0, 0, 0},
             {"03", enabled, 0, 1, 0, 0},
             {"04", enabled, 0, 0, 0, 0},
             {"05", enabled, 4, 0, 0, 0},
             {"06", int(__BTNSTATE::DISABLE), 0, 0, 1, 0},
             {"07", enabled, 0, 0, 0, 0}}};
}

R_00_REF_GAMECCUDATA01 crowds(Lobby &lobby) {
    R_00_REF_GAMECCUDATA01 all;
    for (const char *game : {"01", "02", "03", "04", "05", "06", "07"}) {
        // The third figure is derived from the percentage so that the two agree: 50 percent gives
        // 1'850.
        int percent = lobby.chance.roll(15, 95);
        all.lGAMECCULIST.push_back({game, percent, percent * 37});
    }
    return all;
}

const Answers hub{
    [](Player &me, const S_00_REQ_SETNICKNAME01 &r) {
        // The bytes are taken as unsigned char because accented letters are made of bytes above
        // 127. As signed values these would be below ' ' and such names would be refused.
        bool plain = std::none_of(r.szNICK.begin(), r.szNICK.end(), [](unsigned char c) {
            return c < ' ' || std::string_view("[]|<>\"'").find(c) != std::string::npos;
        });
        // The limits count bytes, not letters: "Lê" has 3 bytes and is long enough, while thirty
        // bytes may hold far fewer than thirty accented letters.
        if (r.szNICK.size() < 3 || r.szNICK.size() > 30 || !plain)
            return me.say("Tên này không hợp lệ. Vui lòng chọn tên khác.");
        if (me.lobby.find(r.szNICK))
            return me.say("Tên này đã có người dùng.");
        // The name has to be stored before information() is called, since that reads it back from
        // the player. show_hub() sent the same message earlier with an empty name.
        me.nick = r.szNICK;
        me.sex = r.nSEX;
        me.save();
        me.send(R_00_SUCC_SETNICKNAME01{r.nSEX, r.szNICK});
        me.send(information(me));
        reward(me, "Chào mừng", "Cảm ơn bạn đã đến với Lumaven. Đây là quà dành cho người mới!", 500'000);
        me.send(R_00_DATA_MAINGUIDEINFO01{.nISFIRSTLOGIN = 1, .nSAFEUSELEVEL = 3});
    },
    [](Player &me, const S_00_REQ_LUCYSTATECHANGE01 &) { me.send(R_00_REF_LUCYSTATE01{0}); },
    [](Player &me, const S_00_REQ_OTHERGAMES01 &) {
        me.send(R_00_SHOW_OTHERGAMES01{{{"Cờ Tướng", "C2", "O", me.lobby.web + "/pages/chess.png",
                                         me.lobby.web + "/pages/chess.html", "", "Đấu trí cùng cao thủ cả nước"},
                                        {"Ô Ăn Quan", "C3", "O", me.lobby.web + "/pages/mancala.png",
                                         me.lobby.web + "/pages/mancala.html", "", "Trò chơi dân gian cho cả nhà"}}});
    },
    [](Player &me, const S_00_REQ_REFRESHASSET01 &) {
        me.send(R_00_REF_REFRESHASSET01{Money::of(me.gold), Money::of(me.silver)});
    },
    [](Player &me, const S_00_REQ_ENTERGAME01 &r) {
        if (r.szGAMECODE == "00") // the hub's own code, after a lost connection: the login has led there
            return;
        // Entering a game with a bundle takes two steps: this answer names the file to check, and
        // the client's S_00_REQ_BUNDLECHECKDONE01 then leads to enter(). Other codes go there at
        // once.
        if (r.szGAMECODE != with_bundle)
            return enter(me, r.szGAMECODE);
        me.send(R_00_CHECK_ASSETBUNDLE01{r.szGAMECODE, {{me.lobby.web + "/bundles/domino.bundle", 2, 300'000}}});
    },
    [](Player &me, const S_00_REQ_BUNDLECHECKDONE01 &r) { enter(me, r.szGAMECODE); },
    [](Player &me, const S_00_REQ_EXITLOBBY01 &) {
        // Leaving comes first, before show_hub() sets me.where to MAIN.
        left(me);
        move_to(me, "Main");
        show_hub(me);
    },
    [](Player &me, const S_00_REQ_NPCMSG01 &) { me.send(R_00_NPCMSG01{me.lobby.chance.of(mascot_lines)}); },
};

} // namespace

void move_to(Player &me, const char *scene) {
    me.waiting = false; // the next scene ends the circle
    me.send(R_00_SHOW_SCENE01{.szNEXTSCENE = scene});
}

void arrived(Player &me, int scene, const std::string &game) {
    // A lobby is shown again only for a known game; with an unknown one nothing is sent, because
    // LOBBY matches none of the tests below either. LOGIN passes through both of the following
    // steps: it is moved to Main and gets the hub's contents straight away.
    if (scene == int(__SCENECODE::LOBBY) && find_game(game))
        return show_lobby(me, game);
    if (scene == int(__SCENECODE::LOGIN))
        move_to(me, "Main");
    if (scene == int(__SCENECODE::LOGIN) || scene == int(__SCENECODE::MAIN))
        show_hub(me);
}

void show_hub(Player &me) {
    // Set first, because show_money() chooses its message by this field.
    me.where = __FRIENDLOCATION::MAIN;
    me.send(information(me));
    // The rest of the hub is sent even without a name; only the greeting near the end is left out.
    if (me.nick.empty())
        me.send(R_00_SHOW_NICKNAMESET01{"Hãy chọn tên mà mọi người sẽ gọi bạn"});
    me.send(games());
    me.send(crowds(me.lobby));
    show_gift_count(me);
    show_mail_count(me);
    me.send(R_00_REF_SAFESTATE01{me.safe > 0, int(__BTNSTATE::ENABLE)});
    me.send(R_00_REF_OPTIONNEWCOUNT01{1, int(__BTNSTATE::ENABLE)});
    me.send(R_00_REF_SHOPTOOLTIP01{1, "Tặng 20%", int(__BTNSTATE::ENABLE)});
    show_saved_money(me);
    // Counted before the quest figures are sent, so that the login quest is already among those
    // ready for collection, both in the notice and in nQUESTREWARDCNT below.
    did(me, "login");
    show_quest_count(me);
    show_death_match(me);
    // The exchange reads the flag and clears it in one step: the first hub gets true, and coming
    // back from a lobby gets false.
    me.send(R_00_DATA_MAINGUIDEINFO01{.nISDAYFIRSTLOGIN = std::exchange(me.part<Guide>().due, false),
                                      .nSAFEUSELEVEL = 3,
                                      .nUNLOCKEDSAFE = 1,
                                      .nSAFEMONEY = Money::of(me.safe),
                                      .nINPHOTOREVIEW = !me.account->new_photo.empty(),
                                      .nBUYMYFEE = 1,
                                      .nQUESTREWARDCNT = quests_done(me)});
    me.send(R_00_REF_SHAREAPP01{int(__BTNSTATE::ENABLE), "Chia sẻ nhận 10,000 gold"});
    me.send(R_00_EVENTWEBVIEWBTN01{int(__BTNSTATE::ENABLE), 1, "Sự kiện"});
    me.send(R_00_RANK_URL01{me.lobby.web + "/pages/rank.html"});
    show_mini_games(me);
    me.send(R_00_SHOW_INCOMINGUI{});
    if (!me.nick.empty())
        me.send(R_00_NPCMSG01{"Chào " + me.nick + "!"});
    me.send(R_00_OFF_LOADINGCIRCLE01{});
}

void show_money(Player &me) {
    // Both messages carry the same six values and differ only in the scene they are meant for.
    // Code that changes a player's gold calls this afterwards, wherever the player is.
    if (me.where == __FRIENDLOCATION::MAIN)
        me.send(R_00_REF_MAINMYASSET01{me.nick, me.sex, me.picture(), Money::of(me.gold), Money::of(me.silver),
                                       me.level()});
    else
        me.send(R_00_REF_LOBBYMYINFO01{me.nick, me.sex, me.picture(), Money::of(me.gold), Money::of(me.silver),
                                       me.level()});
}

} // namespace peer
