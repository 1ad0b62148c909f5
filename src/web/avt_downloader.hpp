#pragma once
#include "engine/device/get.hpp"
#include "engine/widgets/widgets.hpp"
#include <map>

// Which photo a widget shows. Mostly the name and the player's sex do:
//
//   cAvtDownloader::reqTexture(m_texPhoto, {user.stPHOTO.szPHOTO, user.nSEX});
struct cPhotoReq {
    std::string m_strPhotoName;
    int m_nManWoman = 0;       // whose default picture stands in: 0 a man's, 1 a woman's; 9: no player, nobody's
    bool m_bIsMine = false;    // the own one is fetched over mobile data, too
    bool m_bSmallSize = false; // the large photo, for a closer look
    bool m_bAuth = false;      // one that waits for approval
    bool m_bRefresh = false;   // fetched in any case, and not kept
    bool m_bDirectUrl = false; // the name is a whole web address
    bool m_bFadein = true;
};

// Puts players' photos on the widgets that show them: from memory, or as soon as they are fetched, ten at a time. What
// a widget has asked for last is what it gets. Until then it shows nothing.
class cAvtDownloader final : public Component {
  public:
    static constexpr bool survivor = true;
    static inline Weak<cAvtDownloader> Instance;

    static void reqTexture(const Picture &texImg, cPhotoReq);
    static void JustSetManOrWoman(const Picture &texTarget, int nSEX);
    static void SetBreakUITexture(const Picture &tex);  // it keeps what it shows
    static void ReSet(const std::string &strPhotoName); // has changed: to be fetched again

    void update() override;

  private:
    struct stSameTex {
        Picture texImg;
        int nManWoman;
        bool bFadein;
    };
    struct Fetch {
        std::string address;
        cPhotoReq what;
        std::vector<stSameTex> m_listTex;
        Download<> download;
        bool m_bIsWaiting = true;
    };
    std::vector<Fetch> _listPhotoReqPool;  // in the order of asking
    std::map<std::string, double> missing; // by address: when it could not be had

    void Ask(const Picture &, const cPhotoReq &);
    void StartWaiting();
    void Finish(const Fetch &);
    static void SetTexture(const stSameTex &, const TextureP &);
};
