#pragma once
#include "games/holdem/messages.hpp"
#include "games/holdem/slider.hpp"

// Chooses how much to raise: by a slider, whose amount the third bet button confirms, or at once by a shortcut.
class RaisePadManager_03 final : public Component {
  public:
    struct Shortcut {
        BTN_IDX_03 action;
        int64_t amount;
    };
    Reaction moved, shortcut_tapped;
    Shortcut shortcut{}; // the one that was pressed last, as it was then

    void RaisePadSet(const st03_RAISE_BTN &); // for a turn; the slider keeps its grade
    void RaisePadOnoff(bool);                 // the slider goes back to the least
    void RaiseBtnEnable(const st03_BUTTONSET &);
    int64_t l_RaiseMoney() const { return slider->amount(); }
    bool has_shortcut() const;

    void started() override;

  private:
    struct Key : Part {
        Button face{this, ""};
        Label amount{this, "amount"};
        int64_t money = 0;
    };
    Widget p_RaisePad{this, "pad"};
    Each<Key> keys{this, "pad/shortcuts"}; // in the order of their actions, from all in to twenty pots
    Ref<GradeSlider> slider{this, "pad/slider"};
    Label lb_RaiseMoney{this, "pad/slider/sum/amount"};

    static void set_amount(Key &, int64_t money);
    void SetRaiseLabel();
    void press(int key);
    void tap(int key);
};
