#pragma once
#include "engine/widgets/digits.hpp"

// Before the first round: the crest with the server's words while the room fills, then the seconds to the start.
class DeathMatchStart final : public Component {
  public:
    void wait(const std::string &words);
    void count_down(int whole_seconds, int delay, std::string words);
    void cancel_countdown(); // also one that is still to come
    void DmStartSetting();   // the game has begun: all of it goes
    void show_title();       // on the felt, for good

  private:
    Task countdown;
    Widget m_sprDMReadyAni{this, "crest"}, m_sprDMReadyBG{this, "waiting"}, m_sprDMCover{this, "countdown"};
    Label m_lbDMReady{this, "waiting/words"}, m_lbDMMsg{this, "countdown/words"};
    Digits m_sprDMCount{this, "countdown/seconds"};
    Maybe<Widget> m_sprDMTitle{this, "/death-match-title"};

    void begin(int whole_seconds);
    Routine StartDMTime(int whole_seconds);
};
