#pragma once
#include "account/row_list.hpp"
#include "lobbyproto/messages_profile.hpp"

// How a player has done in one game.
struct ItemUserInfo : Row<st00_GAMERECORD02> {
    Sprite emblem{this, "emblem"};
    Label m_lbGame{this, "game"}, m_lbWinCount{this, "won"}, m_lbLoseCount{this, "lost"};
    Label m_lbTodayMoney{this, "today"}, m_lbBestMoney{this, "best"};

    void ItemSetting();
};

class GameRecordList final : public RowList<ItemUserInfo> {};

// ---- offered, but nothing calls them

// A player's best hands in one game, from the older form of the record (layouts/account/best-hands.xml).
class cUserJokbo final : public Component {
  public:
    void SetInfo(const st00_GAMERECORD01 &);
    void Clear();

  private:
    struct Hand : Part {
        Label name{this, "name"}, money{this, "money"};
        Each<Sprite> cards{this, "cards"};

        void Set(const std::string &title, int64_t won, const std::string &card_names);
        void SetJokboCard(const std::string &card_names);
    };
    enum { OF_THE_MONTH, BEST_WIN, BEST_WIN_ALONE };

    Each<Hand> m_objBestHand{this, "hands"};
    Each<Label> m_lbBestHandCount{this, "counts"};
    Label m_lbGameStatus{this, "status"};
};
