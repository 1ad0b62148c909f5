#pragma once
#include "games/tienlen/messages.hpp"
#include "games/tienlencommon/tienlen_main.hpp"

// Tien Len for up to four. The room's rule says how a game ends: with ranks, with counted cards, or with one winner.
class GameMain_01 final : public TienLenMain {
  public:
    static inline Weak<GameMain_01> Instance;
    GameMain_01();
    const std::string &text(LTEXTTIENLENIDX) const override;

  private:
    static const TableKind tienlen_kind;

    bool plays_by(RULE_01 rule) const { return nRuleCardOption == int(rule); }
    void entered() override;
    int first_dealt() const override { return std::max(0, place_of(currentSun)); }
    void last_card(const TienLenPlayer &, PlayTimes) override;
    void ranked(const Player &) override;
    void penalised(const Player &, int rank, double seconds) override;
    void open_hands(const R_01_CARDOPEN &) override;
    void penaltyInfoSetting(Hand &, const List<st_PENALTY_INFO> &) const override;
    void result(const R_01_RESULT &, ResultTimes) override;
    void set_Result(TienLenPlayer &, const st_RESULT &, ResultTimes, bool of_four);
    void play_result_sounds(const R_01_RESULT &) const;
    void fly_result_coins(const R_01_RESULT &, ResultTimes) const;
    void restored(const R_01_GAMESTATE &) override;
};
