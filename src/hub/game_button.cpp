/*
 * Shows one game on the hub with its flag, crowd and figure, and fetches the data it needs before
 * it is entered. Pointer events and clicks go to the games' manager. CashingCheck receives the
 * list of bundles: if all are here the server is told at once, otherwise the player is asked and
 * Download runs. While it runs, ShowProgress draws the cover in parallel, and the two share the
 * counter `fetched`.
 */
#include "hub/game_button.hpp"
#include "core/codes.hpp"
#include "core/text_tables.hpp"
#include "hub/download_questions.hpp"
#include "hub/other_games_manager.hpp"
#include "lobbyproto/socket_process.hpp"
#include "ui/dialogs/message_box.hpp"
#include "ui/loading.hpp"
#include "ui/scroll_message.hpp"
#include "web/asset_bundle_manager.hpp"

COMPONENT(ItemMainOtherGame);

void ItemMainOtherGame::created() {
    for (Object *area : {m_btnOpen.object(), m_btnPlay.object()})
        if (area) {
            react(*area, TouchEvent::over, {this, &ItemMainOtherGame::OnItemOver});
            react(*area, TouchEvent::out, {this, &ItemMainOtherGame::OnItemLeave});
        }
}

// ---- what the server tells

void ItemMainOtherGame::SetInfo(const st00_GAMELISTDATA01 &info) {
    _info = info;
    // Only one flag fits: soon goes before new, and new before hot.
    flag.set_sprite(info.nISCOMINGSOON == 1                ? "LABEL_SOON"
                    : info.nISNEW == 4 || info.nISNEW == 5 ? "LABEL_NEW"
                    : info.nISHOT == 1                     ? "LABEL_HOT"
                                                           : "");
    object()->set_active(info.nBTNSTATE != __BTNSTATE::INVISIBLE);
    // A download draws its progress on the same cover, which must not be overwritten meanwhile.
    if (!isDownLoading())
        Cover(closed());
    for (Object *button : {m_btnOpen.object(), m_btnPlay.object()})
        if (button)
            touchable(*button).enabled = !closed();
}

void ItemMainOtherGame::SetCCU(const st00_GAMECCU01 &crowd) { _sprCCUBar.set_fill(float(crowd.nPERCENT) / 100); }

// ---- the figure

void ItemMainOtherGame::Shine() {
    m_spine.play("idle");
    // An older fade would go on changing the alpha that is set next.
    stop_tweens(*shine.object());
    shine.set_alpha(0);
    fade_to(*shine.object(), .7f, {.seconds = IdleTime() / 2, .times = 2, .swing = true});
}

// Under the pointer it lights up; it keeps its size, at which its words are sharp.
void ItemMainOtherGame::Idle(bool bOver) {
    m_spine.play(bOver ? "idle" : "normal", true);
    stop_tweens(*shine.object());
    fade_to(*shine.object(), bOver ? .7f : 0, {.seconds = .2});
}

void ItemMainOtherGame::OnItemOver() { cOtherGamesManager::Instance->OnItemOver(*this); }
void ItemMainOtherGame::OnItemLeave() { cOtherGamesManager::Instance->OnItemLeave(); }

void ItemMainOtherGame::OnItemClick() {
    // Until SetInfo has come there is nothing to open.
    if (_info)
        cOtherGamesManager::Instance->OnItemClick(*this);
}

// ---- the game's data

bool bundles_are_here(const List<st00_ASSETBUNDLE01> &bundles) {
    // Stops at the first bundle that is not here. An empty list counts as complete, which is why
    // CashingCheck sorts that case out beforehand.
    return std::ranges::all_of(
        bundles, [](auto &bundle) { return AssetBundleManager::CheckAndLoad(bundle.szURL, bundle.nVERSIONIDX); });
}

void ItemMainOtherGame::CashingCheck(List<st00_ASSETBUNDLE01> listAssetInfo) {
    if (listAssetInfo.empty()) // nothing to answer: the next word is the server's
        return;
    // Kept in the object, because the download starts only after the player's yes.
    _listAssetInfo = std::move(listAssetInfo);
    if (bundles_are_here(_listAssetInfo))
        return cSocketProcess::req_CompleteCheckAsset(gameCode);
    PANEL_Loading::StopLoading();
    PANEL_QuestionAssetDownload::Instance->Show({this, &ItemMainOtherGame::StartDownload});
}

void ItemMainOtherGame::StartDownload() { download = start(Download()); }

Routine ItemMainOtherGame::Download() {
    // A copy, as a new CashingCheck may replace the member while this routine waits.
    const auto bundles = _listAssetInfo;
    Task progress = start(ShowProgress(bundles.size()));
    std::string why;
    // One bundle at a time; the first one to return a reason ends the loop.
    for (fetched = 0; fetched < bundles.size() && why.empty(); fetched++)
        why = co_await AssetBundleManager::Load(bundles[fetched].szURL, bundles[fetched].nVERSIONIDX);
    // Must stop before the cover is set, or the next frame would draw the progress over it.
    progress.stop();
    Cover(closed());
    if (!why.empty()) {
        PANEL_ScrollMessage::ShowMessage({why});
        co_return;
    }
    download = {};
    const QA_ACK answer =
        co_await PANEL_MessageBox::Ask(MESSAGE_WINDOW_TYPE::YES_NO, LTEXTUI::get(LTEXTUIIDX::T_SUCCESSPURCHASE),
                                       LTEXTUI::get(LTEXTUIIDX::M_ASSETBULDLE_DOWNLOAD_COMPLETE), true);
    // On any other answer the data stays, but the server is not told.
    if (answer == QA_ACK::YES)
        cSocketProcess::req_CompleteCheckAsset(gameCode);
}

// Has no end of its own; Download stops it. With one of four bundles here and the next half
// loaded, it shows 37% and a cover of .625. The count must not be 0.
Routine ItemMainOtherGame::ShowProgress(size_t bundles) {
    while (true) {
        const double here = (double(fetched) + AssetBundleManager::progress()) / double(bundles);
        Cover(true, 1 - float(here));
        // Follows Cover, which empties the text.
        percent.set_text(std::to_string(int(here * 100)) + "%");
        co_await next_frame();
    }
}

// Needs an earlier SetInfo, since _info is read without a test.
bool ItemMainOtherGame::closed() const { return _info->nBTNSTATE == __BTNSTATE::DISABLE; }

void ItemMainOtherGame::Cover(bool bShow, float fLeft) {
    _sprProgressBar.set_active(bShow);
    _sprProgressBar.set_fill(fLeft);
    percent.set_text("");
}

void ItemMainOtherGame::AskToCancel() {
    PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::YES_NO, "", LTEXTUI::get(LTEXTUIIDX::M_ASSETBULDLE_DOWNLOAD_CANCEL),
                           {this, &ItemMainOtherGame::Cancel});
}
// Only the manager is told. The cover is left to Download, once its Load returns.
void ItemMainOtherGame::Cancel() { AssetBundleManager::Cancel(); }
