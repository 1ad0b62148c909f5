#pragma once
#include "engine/motion/tween.hpp"
#include "engine/widgets/widgets.hpp"
#include "lobbyproto/messages_deathmatch.hpp"

// The way into the death match, on the hub and in a lobby. It counts down to its opening or its closing, and then asks
// the server how things stand. Its gauge says how full the tournaments are.
class Btn_DMAni final : public Component {
  public:
    static inline Weak<Btn_DMAni> Instance;
    static std::string TimeConverter(double nTime); // 01:05:09

    void SetDMBtnTime(const R_00_REF_DEATHMATCHBTN01 &BtnInfo);
    void SetDMCCUInfo(float nGage);
    void EnableBtn(bool bEnable);

    void update() override;

    // ---- offered, but nothing calls them
    void SetDMTime(double fTime); // closed for so long

  private:
    double _nDMTime = -1;
    int shown_time = -1;
    bool _bDMUse = true, _bSend = false;
    float _nGage = 0;
    Tween filling;

    Button m_sprBtn{this, "", &Btn_DMAni::OnDeathMatch};
    Widget m_sprIcon{this, "icon"}, clock{this, "clock"};
    Sprite m_sprDMGage{this, "gauge"};
    Label m_lbTime{this, "clock/time"};
    Action fill_whole{this, "AniGage", &Btn_DMAni::AniGage}, fill_anew{this, "EndAniGage", &Btn_DMAni::EndAniGage};

    void OnDeathMatch();
    void PlayDMAni();
    void AniGage() { ChangeFill(1); }
    void EndAniGage() { ChangeFill(_nGage); }
    void ChangeFill(float nGage);
};
using Btn_MainDMAni = Btn_DMAni;
