#pragma once
#include <cstdint>
#include <string>
#include <vector>

struct _ANTE_02 {
    int nIDX = 0;
    int64_t nMoney = 0;
    int64_t nMIN = 0, nMAX = 0;       // the money that admits to such a room: from nMIN to below nMAX; 1 is no bound
    int64_t nCH_MIN = 0, nCH_MAX = 0; // the same for the whole level
    int nAnteX = 1;
    bool bDefault = false;
    std::string szANTE; // 1.234.567
};

// The antes that a Tien Len Solo room can be made with, by level. Questions are about the current level, which all
// tables share, unless they name another.
class ANTE_02 {
  public:
    static std::string int_2_char(int64_t nNumber, bool bPlus = false); // -5.000; with bPlus +5.000

    // ---- offered, but nothing calls them

    static void setLevel(int nLv) { _nChLevel = nLv; }
    static int getLevel() { return _nChLevel; } // -1: none

    void Add(int nLv, int64_t nMoney, int64_t nMIN, int64_t nMAX, int nIDX = 0, int nAnteX = 1, bool bDef = false);
    void set_ChLevel_Limit(int nLv, int64_t nMIN, int64_t nMAX);
    void clear();

    const std::vector<_ANTE_02> &find_Ante(int nLv = _nChLevel) const;  // as added; none for an unknown level
    const _ANTE_02 *get_info(int64_t nAnte, int nLv = _nChLevel) const; // the first of this amount, or null
    int get_index(int64_t nAnte, int nLv = _nChLevel) const; // its place, or -1; with no level at all, in any of them

    int get_IDX(int64_t nAnte, int nLv = _nChLevel) const;         // its nIDX, likewise
    int check_Ante_char(int nLv, const std::string &pMoney) const; // the place of the ante with this text, or 0

    int64_t get_Default(int nLv = _nChLevel) const;  // an amount; 0: none
    int64_t GetLimitAnti(int nLv = _nChLevel) const; // the lowest nMIN that is set
    bool check_entry(int64_t nMoney, int64_t nAnte, int nLv = _nChLevel) const;
    bool check_entry_chlevel(int64_t nMoney, int nLv = _nChLevel) const;
    bool is_AnteX(int nLv, int64_t nAnte, int nMulti) const; // multipliers are 2, 3 and 5

  private:
    static inline int _nChLevel = -1;
    struct _ANTE_MAP_02 {
        int nLv;
        std::vector<_ANTE_02> _lANTE;
    };
    std::vector<_ANTE_MAP_02> _mpANTE;
    int _nIDX = 0; // antes added
};
