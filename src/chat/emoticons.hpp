#pragma once
#include "engine/motion/tween.hpp"
#include "engine/widgets/widgets.hpp"

// The twelve faces of the chats, numbered from 1.

std::string emoticon_sprite(int nIdx); // "" for any other number

// How long a face lasts: it comes, plays its steps so many times, and fades.
struct EmoticonPace {
    int passes = 2;
    double comes = 0, step = .12, fades = .5; // seconds
};

// A face that plays over a player and fades:  <include file="emoticon" name="emoticon" mid="52 52"/>
class Emoticon final : public Component {
  public:
    // Takes the place of the one that plays, whose `done` is dropped. An unknown one shows nothing and is done at once.
    void Show(int nIdx, Reaction done = {}, EmoticonPace = {});
    void Hide();
    bool IsPlaying() const { return playing.running(); }
    void disabled() override { Hide(); }

  private:
    Sprite m_sprEmoticon{this, "face"};
    Task playing;
    Routine StartShowEmoticon(int nIdx, Reaction done, EmoticonPace);
};

class ItemChatEmoticonButton final : public Component {
  public:
    void SetEmoticonImg(int nIdx);
    void ShowAnimation(bool bEnable, double fDelay);
    void SetEnableCollider(bool bIsEnable) { m_colEmoticon.set_enabled(bIsEnable); }

  private:
    Button m_colEmoticon{this, ""};
    Sprite m_sprEmoticon{this, "face"};
};

// All faces to choose from, 480 x 312:  <include file="emoticon-page" name="faces" place="24 24"/>
//
//   m_page->OnPick({this, &Chat::OnEmoticon});      which asks m_page->Picked()
class EmoticonPage final : public Component {
  public:
    static constexpr double wave_seconds = .65; // until the last button has come or gone

    void OnPick(Reaction reaction) { on_pick = std::move(reaction); }
    int Picked() const { return picked; }
    void ShowAnimation(bool bEnable); // they come or go as a wave from the upper left corner
    void SetBlock(bool bBlock);       // dimmed, and no tap counts
    void created() override;

  private:
    struct Place : Part {
        Ref<ItemChatEmoticonButton> button{this, ""};
    };
    Each<Place> m_arrEmoticonButton{this, ""};
    Reaction on_pick;
    int picked = 0;
    void OnEmoticon(int nIdx);
};
