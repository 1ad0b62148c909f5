/*
 * Shows a list of any length through a small pool of row objects. fit sizes the content as if each
 * entry had its own row, has InitItem fill the pool, and lets MoveCheck hand entries that come
 * into view to rows that are free or have left it. No two used rows may hold the same index, or
 * the pool could run short. Changed entries come in through ItemUpdate, Renew or Remove, which
 * redraw or free rows; all but the update of a single entry end in fit.
 */
#include "ui/scroll_view_manager.hpp"
#include "engine/scene/taps.hpp"

void cScrollViewManager::created() {
    endless = !m_bRoopLock;
    ScrollBox::created();
}

void cScrollViewManager::AddRow() {
    Object &row = pfItem.clone(*content.object(), "Item" + std::to_string(arrCreateItem.size()));
    row.set_active(false);
    arrCreateItem.push_back({&row, FindSubItem(row)});
    m_ItemWidth = row.size.x * row.scale.x + gap;
    m_ItemHeight = row.size.y * row.scale.y + gap;
    // InitItem and MoveCheck divide by the pitch.
    if (pitch() <= 0)
        throw LayoutError(object()->name + "/row has no size");
}

void cScrollViewManager::InitItem() {
    if (arrCreateItem.empty())
        AddRow(); // tells how large they are
    // A view of 320 with a pitch of 52 has room for 6 whole lines but, scrolled to between two
    // rows, touches up to 8. Because there are that many, MoveCheck can use the row it finds
    // without checking.
    const auto lines = size_t(length() / pitch()) + 2;
    while (arrCreateItem.size() < lines * abreast)
        AddRow();
}

void cScrollViewManager::fit() {
    if (!content) // not created yet
        return;
    const int count = DictionaryNowCnt(), lines = (count + abreast - 1) / abreast;
    if (count > 0)
        InitItem();
    const Rect window = object()->rect();
    const float longest = std::max(0.f, float(lines) * pitch() - gap);
    content->size = across ? Vec2{longest, window.h} : Vec2{window.w, longest};
    content->position = {window.x, window.y + window.h};
    ScrollBox::fit();
    if (count > 0)
        MoveCheck();
}

void cScrollViewManager::MoveCheck() {
    int first = int(std::floor(offset() / pitch())) * abreast;
    int last = int(std::ceil((offset() + length()) / pitch())) * abreast;
    if (!endless) {
        first = std::max(first, 0);
        last = std::min(last, DictionaryNowCnt());
    }
    for (int idx = first; idx < last; idx++)
        if (std::ranges::none_of(arrCreateItem, [&](auto &row) { return row.used && row.idx == idx; }))
            Show(*std::ranges::find_if(arrCreateItem,
                                       [&](auto &row) { return !row.used || row.idx < first || row.idx >= last; }),
                 idx);
}

void cScrollViewManager::Show(stViewItem &row, int idx) {
    row.objGO->set_active(false);
    row.idx = idx;
    row.used = true;
    Place(row);
    row.objGO->set_active(true);
    // Drawn only once the row is on again, so that routines started by the drawing are those of
    // the new entry.
    Draw(row);
}

void cScrollViewManager::Place(const stViewItem &row) {
    Object &o = *row.objGO;
    const Rect own = o.rect();
    const int line = int(std::floor(double(row.idx) / abreast)), beside = row.idx - line * abreast;
    const Vec2 steps = across ? Vec2{float(line), float(beside)} : Vec2{float(beside), float(line)};
    o.position = {steps.x * m_ItemWidth - own.x * o.scale.x, -steps.y * m_ItemHeight - (own.y + own.h) * o.scale.y};
}

int cScrollViewManager::entry_of(const stViewItem &row) const {
    const int count = DictionaryNowCnt();
    return endless && count > 0 ? (row.idx % count + count) % count : row.idx;
}

void cScrollViewManager::Draw(stViewItem &row) { Substitute(*row.InfoSet, entry_of(row)); }

void cScrollViewManager::Free(stViewItem &row) {
    row.used = false;
    row.objGO->set_active(false);
}

void cScrollViewManager::ItemUpdate() {
    for (stViewItem &row : arrCreateItem)
        if (row.used) {
            if (entry_of(row) < DictionaryNowCnt())
                Draw(row);
            else
                Free(row);
        }
    fit();
}

void cScrollViewManager::ItemUpdate(int idx) {
    // Goes through all rows, since a ring shorter than the view shows an entry more than once.
    for (stViewItem &row : arrCreateItem)
        if (row.used && entry_of(row) == idx)
            Draw(row);
}

void cScrollViewManager::Renew(const std::function<bool(int idx)> &same) {
    for (stViewItem &row : arrCreateItem)
        if (row.used && same && same(entry_of(row))) {
            Draw(row);
        } else {
            Free(row);
            ignore_taps(*row.objGO);
        }
    fit();
}

void cScrollViewManager::Remove(int idx) {
    // The number of entries has changed, so in a ring an index may now lead to another entry.
    if (endless)
        return Renew();
    const bool above = abreast == 1 && float(idx + 1) * pitch() <= offset(); // what is in view stays there
    for (stViewItem &row : arrCreateItem)
        if (row.used && row.idx == idx)
            Free(row);
        else if (row.used && row.idx > idx) {
            row.idx--;
            Place(row);
            Draw(row); // it may tell its place
            if (!above)
                ignore_taps(*row.objGO);
        }
    // With a pitch of 52 and an offset of 120, removing entry 1 moves entry 2 from 104 to 52;
    // scrolling back by 52 as well keeps it 16 above the edge. In a grid entries also move
    // sideways, so this is not done there.
    if (above)
        shift(-pitch());
    fit();
}

void cScrollViewManager::GoToItem(int idx, bool glide) { scroll_to(idx / abreast * pitch(), glide); }
