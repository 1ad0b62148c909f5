#pragma once
#include "engine/widgets/widgets.hpp"
#include "lobbyproto/records.hpp"

// The buttons that are the children of one object. A tap calls a member function with the button's place:
//
//   Tabs tabs{this, "frame/tabs", &PANEL_Friend::OnTab};      // void OnTab(int)
class Choices : public Widget {
  public:
    template <class C>
    Choices(C *owner, const char *path, void (C::*f)(int))
        : Widget(owner, path), choose([owner, f](int place) { (owner->*f)(place); }) {}

    int size() const { return int(on->children().size()); }
    Button operator[](int place) const { return on->children().at(place).get(); }

    void bind(Part &owner, Object &root, const Attributes &, const std::string &where) override;

  protected:
    int selected = -1; // a tap on it does nothing

  private:
    std::function<void(int)> choose;
};

// One of them is selected, by code: mostly when the server has sent what stands below it.
class Tabs final : public Choices {
  public:
    using Choices::Choices;
    void select(int place); // -1: none
    int place() const { return selected; }
};

// A pair, "on" at place 0 and "off" at place 1.
class Switch final : public Choices {
  public:
    enum Place { ON, OFF };
    using Choices::Choices;
    void show(bool is_on);
    void set_row_active(bool active) const { on->parent()->set_active(active); }
};

// Amounts of gold that the server names. Those for which there is no button are left out; a button appears with its
// first amount.
class Presets final : public Choices {
  public:
    using Choices::Choices;
    void set(const List<st00_ADJMONEYITEM01> &);
    int64_t amount(int place) const { return place < std::ssize(amounts) ? amounts[place] : 0; }

  private:
    std::vector<int64_t> amounts;
};
