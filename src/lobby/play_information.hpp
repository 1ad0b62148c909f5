#pragma once
#include "engine/scene/component.hpp"
#include "lobbyproto/messages_lobby.hpp"

// One of the lists by which the server describes rooms: antes, table sizes or rules. Its first entry stands for "any".
struct ChoiceList {
    struct Entry {
        std::string name;
        int64_t value;
    };
    std::vector<Entry> entries;
    std::optional<size_t> marked; // by the server
    size_t selected = 0;
    bool usable = false; // the player may choose

    const Entry *current() const { return selected < entries.size() ? &entries[selected] : nullptr; }
    int64_t value() const { return current() ? current()->value : 0; }
    void next() { selected = selected + 1 < entries.size() ? selected + 1 : 0; }
    bool lets_through(int64_t other) const { return selected == 0 || other == value(); } // as a filter
};

struct PlayChoices {
    ChoiceList ante, player, option;

    PlayChoices() = default;
    template <int Id>
    explicit PlayChoices(const PlaySettings<Id> &info)
        : ante(of(info.lANTELIST, info.nUSEFILTER_ANTE)), player(of(info.lPLAYERLIST, info.nUSEFILTER_PLAYER)),
          option(of(info.lOPTIONLIST, info.nUSEFILTER_OPTION)) {}

  private:
    static int64_t value_of(const st00_GPSANTE01 &entry) { return entry.nANTEMONEY.value(); }
    static int64_t value_of(const st00_GPSPLAYER01 &entry) { return entry.nCOUNT; }
    static int64_t value_of(const st00_GPSOPTION01 &entry) { return entry.nOPTIONIDX; }

    template <class Entry> static ChoiceList of(const List<Entry> &list, int nUSEFILTER) {
        ChoiceList choices{.usable = nUSEFILTER == 1};
        for (const Entry &entry : list) {
            if (entry.nCURRENTSET == 1)
                choices.marked = choices.entries.size();
            choices.entries.push_back({entry.szFILTERNAME, value_of(entry)});
        }
        return choices;
    }
};

// The kinds of rooms that this lobby has, and the one that the player wants: quick join, room list and the form for a
// new room read them here.
class cPlayInfomationManager final : public Component {
  public:
    static inline Weak<cPlayInfomationManager> Instance;
    PlayChoices choices;

    void SetInfo(PlayChoices); // a list without a mark keeps its selection
    std::string GetOptionFilterName(int nIdx) const;

    void QuickJoin(int64_t ante) const;
    void AskForForm() const;
    static void AskForCrowds(int nPlayerCount, int nOptionIdx); // at each ante
};
