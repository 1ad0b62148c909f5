#pragma once
#include "games/common/frame/game_main.hpp"
#include "games/maubinh/card_manager.hpp"
#include "games/maubinh/kills.hpp"
#include "games/maubinh/player.hpp"
#include "games/maubinh/sound.hpp"
#include "games/maubinh/timer.hpp"
#include "games/maubinh/ui_manager.hpp"

// The Mau Binh table. A game is: the deal, everybody arranges at once, instant wins, the three lines one after the
// other, all-kills, the result. Each handler changes `round` first, and then starts the show.
class GameMain_05 final : public GameMain {
  public:
    GameMain_05();

    Round_05 round;
    Holding_05 *my_holding(); // null: I am not in this game

    Player_05 *seat_05(int serial) const { return static_cast<Player_05 *>(seat(serial)); }
    Sound_05 &sounds_05() const { return static_cast<Sound_05 &>(sound()); }
    UIManager_05 &hud_05() const { return static_cast<UIManager_05 &>(ui()); }
    CardManager_05 &arranger() const { return *card_manager.get(); }
    Timer_05 &timer() const { return *clock.get(); }

    void set_dealer(int serial);
    void settle() override;
    void shop_offered() override {}
    void focused(bool) override;

    // ---- offered, but nothing calls them
    void SitBtnOff(); // free chairs are not shown, but for the last one

  private:
    // One who is in the game, and the place for showing it, whoever sits there by now.
    struct Party {
        Player_05 *seat = nullptr;
        Holding_05 *held = nullptr;
        explicit operator bool() const { return seat && held; }
        void take_money(const st05_USERMONEY &, double seconds, double delay) const; // it rolls there
    };
    struct LineShow;

    int nSunPlayer = -1; // a serial
    Times_05 deal_times, line_times, kill_times, result_times;

    Widget middle{this, "round"};
    Widget m_sprWaitImage{this, "round/waiting"};
    Widget m_sprRoundImg{this, "round/banner"};
    Sprite round_word{this, "round/banner/word"};
    Ref<CardManager_05> card_manager{this, "round/arrange"};
    Ref<Timer_05> clock{this, "round/timer"};

    void entered() override;
    void chairs_changed() override;
    Party party(const st05_USER_BASE &); // whom a result names is in the game, even if I have not seen the deal
    bool is_me(const st05_USER_BASE &);  // and not one who had my chair before me
    void GameAllReset();
    void show_shuffling();

    // Up to the last card report
    void _rec_GameStep(const R_05_GAMESTEP &);
    void _rec_CurrentSun(const R_05_CURRENTSUN &);
    void _rec_DivideCard(const R_05_DIVIDE &);
    void _rec_ModStart(const R_05_MODSTART &);
    void _rec_AutoJokbo(const R_05_AUTOJOKBO &);
    void _rec_SetJockbo(const R_05_SETJOKBO &);
    void _rec_CardInfo(const R_05_CARDINFO &);
    void _rec_GameStat(const R_05_GAMESTATE &);
    void take_snapshot(const R_05_GAMESTATE &);
    void CardDivide();
    void DelayScaleUp();
    void end_deal();
    void start_arranging(double seconds);
    void time_is_up();
    void take_my_cards(const List<st05_BCARD> &);
    void lay_my_cards(const List<st05_BCARD> &, bool final);

    // game_lines.cpp
    void _rec_ResultPart(const R_05_RESULTPART &);
    bool is_news(std::string result); // and not the last one word for word, whose show goes on
    void start_comparing();
    LineShow plan_line(const R_05_RESULTPART &);
    void turn_up(const R_05_RESULTPART &, const LineShow &);
    void compare_line(const R_05_RESULTPART &, const LineShow &);
    void show_line_of(const st05_RESULT_PART &, int64_t amount, const LineShow &);
    void darken_loser(const st05_RESULT_PART &, const LineShow &);
    void fly_line_coins(const st05_RESULT_PART &mine, const st05_RESULT_PART &other, const LineShow &);
    void settle_instant_wins(const R_05_RESULTPART &, const LineShow &);
    void pay_instant_win(const st05_RESULT_PARTINFO &, const LineShow &);
    void show_instant_win(const st05_RESULT_PARTINFO &, const LineShow &);
    void end_lines();
    void fly_coins(Vec2 from, Vec2 to, int count, double seconds, double delay);
    void show_banner(std::string_view word);

    // game_ending.cpp
    void _rec_ResultAllkill(const R_05_RESULTALLKILL &);
    void _rec_Result(const R_05_RESULT &);
    void _rec_ResultJackpot(const R_05_RESULTJACKPOT &);
    void show_my_kills(const st05_RESULT_ALLKILL &, const Kills_05 &);
    void show_all_kills(const List<st05_ALLKILL> &, const Kills_05 &);
    void fly_kill_coins(Party one, Party other, int64_t others_gain);
    void show_kill_amount(Party, int64_t amount, int64_t total);
    void roll_kill_total(Party, int64_t total);
};

inline GameMain_05 &game_05() { return static_cast<GameMain_05 &>(*table()); }
