/*
 * Shows the saved gold as a counting number and a gauge, and lets a light sweep across the gauge
 * once it is full. Every message from the server runs through SetSaveMoneyInfo, which starts the
 * sweep afresh.
 */
#include "hub/saved_money.hpp"
#include "anim/wqz_coroutines.hpp"
#include "core/global_infos.hpp"
#include "hub/menu_button.hpp"
#include "hub/own_box.hpp"
#include "lobbyproto/messages_free_gold.hpp"
#include "lobbyproto/socket_process.hpp"
#include "ui/hooks.hpp"
#include "ui/money/money_count.hpp"

COMPONENT(SavedMoney);

void SavedMoney::SetSaveMoneyInfo() {
    const auto info = cGlobalInfos::_g_pacSaveMoneyInfo;
    if (!info)
        return;
    const int64_t saved = info->nCURMONEY.value(), most = info->nMAXMONEY.value();
    // Needs the old l_money as the number to count from, so it comes before the assignment.
    count_money(m_lbSaveGold, l_money, saved, {.seconds = .6, .ease = Ease::out_cubic});
    l_money = saved;
    // Without a maximum the gauge stays empty instead of dividing by zero.
    const float full = most > 0 ? float(double(saved) / double(most)) : 0;
    m_sprSaveGoldProgress.set_fill(full);
    if (info->nBTN_RECEIVE <= int(__BTNSTATE::DISABLE))
        set_state(m_btnSaveGold, info->nBTN_RECEIVE);
    if (*hides_disabled && info->nBTN_RECEIVE == __BTNSTATE::DISABLE)
        m_btnSaveGold.set_active(false);

    // A sweep from the message before may still run; two at once would pull at the same sprite.
    stop_all();
    m_sprSaveGoldEff.set_alpha(0);
    if (full >= 1)
        start(FirstAniSaveMoney());
}

Routine SavedMoney::FirstAniSaveMoney() {
    co_await seconds(1);
    m_sprSaveGoldEff.set_alpha(1);
    start(WqzCoroutines::RotateZRoop(m_sprSaveGoldEff, 360, true));
    const Object &gauge = *m_sprSaveGoldProgress.object();
    const Vec2 half{gauge.size.x / 2, 0};
    co_await WqzCoroutines::ObjMove(m_sprSaveGoldEff, .5, gauge.position - half, gauge.position + half);
    co_await WqzCoroutines::AlphaChange(m_sprSaveGoldEff, false, .5);
    // Ends the spin, which was started as a routine of its own.
    stop_all();
}

void SavedMoney::OnSaveMoney() {
    cSocketProcess::req_RefreshMoney();
    cSocketProcess::req_SaveMoney();
    tell(&OwnBox::SwapShop, true);
}
