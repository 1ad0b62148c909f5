#pragma once
#include "engine/widgets/scroll_view.hpp"

// A list or grid of any length, for which only as many rows exist as the view needs: those that leave it come back with
// other entries. A new list costs a row in the layout and an adapter:
//
//   struct customBetListSet : Part { // a row's widgets
//       Label lbName{this, "Name"}, lbGold{this, "Money"};
//   };
//   class cCustomBetList final : public cCustumItem<customBetListSet, Bet> {
//       void SubstituteItem(customBetListSet &row, cItemInfo<Bet> bet) override { row.lbName.set_text(bet->szNICK); }
//   };
//   COMPONENT(cCustomBetList);
//
//   <object name="bets" class="cCustomBetList" place="24 120 300 320" gap="8">
//     <template name="row" size="284 44"> <label name="Name" .../> <label name="Money" .../> </template>
//     <scrollbar name="bar" place="292 0 8 320"/>
//   </object>
//
// The panel holds it as Ref<cCustomBetList> and gives it its entries. "gap" is the room between rows, abreast="3" makes
// a grid, ends="0" a ring; the list is a ScrollBox, too, and takes what that takes.
//
// A row that gets another entry was switched off in between: that ends its routines, so what they fetch never lands on
// the wrong row. Where one comes under the finger, taps are ignored for a moment.

struct stViewItem { // a row
    Object *objGO;
    std::shared_ptr<Part> InfoSet; // its widgets
    int idx = 0;                   // of its entry; in a ring it counts on
    bool used = false;
};

class cScrollViewManager : public ScrollBox {
  public:
    virtual int DictionaryNowCnt() const = 0;   // of entries
    void ItemUpdate();                          // entries have changed in place: draws them again
    void ItemUpdate(int idx);                   // one has
    void GoToItem(int idx, bool glide = false); // it becomes the first in view, if enough follow it
    void created() override;
    void fit() override;

  protected:
    virtual std::shared_ptr<Part> FindSubItem(Object &row) = 0;
    virtual void Substitute(Part &row, int idx) = 0;
    void Renew(const std::function<bool(int idx)> &same = {}); // the entries are others, except for those
    void Remove(int idx);

  private:
    Template pfItem{this, "row"};
    Setting<float> gap{this, "gap"};
    Setting<int> abreast{this, "abreast", 1};
    Setting<bool> m_bRoopLock{this, "ends", true};
    std::vector<stViewItem> arrCreateItem;
    float m_ItemWidth = 0, m_ItemHeight = 0; // with the gap
    float pitch() const { return across ? m_ItemWidth : m_ItemHeight; }

    void InitItem(); // as many rows as can be in view at once
    void AddRow();
    void MoveCheck(); // gives each entry in view a row
    void Show(stViewItem &, int idx);
    void Place(const stViewItem &);
    void Draw(stViewItem &);
    void Free(stViewItem &);
    int entry_of(const stViewItem &) const;
};

template <class I> struct cItemInfo { // an entry and its place in the list
    int idx;
    const I &customI;
    const I *operator->() const { return &customI; }
};

template <class G, class I> class cCustumItem : public cScrollViewManager {
  public:
    std::vector<I> dictItemList; // after changes in place: ItemUpdate

    void SetListUpdate(std::vector<I> entries) { // stays where it is scrolled to, if it can
        const auto before = std::exchange(dictItemList, std::move(entries));
        Renew([&](int idx) {
            return size_t(idx) < std::min(before.size(), dictItemList.size()) && IsSame(before[idx], dictItemList[idx]);
        });
    }
    void AddListUpdate(I entry) {
        dictItemList.push_back(std::move(entry));
        fit();
    }
    void DelListUpdate(int idx) {
        if (idx < 0 || idx >= DictionaryNowCnt())
            return;
        dictItemList.erase(dictItemList.begin() + idx);
        Remove(idx);
    }
    void ClearList() { SetListUpdate({}); }
    int DictionaryNowCnt() const final { return int(dictItemList.size()); }

  protected:
    virtual void SubstituteItem(G &row, cItemInfo<I> entry) = 0;      // draws it
    virtual bool IsSame(const I &, const I &) const { return false; } // one entry, of which something may be new

  private:
    std::shared_ptr<Part> FindSubItem(Object &row) final {
        auto widgets = std::make_shared<G>();
        widgets->bind_all(row);
        return widgets;
    }
    void Substitute(Part &row, int idx) final { SubstituteItem(static_cast<G &>(row), {idx, dictItemList[idx]}); }
};
