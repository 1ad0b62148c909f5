#pragma once
#include "engine/widgets/input.hpp"
#include <deque>

enum class SCROLLKIND { PLAIN, QUEST_DAY, JACKPOT, QUEST_SPECIAL = 10, QUEST_DAY_SPECIAL }; // as the servers count them

struct stSCROLLMESSAGE_INFO {
    std::string _strMessage;
    double _fPauseTime = 5; // how long it rests
    SCROLLKIND _eKind = SCROLLKIND::PLAIN;
    std::string _strPhoto;   // of a jackpot's winner
    bool goes_along = false; // the next scene shows it, too: the player leaves this one because of it
};

// Short notices that slide in above, rest and slide out, one after the other; the screen stays usable.
//
//   PANEL_ScrollMessage::ShowMessage({LTEXTUI::get(LTEXTUIIDX::M_PW_CHANGE_SUCCESS)});
//
// A text that is waiting or on the screen already is not shown again. As a rule lines are lost with their scene. A scene
// or dialog that has important things at its top gives them a room: <object name="notices" place="330 104 900 62"/>.
// A notice is 46 high with one line and 62 with two, and never leaves its room: a longer text turns pages.
class PANEL_ScrollMessage final : public Component {
  public:
    static inline Weak<PANEL_ScrollMessage> Instance;
    static void ShowMessage(stSCROLLMESSAGE_INFO, bool bIsImmediatelyShow = false); // true: before those that wait
    void started() override;

  private:
    std::deque<stSCROLLMESSAGE_INFO> _listScollMessage; // the first one is on the screen
    static inline std::optional<stSCROLLMESSAGE_INFO> along;
    bool tapped = false;
    float page_height = 1, overflow = 0; // of its text: the whole lines that the plate shows, and the rest

    Widget usual_place{this, "usual"};
    Button line{this, "line", &PANEL_ScrollMessage::OnClose};
    Sprite m_sprBg{this, "line/back"};
    Label m_lbMessage{this, "line/text"};
    Sprite m_sprQuestDayMark{this, "line/day"}, m_sprQuestSpecialMark{this, "line/special"};
    Widget photo{this, "line/photo"};
    Picture m_texJackPotUser{this, "line/photo/picture"};

    Routine Play();
    Routine PlayClip(std::string name);
    Object &Room() const;
    void Place();
    void Fit(Vec2 room);
    void Roll(float share);
    void Arrange(const stSCROLLMESSAGE_INFO &);
    void OnClose() { tapped = true; }
};
using PANEL_GameScrollMessage = PANEL_ScrollMessage; // on the tables

// Says what is wrong with an input, also in the line under it (field_note.hpp), marks it and puts the caret there.
void refuse(const Input &, const std::string &why, double fPauseTime = 5);
