#pragma once
#include "ui/scroll_view_manager.hpp"

// A list whose rows draw themselves. While it has no entry, its child "empty" says so.
//
//   struct ItemBlock : Row<st00_BLOCKFRIEND01> {
//       Label m_lbLevel{this, "level"};
//       void ItemSetting();                    // draws _info
//   };
//   class BlockList final : public RowList<ItemBlock> {};
//   COMPONENT(BlockList);
template <class R> struct Row : Part {
    using Record = R;
    Record _info;
    int place = 0; // in the list
};

template <class Item> class RowList : public cCustumItem<Item, typename Item::Record> {
  public:
    using Record = typename Item::Record;

    void Fill(std::vector<Record> records) { // and goes to its start
        this->scroll_to(0);
        this->SetListUpdate(std::move(records));
    }
    template <class Matches> int Find(Matches matches) const { // the first such entry; -1: none
        const auto found = std::ranges::find_if(this->dictItemList, matches);
        return found == this->dictItemList.end() ? -1 : int(found - this->dictItemList.begin());
    }
    bool IsEmpty() const { return this->dictItemList.empty(); }

    void fit() override {
        cScrollViewManager::fit();
        m_panelNoList.set_active(IsEmpty());
    }

  private:
    Maybe<Widget> m_panelNoList{this, "empty"};

    void SubstituteItem(Item &row, cItemInfo<Record> entry) override {
        row._info = entry.customI;
        row.place = entry.idx;
        row.ItemSetting();
    }
};
