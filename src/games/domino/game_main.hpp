#pragma once
#include "anim/effects.hpp"
#include "games/common/frame/game_main.hpp"
#include "games/domino/player.hpp"

class BoneCenterArray_07;
class BoneTouch;
class CardManager_07;
class MissionDice;
class Panel_SunChoice_07;
class Payout;

// The table of Domino. A handler changes `round` and the chairs at once and wholly; the pieces then show it.
class GameMain_07 final : public GameMain {
  public:
    static inline Weak<GameMain_07> Instance;
    GameMain_07();

    DominoRound round;
    Times_07 DicAnitime;

    void settle() override;

    Player_07 *player(int serial) const; // see at(): who leaves in a round still plays, pays and wins
    const DominoRound::Hand &hand_at(int place) const { return round.hand(players[place]->serial()); }
    SeatMarks &marks_at(int place) const;
    CardManager_07 &cards() const;
    BoneCenterArray_07 &board() const;

    bool may_play() const;
    void BoneReg(Bone, int PlaceNum); // asks to play it there

  private:
    int nSunPlayer = DominoRound::NOBODY; // the serial of who begins
    int bottom_serial = 0;                // whose hand is shown at place 0
    bool lifted = false;                  // the last bone played, before it flew

    Widget bones{this, "round/bones"}, board_object{this, "round/bones/board"};
    Widget dice_object{this, "round/dice"}, choice_object{this, "round/choice"}, payout_object{this, "round/payout"};
    Widget m_sprWaitImage{this, "round/waiting"};

    BoneTouch &touch() const;
    MissionDice &dice() const;
    Panel_SunChoice_07 &choice() const;
    Payout &payout() const;

    void entered() override;
    bool has_place(int) const override;
    void chairs_changed() override;
    void refused() override { DisConnectGotoLobby(); }
    void shop_offered() override {}

    void settle_bones(bool mine = true); // hands and line; nothing stays in my finger, unless mine is left alone
    void end_bone_shows();               // what is dealt, drawn or played lands at once; my finger keeps what it holds
    void show_hands();
    void show_hearts();
    void stop_timers();
    void GameReset2();
    void GAMERESET();
    void end_play();

    void _rec_Connected_07(const R_07_CONNECTED &);
    void _rec_ChairState(const R_07_CHAIRSTATE &);
    void _rec_GameStep(const R_07_GAMESTEP &);
    void _rec_ChoiceSun(const R_07_CHOICE_SUN &);
    void time_the_choice(double seconds);
    void _rec_ChoiceBone(const R_07_CHOICE_BONE &);
    void _rec_ChoiceError(const R_07_CHOICE_ERROR &);
    void _rec_ChoiceResult(const R_07_CHOICERESULT &);
    void _rec_CurrentSun(const R_07_CURRENTSUN &);
    void _rec_DivideBone(const R_07_DIVIDE &);
    void _rec_GameStat(const R_07_GAMESTATE &);
    void take_hands(const List<st07_STATE_PLAYER> &);

    // game_plays.cpp
    void listen_to_plays();
    void give_turn(const st_USER_BASE &, double seconds, bool to_play);
    void _rec_SetMission(const R_07_SETMISSION &);
    void _rec_MissionState(const R_07_MISSIONSTATE &);
    void _rec_CurrentTurn(const R_07_CURRENTTURN &);
    void _rec_BoneReg(const R_07_BONEREG &);
    void _rec_BoneRegError(const R_07_BONEREGERROR &);
    void _rec_BonePass(const R_07_BONEPASS &);
    void _rec_PassPanalty(const R_07_PASSPANALTY &);
    void _rec_GetBoneFromDeck(const R_07_GETBONEFROMDECK &);
    void _rec_ShowWinner(const R_07_SHOWWINNER &);
    void _rec_OpenBone(const R_07_BONEOPEN &);
    void _rec_Result(const R_07_RESULT &);
    void _rec_ResultJackpot(const R_07_RESULTJACKPOT &);
};

inline GameMain_07 &domino() { return *GameMain_07::Instance; }
