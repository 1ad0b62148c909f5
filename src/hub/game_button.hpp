#pragma once
#include "engine/motion/figure.hpp"
#include "engine/motion/tween.hpp"
#include "lobbyproto/messages_hub.hpp"

bool bundles_are_here(const List<st00_ASSETBUNDLE01> &);

// A game on the hub: whether it is open, how full it is, and the data that has to be here before it can be entered.
class ItemMainOtherGame final : public Component {
  public:
    void SetInfo(const st00_GAMELISTDATA01 &);
    void SetCCU(const st00_GAMECCU01 &);
    void CashingCheck(List<st00_ASSETBUNDLE01> listAssetInfo); // before the lobby can be entered
    bool isDownLoading() const { return download.running(); }
    void AskToCancel();

    void Shine(); // once
    void Idle(bool bOver);
    double IdleTime() const { return m_spine.length("idle"); }

    Setting<std::string> gameCode{this, "gameCode"};
    std::optional<st00_GAMELISTDATA01> _info; // before the server's word a tap does nothing

    void created() override;

  private:
    Button m_btnOpen{this, "open", &ItemMainOtherGame::OnItemClick};
    Maybe<Button> m_btnPlay{this, "play", &ItemMainOtherGame::OnItemClick};
    Figure m_spine{this, "emblem"};
    Sprite shine{this, "shine"}, flag{this, "flag"}, _sprProgressBar{this, "progress"}, _sprCCUBar{this, "crowd"};
    Label percent{this, "progress/percent"};

    List<st00_ASSETBUNDLE01> _listAssetInfo;
    Task download;
    size_t fetched = 0; // of its bundles
    void OnItemOver();
    void OnItemLeave();
    void OnItemClick();
    void StartDownload();
    void Cancel();
    bool closed() const;
    void Cover(bool bShow, float fLeft = 1);
    Routine Download();
    Routine ShowProgress(size_t bundles);
};
