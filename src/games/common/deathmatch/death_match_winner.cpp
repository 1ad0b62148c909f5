#include "games/common/deathmatch/death_match_winner.hpp"
#include "games/common/deathmatch/death_match.hpp"
#include "web/avt_downloader.hpp"

COMPONENT(DeathMatchWinner);

static constexpr double fRollTime = 1.5;

std::string DeathMatchWinner::GetGameMoneyString(int64_t lMoney, int64_t in_thousands_from) {
    if (lMoney >= in_thousands_from)
        return cGlobalFunctions::GetSeptString(lMoney / 1000) + "K";
    return cGlobalFunctions::GetSeptString(std::max<int64_t>(lMoney, 0));
}

void DeathMatchWinner::show(const st_DM_WINNER &first, int delay, int whole_seconds) {
    close();
    m_aniDMWinner.set_active(true);
    m_lbDMWinName.set_text(first.stUSER.szID);
    cAvtDownloader::reqTexture(m_texDMWinPhoto, {first.szPHOTO, first.nSEX});
    after(this, delay, &DeathMatchWinner::SetDMRollingMoney, first.stTOTALWINMONEY.value());
    after(this, whole_seconds, &DeathMatchWinner::close);
}

void DeathMatchWinner::SetDMRollingMoney(int64_t nMoney) {
    m_sprDMRollingMoney->roll(GetGameMoneyString(nMoney, DeathMatch::rule().prize_in_thousands), fRollTime);
}

void DeathMatchWinner::close() {
    cancel_calls();
    m_sprDMRollingMoney->clear();
    m_aniDMWinner.set_active(false);
}
