#pragma once
#include "lobbyproto/messages_taixiu.hpp"
#include "minigames/taixiu/dice.hpp"

// Offered, but nothing calls it.

// Ways to try Tai Xiu without a server. They act only in a scene that carries them, and none of the client's does.

enum class BET_PLACE { _BET_NONE, _BET_SMALL, _BET_BIG };

struct DummyUser {
    std::string NickName;
    Money BetMoney;
    BET_PLACE BetPos = BET_PLACE::_BET_NONE;
};

// Throws dice and counts down in the real window, and keeps a crowd and a bet list of its own.
class TaiXiuTester final : public Component {
  public:
    static inline Weak<TaiXiuTester> Instance;

    std::vector<DummyUser> users;
    List<st00_DS_BETLIST> lLIST;

    void RollRnd();
    void SendTime();
    void SetBet(Money bet, BetPosition pos, const std::string &nick);
    void CheckList(); // marks the bets that the other side covers in full
    void created() override;

  private:
    int64_t TotalTai = 0, TotalXiu = 0;
    Maybe<Button> roll{this, "roll", &TaiXiuTester::RollRnd}, time{this, "time", &TaiXiuTester::SendTime};
};

// A button that throws the same three faces every time.
class ExampleScript final : public Component {
  public:
    static constexpr Faces DiceNum{2, 4, 6};
    void OnRollButton();

  private:
    Button button{this, "roll", &ExampleScript::OnRollButton};
    Label status{this, "status"};
    Ref<DiceRollerScript> roller{this, "dice"};
};

// Once it has been started, it throws those faces again and again.
class DiceRoller final : public DiceRollerScript {
  public:
    void Roll();

  private:
    void Knock();
};

// A die that bounces higher.
class Dice final : public DiceScript {
  public:
    void created() override;
};
