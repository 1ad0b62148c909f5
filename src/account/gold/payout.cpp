/*
 * Carries a new gold figure into the player's records and to the label on the screen.
 * promise_own_gold() stores the figure, and fly_own_gold() later starts the animation towards it.
 * set_own_gold() stores it and updates the label's box directly, while release_own_gold() starts
 * the animation used when free gold is closed.
 */
#include "account/gold/payout.hpp"
#include "core/global_infos.hpp"
#include "hub/own_box.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/messages_lobby.hpp"
#include "lobbyproto/socket_process.hpp"
#include "ui/hooks.hpp"
#include "ui/money/own_gold.hpp"
#include "ui/money/top_depth_eff.hpp"

void promise_own_gold(int64_t gold) {
    if (const auto me = cGlobalInfos::_g_pacMainMyInfo)
        me->nMYMONEY = gold;
    if (const auto me = cGlobalInfos::_g_pacLobbyMyInfo)
        me->nMYMONEY = gold;
    OwnGold::promise(gold);
}

void fly_own_gold(int64_t before, std::optional<Vec2> from) {
    const OwnBox *box = OwnBox::Instance.get();
    if (!box)
        return;
    const int64_t now = OwnGold::amount();
    // Compared as the text on the label. If the new figure already stands there, the flight starts
    // from it, so the count does not jump back.
    if (box->m_lbMoney.text() == short_money(now)) // something else has shown it already
        before = now;
    if (from)
        tell(&PANEL_TopDepthEff::QuestRewardAnimation, before, now, box->m_lbMoney, box->m_sprMoney, *from);
    else
        tell(&PANEL_TopDepthEff::RewardAnimation, before, now, box->m_lbMoney, box->m_sprMoney);
}

void set_own_gold(int64_t gold) {
    promise_own_gold(gold);
    tell(&OwnBox::UpdateMoneyInfo, gold);
}

void release_own_gold(int64_t before) {
    if (OwnBox::Instance)
        tell(&PANEL_TopDepthEff::FreeChageAnimation, before, OwnBox::Instance->m_lbMoney);
}

// Initialising this constant sets the hook before main() needs it; the value itself is not used.
static const bool installed = [] {
    lobby_hooks.await_money = [] { tell(&PANEL_TopDepthEff::AwaitMoney); };
    return true;
}();
