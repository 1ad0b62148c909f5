/*
 * Shows the player's channel and a list of the others that opens and closes over it. The list of
 * channels and their crowds come in separate messages and in either order, so both are kept and
 * joined whenever a button is filled. OpenChannel is the one place that opens or closes the list,
 * and update counts down to the closing.
 */
#include "lobby/channels.hpp"
#include "core/text_tables.hpp"
#include "engine/motion/clip.hpp"
#include "engine/scene/stage.hpp"
#include "lobbyproto/socket_process.hpp"

COMPONENT(ItemChannelButton);
COMPONENT(cChannelButtonManager);

static constexpr double first_opening = .5, left_alone = 3;

void ItemChannelButton::SetInfo(const st00_CHANNELLEVEL01 &info) {
    using enum LTEXTUIIDX;
    constexpr LTEXTUIIDX names[] = {T_CHANNEL_FREE, T_CHANNEL_AMA, T_CHANNEL_PRO, T_CHANNEL_VIP};
    m_nMyCHLV = info.nCHANNELLEVEL;
    // Levels count from 1, so level 3 takes names[2]. One outside 1 to 4 leaves the label as it
    // was.
    if (m_nMyCHLV >= 1 && m_nMyCHLV <= std::ssize(names))
        m_lbChannel.set_text(LTEXTUI::get(names[m_nMyCHLV - 1]));
}

void ItemChannelButton::SetPorogress(const List<st00_CHLVCCU01> &crowds) {
    // A channel that the crowds don't mention shows an empty gauge, not its last one.
    m_sprChanelPorogress.set_fill(0);
    for (const auto &crowd : crowds)
        if (crowd.nCHLV == m_nMyCHLV)
            m_sprChanelPorogress.set_fill(float(crowd.nPERCENT) / 100);
}

bool ItemChannelButton::IsTouched() const {
    const auto *button = object()->get<ButtonState>();
    return button->over || button->down;
}

void cChannelButtonManager::SetChannelInfo(const List<st00_CHANNELLEVEL01> &info) {
    _info = info;
    for (const auto &channel : _info)
        if (channel.nCURRENTSET == 1)
            current->SetInfo(channel);
    current->SetPorogress(_channelInfo); // the crowds may have come first
    // The exchange clears the flag, so later messages don't open the list again.
    if (std::exchange(_bOnesChannelBtn, false))
        after(this, first_opening, &cChannelButtonManager::OpenChannel, true);
}

void cChannelButtonManager::SetChannelCrowds(const List<st00_CHLVCCU01> &crowds) {
    _channelInfo = crowds;
    current->SetPorogress(_channelInfo);
}

void cChannelButtonManager::OpenChannel(bool bOpen) {
    _bIsOpenChannelButtons = bOpen;
    _fBtnTime = left_alone;
    m_colWallScreen.set_active(bOpen);
    // Hides all first, or buttons of a longer list before would stay.
    for (Other &other : m_arrItemChannelButtons)
        other.object()->set_active(false);
    if (!bOpen)
        return;
    size_t filled = 0;
    // The count moves on only for a channel that is shown, so the current one leaves no gap.
    // Channels beyond the last button are left out.
    for (const auto &channel : _info)
        if (channel.nCURRENTSET != 1 && filled < m_arrItemChannelButtons.size()) {
            ItemChannelButton &item = *m_arrItemChannelButtons[filled++].item.get();
            item.SetInfo(channel);
            item.SetPorogress(_channelInfo);
            item.object()->set_active(true);
        }
    play_clip(*object(), "open");
}

void cChannelButtonManager::update() {
    if (!_bIsOpenChannelButtons)
        return;
    _fBtnTime -= stage().delta;
    // A touch gives back the full three seconds, and does so before the check below, so the list
    // can't close under the pointer.
    for (Other &other : m_arrItemChannelButtons)
        if (other.item->IsTouched())
            _fBtnTime = left_alone;
    if (_fBtnTime <= 0)
        OpenChannel(false);
}

void cChannelButtonManager::OnMainButtonClick() { OpenChannel(!_bIsOpenChannelButtons); }

void cChannelButtonManager::OnChannelItemClick(const ItemChannelButton &item) {
    cSocketProcess::req_ChangeChannel(item.GetChannelLevel());
    OpenChannel(false);
}
