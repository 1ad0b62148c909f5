#include "games/common/deathmatch/panel_dm_buy_in.hpp"
#include "core/global_infos.hpp"
#include "engine/scene/layout.hpp"
#include "engine/scene/stage.hpp"
#include "games/common/deathmatch/death_match.hpp"
#include "lobbyproto/messages_free_gold.hpp"

COMPONENT(Panel_DMBuyIn);

static constexpr int coins = 20;
static constexpr Vec2 bend{0, -300};

void Panel_DMBuyIn::SetInfo(const Any<R_DMREBUYIN> &offer) {
    const DeathMatchRule &rule = DeathMatch::rule();
    const auto &fee = cGlobalInfos::_g_pacSaveMoneyInfo;
    fill_rows(offer);
    m_btnMoney.set_text(layout_words(rule.texts.cost) + " " + rule.money(offer.stNEEDBUYIN.value()));
    m_btnMoney.set_enabled(offer.nBUYINBTN == 1);
    m_btnCash.set_active(rule.offers_cash && fee && fee->nBTN_RECEIVE == 1);
    m_btnGiveUp.set_text(layout_words(rule.texts.give_up));
    m_lbGiveUpMsg.set_text(offer.szMSG);
    m_lbGiveUpMsg.set_active(rule.notes_give_up && offer.stMYCURBUYIN.value() != offer.stNEEDBUYIN.value());
    _fTime = whole_time = offer.nREMAINSEC / 1000;
    _bStartTimer = true;
    offered_round = offer.nROUND;
    m_sprTimer.set_text("");
    Show(true);
    SetTitle(layout_words(rule.texts.round) + rule.texts.after_round + std::to_string(offer.nROUND));
}

// A game names two or three of them, from the top.
void Panel_DMBuyIn::fill_rows(const Any<R_DMREBUYIN> &offer) {
    const DeathMatchRule &rule = DeathMatch::rule();
    std::vector<std::pair<std::string, Money>> named{{layout_words(rule.texts.my_gold), offer.stMYMONEY}};
    if (rule.GetRoundString)
        named.emplace_back(rule.GetRoundString(offer.nROUND), offer.stBUYIN);
    if (rule.texts.ante)
        named.emplace_back(layout_words(rule.texts.ante), offer.stANTE);
    for (size_t i = 0; i < rows.size(); i++) {
        rows[i].object()->set_active(i < named.size());
        if (i >= named.size())
            continue;
        rows[i].caption.set_text(named[i].first);
        rows[i].amount.set_text(rule.money(named[i].second.value()));
    }
}

void Panel_DMBuyIn::withdraw() {
    if (_bStartTimer)
        OnClose();
    _bStartTimer = false;
}

void Panel_DMBuyIn::update() {
    if (!_bStartTimer)
        return;
    _fTime -= stage().delta;
    if (_fTime < 0)
        return withdraw();
    ring.set_fill(float(_fTime / std::max(whole_time, 1.)));
    if (const std::string left = std::to_string(int(_fTime)); left != m_sprTimer.text()) {
        m_sprTimer.set_text(left);
        table()->sound().EffPlay("DeathMatch_Buyin_BG");
    }
}

void Panel_DMBuyIn::Buyindis(Answer nCode) {
    if (!_bStartTimer)
        return;
    table()->send(Any<S_REQ_DMREBUYIN>{.nREQCODE = int(nCode)});
    withdraw();
    if (nCode == give_up)
        return;
    table()->sound().EffPlay("DeathMatch_Buyin");
    if (DeathMatch::rule().dealer_sells)
        return;
    const Vec2 from = (nCode == with_cash ? m_btnCash : m_btnMoney)->canvas_position();
    table()->coins().CoinEff(from, table()->players.front()->money_place(), coins, 1, 0, bend);
    DeathMatch::SetMoveDone();
}
