#pragma once
#include "chat/emoticons.hpp"
#include "ui/balloon.hpp"

// What a player says, shown at the photo. While the object is off, nothing is shown and nothing is kept for later.
//
//   <object name="chat" class="ItemChatBalloon">
//     <include file="chat-box" name="box" opens="right" at="50 40"/>
//     <include file="emoticon" name="emoticon"/>
//   </object>
class ItemChatBalloon : public Component {
  public:
    void ShowMessage(const std::string &strMessage); // for four seconds from the last line on
    void ShowEmoticon(int nIdx, Reaction done = {}, EmoticonPace = {});
    void Init();                                                           // both are gone at once
    bool IsShowing() const { return m_objMessageBox->object()->active(); } // a line
    void MakeWayFor(const ItemChatBalloon &newer); // the line goes early if that one's lies on it

  protected:
    Ref<Balloon> m_objMessageBox{this, "box"};

  private:
    Emoticon *emoticon() const { return object()->get_below<Emoticon>(); }
};

// That of a seat, where long lines are cut, and of a table's jackpot, which needs no emoticon.
class ItemGameChatBalloon final : public ItemChatBalloon {
  public:
    void StartShowMessage(const std::string &strMessage);
    void StartJackMessage(const std::string &strMessage, double AniTime); // fades for so long; not over another line
    void HoldJackMessage(const std::string &strMessage);                  // uncut, and stays ...
    void JackMessageDis(double AniTime);                                  // ... until this fades it

    // ---- offered, but nothing calls them
    void AniShow(double AniTime); // blinks once and goes

  private:
    bool _bMsgDis = false; // a notice is held
    Routine Blink(double third);
};
