#include "games/domino/bones/bone_touch.hpp"
#include "games/domino/game_main.hpp"
#include "games/domino/shows/mission_dice.hpp"
#include "games/domino/shows/payout.hpp"
#include <set>

// From the mission's die to the result.

using enum EM_TIME_07;

namespace {
constexpr double BoneRegisterTime = 10; // on the ring of one who passes or draws

// One side of a penalty. The server need not tell the new money, so the table adds it up itself.
void book(Player &seat, int64_t change, const st_USERMONEY &told) {
    Chair *chair = table()->seating.payee(seat.serial());
    if (!chair)
        return;
    chair->money.add(change);
    chair->gain = told.stGAPMONEY.value();
    seat.show_gain(chair->gain);
}
} // namespace

void GameMain_07::listen_to_plays() {
    on(this, &GameMain_07::_rec_SetMission);
    on(this, &GameMain_07::_rec_MissionState);
    on(this, &GameMain_07::_rec_CurrentTurn);
    on(this, &GameMain_07::_rec_BoneReg);
    on(this, &GameMain_07::_rec_BoneRegError);
    on(this, &GameMain_07::_rec_BonePass);
    on(this, &GameMain_07::_rec_PassPanalty);
    on(this, &GameMain_07::_rec_GetBoneFromDeck);
    on(this, &GameMain_07::_rec_ShowWinner);
    on(this, &GameMain_07::_rec_OpenBone);
    on(this, &GameMain_07::_rec_Result);
}

// ---- the mission

void GameMain_07::_rec_SetMission(const R_07_SETMISSION &message) {
    DicAnitime.take(message.lANITIME);
    round.gStep = GAME_STEP_07(int(message.nSTEP));
    round.set_die(message.nMISSION_NUMBER);
    cards().end_deal();
    dice().DiceAnimationStart();
}

void GameMain_07::_rec_MissionState(const R_07_MISSIONSTATE &message) {
    DicAnitime.take(message.lANITIME);
    round.gStep = GAME_STEP_07(int(message.nSTEP));
    Player_07 *seat = player(message.stTO.nSERIAL);
    if (!seat)
        return;
    DominoRound::Hand &hand = round.hands[seat->serial()];
    hand.hearts++;
    hand.multiplier = message.nMULTI;
    dice().blink(DicAnitime[MISSION_MOVE_HEART]);
    seat->marks->GameMissionMove(hand, DicAnitime[REG_BONE_MOVE_TIME] + (lifted ? DicAnitime[REG_BONE_RAISE_TIME] : 0));
}

// ---- turns

bool GameMain_07::may_play() const { return round.m_bMyTurn && !my_move.waits() && !bAuto; }

void GameMain_07::BoneReg(Bone bone, int PlaceNum) {
    send_move(S_07_BONEREG{.stREG = {seating.me(), bone.on_wire()}, .nREPLACE_NO = PlaceNum});
}

void GameMain_07::give_turn(const st_USER_BASE &user, double seconds, bool to_play) {
    seating.deal_in_late(user);
    const bool mine = seating.IsMySerial(user.nSERIAL);
    round.bMiddleJoin = round.bMiddleJoin && !mine;
    m_sprWaitImage.set_active(round.bMiddleJoin);
    round.m_bMyTurn = to_play && mine;
    my_move.open();
    if (round.m_bMyTurn)
        cards().end_deal();
    cards().RegisterBoneFind();
    board().show_ends();
    stop_timers();
    player(user.nSERIAL)->start_timer(seconds);
}

void GameMain_07::_rec_CurrentTurn(const R_07_CURRENTTURN &message) {
    DicAnitime.take(message.lANITIME);
    if (!player(message.stUSER.nSERIAL))
        return;
    GameReset2();
    give_turn(message.stUSER, in_seconds(message.nTIME), true);
    if (round.m_bMyTurn)
        sound().EffPlay("e_MyTurn");
}

void GameMain_07::_rec_BoneReg(const R_07_BONEREG &message) {
    DicAnitime.take(message.lANITIME);
    const int serial = message.stREG.stUSER.nSERIAL, place = place_of(serial);
    if (place < 0)
        return;
    const bool mine = seating.IsMySerial(serial);
    const Bone bone = round.held(serial, mine ? message.stUPDATE_INFO.stREG_BONE : message.stREG.stREG_BONE);
    const size_t slot = round.slot_of(serial, bone);
    end_bone_shows();
    dice().settle();
    show_hearts();

    const bool hits_mission = round.open_value(message.stUPDATE_INFO.stTARGET_PLACE_INFO) == round.DiceNumber;
    const bool laid = round.play(serial, bone, message.stUPDATE_INFO);
    if (mine) {
        round.m_bMyTurn = false;
        my_move.open();
    }
    show_hands();
    if (!laid)
        return settle_bones(mine);
    Card_07 &played = cards().give_up(place, slot);
    lifted = mine && !touch().dropped(played);
    if (mine)
        touch().MoveInfoReset();
    cards().RegisterBoneFind();
    board().BoneAnimation(played, place, lifted, hits_mission);
}

// The turn goes on.
void GameMain_07::_rec_BoneRegError(const R_07_BONEREGERROR &) { my_move.open(); }

