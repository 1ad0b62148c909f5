#pragma once
#include "games/tienlencommon/tienlen_main.hpp"
#include "games/tienlensolo/joker.hpp"
#include "games/tienlensolo/messages.hpp"
#include "games/tienlensolo/result_penalty.hpp"

// Tien Len for two. The loser pays an ante for each card that is left, multiplied by what else is held against him.
class GameMain_02 final : public TienLenMain {
  public:
    static inline Weak<GameMain_02> Instance;
    GameMain_02();
    const std::string &text(LTEXTTIENLENIDX) const override;
    void settle() override;

    static std::string MoneyTostrComma(int64_t); // 999, 1K, 1.234K

    // ---- offered, but nothing calls them
    static std::string MoneyTostr(int64_t); // 999, -2.5K, 1,234.5K
    const std::string &GetInfoText() const; // the name of the room's rule
    void SetResult();                       // the empty panel and the last play as a row

  private:
    static const TableKind solo_kind;
    Scoring scoring;
    Ref<ResultPenalty_02> panel{this, "above/scoring"};
    Ref<Joker_02> red{this, "seats/0/joker"}, blue{this, "seats/2/joker"};

    Joker_02 &joker_of(const Player &seat) const { return *(seat.place() == 0 ? red : blue).get(); }
    const Player &loser(const List<st_OPENDATA> & = {}) const; // who has walked out, or holds more cards
    bool won_at_once(const Any<R_CARDOPEN> &) const;
    void score(const Player &lost, const List<st_PENALTY_INFO> &his, bool heart);

    void entered() override;
    bool has_place(int place) const override { return place % 2 == 0; }
    void cleared() override { scoring = {}; }
    void hand_gone(const Player &) override;
    bool shows_summary() const override { return scoring.loser != NOBODY; }
    bool shows_draw_timers() const override { return true; }
    void order_play(std::vector<int> &) const override;
    void turn(const Player &seat) override { joker_of(seat).StartAni(Joker_02::ENTER); }
    void answered(const Player &seat) override { joker_of(seat).StartAni(Joker_02::HIDE); }
    void last_card(const TienLenPlayer &, PlayTimes) override;
    Routine CloseMyHand(double delay);
    void penalised(const Player &, int rank, double seconds) override;
    void open_hands(const Any<R_CARDOPEN> &) override;
    void result(const Any<R_RESULT> &, ResultTimes) override;
    void set_Result(TienLenPlayer &, const st_RESULT &, ResultTimes);
    void play_result_sounds(bool won) const;
    void restored(const Any<R_GAMESTATE> &) override;
};