void GameMain_07::_rec_BonePass(const R_07_BONEPASS &message) {
    DicAnitime.take(message.lANITIME);
    Player_07 *seat = player(message.stUSER.nSERIAL);
    if (!seat)
        return;
    round.hands[seat->serial()].passed = true;
    give_turn(message.stUSER, BoneRegisterTime, false);
    seat->marks->TurnPassOn();
}

void GameMain_07::_rec_PassPanalty(const R_07_PASSPANALTY &message) {
    std::string told = bytes_of(message);
    if (std::exchange(round.penalty, told) == told)
        return;
    DicAnitime.take(message.lANITIME);
    end_bone_shows();
    payout().end_penalty();
    board().hide_penalty();
    Player *collector = player(message.stGET.nSERIAL), *payer = player(message.stLOST.nSERIAL);
    if (!collector || !payer || collector == payer)
        return;
    const int64_t got = std::max<int64_t>(message.stGET_PENALTY.value(), 0); // the house may keep a share
    const int64_t lost = got > 0 ? std::abs(message.stLOSE_PENALTY.value()) : 0;
    book(*collector, got, message.stGET_HAVEMONEY);
    book(*payer, -lost, message.stLOSE_HAVEMONEY);
    board().show_penalty(message.stLAST_BONE.nIDX, message.nMULTI);
    if (got > 0)
        payout().PassPanalty({collector->serial(), got}, {payer->serial(), -lost});
}

void GameMain_07::_rec_GetBoneFromDeck(const R_07_GETBONEFROMDECK &message) {
    DicAnitime.take(message.lANITIME);
    Player *drawer = player(message.stUSER.nSERIAL);
    if (!drawer)
        return;
    give_turn(message.stUSER, BoneRegisterTime, false);
    cards().end_deal();
    cards().end_draw();
    DominoRound::Hand &hand = round.hands[drawer->serial()];
    hand.face_up = seating.IsMySerial(drawer->serial());
    const bool yard_told = message.nDECKCOUNT > 0 && message.nDECKCOUNT == round.m_nDrawBoneCount;
    for (const Bone &bone : DominoRound::bones_of(message.lBONES)) {
        // By a snapshot, or twice. Hidden bones are alike, so the yard has to tell.
        const bool seen = std::ranges::count(hand.bones, bone.index, &Bone::index) > 0 ||
                          round.line.find(bone.index) != CenterArray::NONE;
        const bool told = hand.face_up ? seen : yard_told;
        if (!told && hand.bones.size() < BONECOUNT) {
            hand.bones.push_back(bone);
            round.m_nDrawBoneCount = std::max(0, round.m_nDrawBoneCount - 1);
        }
    }
    show_hands();
    cards().DrawBone(drawer->place());
}

// ---- the end

void GameMain_07::_rec_ShowWinner(const R_07_SHOWWINNER &message) {
    DicAnitime.take(message.lANITIME);
    Player_07 *winner = player(message.stWINNER.nSERIAL);
    if (!winner)
        return;
    for (auto &[serial, hand] : round.hands)
        if (serial != winner->serial() && hand.hearts > 0) {
            hand.hearts = 0;
            marks_at(place_of(serial)).fade_heart();
        }
    if (message.nISALLREG > 1)
        return;
    round.winner = winner->serial();
    winner->set_winner(true);
    winner->marks->RoundWinUser(DicAnitime[SHOW_WINNER]);
    if (message.nISALLREG == 1)
        winner->marks->WinAniStart();
}

void GameMain_07::_rec_OpenBone(const R_07_BONEOPEN &message) {
    DicAnitime.take(message.lANITIME);
    round.m_bMyTurn = false;
    round.BoneRegPlaces.clear();
    std::set<int> places;
    for (const st07_OPENDATA &entry : message.lBONEDATA)
        if (const Player *holder = player(entry.stUSER.nSERIAL)) {
            round.open(holder->serial(), entry.lBONES, seating.IsMySerial(holder->serial()));
            places.insert(holder->place());
        }
    settle_bones();
    for (int place : places)
        if (round.gStep < GAME_STEP_07::IS_RESULT) // the amounts stand there by then
            payout().OpenBone(place);
}

void GameMain_07::_rec_Result(const R_07_RESULT &message) {
    DicAnitime.take(message.lANITIME);
    round.gStep = GAME_STEP_07(int(message.nSTEP));
    payout().end_penalty();
    payout().stop_all();
    settle_bones();
    for (const Player *seat : players) {
        SeatMarks &marks = marks_at(seat->place());
        marks.hide_domino();
        if (const DominoRound::Hand &hand = hand_at(seat->place()); hand.opened && !hand.bones.empty())
            marks.show_total(hand.total());
    }

    std::vector<Payout::Share> shares;
    int winner = DominoRound::NOBODY;
    for (const st07_RESULT &entry : message.lUSER) {
        const int serial = entry.stUSER.nSERIAL;
        if (!player(serial) || std::ranges::count(shares, serial, &Payout::Share::serial))
            continue;
        if (entry.stRESULTMONEY.value() > 0)
            winner = serial;
        seating.set_money(serial, entry.stHAVEMONEY);
        player(serial)->show_gain(player(serial)->chair().gain);
        shares.push_back({serial, entry.stRESULTMONEY.value()});
    }
    if (winner != DominoRound::NOBODY)
        sound().EffPlay(place_of(winner) == 0 ? "e_Win" : "e_Lose");
    payout().Result(shares, winner, message.nMISSION_MULTI);
}
