#pragma once
#include "games/common/frame/game_main.hpp"
#include "games/common/jackpot/jackpot_badge.hpp"
#include "games/common/jackpot/jackpot_ceremony.hpp"
#include "games/common/jackpot/jackpot_corner.hpp"
#include "games/common/show/times.hpp"

// The table's jackpot. It comes with table.xml and hears its four messages by itself: the preview gilds aces, the
// hand-over moves the mark, the opening and the payout have their ceremonies. A game says where these are,
//
//   <include file="jackpot-ceremony" name="jackpot"/>                          before its cards and seats
//   <object name="jackpot" mid="140 50" dock="left top"/>                      in its "hud"
//
// names its ways in TableKind::jackpot, and may show the prize at the seat: Player::AddJackpotResult().
class Jackpot final : public Component {
  public:
    static inline Weak<Jackpot> Instance;
    static constexpr int the_table = 255; // the serial of nobody

    struct Payout {
        int ToPos = the_table;
        int64_t jackpotMoney = 0, ResultMoney = 0;
        st_USERMONEY HaveMoney{}; // what counts of it: JackpotRule::money
        double nAniTime = 0, nMoveTime = 0, fRollingTime = 0;
    };
    // Of a message that has its times as fields.
    template <class Message> static Payout payout_of(const Message &prize) {
        return {.ToPos = prize.nTO_POS,
                .jackpotMoney = prize.stJACKPOTMONEY.value(),
                .nAniTime = show_time(prize.nANITIME),
                .nMoveTime = show_time(prize.nMOVETIME),
                .fRollingTime = show_time(prize.nROLLTIME)};
    }

    bool bEnterPlay = false; // I came into a running game: openings have no ceremony

    void SetJackpotPreview(double fAniTime, const std::string &szMSG);
    void StartJackpotPos(double nMoveTime, int vTo_Pos, int64_t stMoney);
    void SetJackpotOpen(double nAniTime, int64_t stMoney, const std::string &szMSG, double nMoveTime, int ToPos);
    void SetResultJackpot(const Payout &);
    void JackPotAllClear(); // nothing is left but the corner
    void PMoveHide();       // the mark leaves the corner

    void started() override;

  private:
    double _prvTime = 0;
    int m_NowPosing = the_table;
    int64_t StMoney = 0; // as it was told last
    int64_t JackpotLastMoney = 0;
    bool paying = false;        // from a payout to the clear of its round
    std::map<int, double> kept; // times, by their index
    Payout payout;
    Task showing; // an opening or a payout

    Ref<JackpotCorner> corner{this, "corner"};
    Ref<JackpotBadge> badge{this, "badge"};
    Ref<JackpotCeremony> ceremony{this, "/jackpot"};

    static JackpotMark mark() { return table()->kind.jackpot.mark; }
    bool take_amount(int64_t); // true: it is to be counted up
    void gild_aces(int count) const;
    void settle();
    void begin(Routine);
    void PlayerJackpot(int serial, double Movetime);
    void _OpenJackMove(double counting, double move_time);
    void credit(const Payout &) const;
    JackpotCeremony::Times times_of(const Payout &);
    void UserTotalGoldRolling(const Payout &);
    Routine Open(double nAniTime, double nMoveTime);
    Routine Pay(Payout);

    // jackpot_messages.cpp
    void listen();
    void take_percent(int nPER) const;
    double time_of(const List<st_TIME> &, size_t order, int index);
    void _rec_JackpotPreview(const Any<R_JACKPOTPREVIEW> &);
    void _rec_JackpotPos(const Any<R_JACKPOTPOS> &);
    void _rec_JackpotOpen(const Any<R_JACKPOTOPEN> &);
    void _rec_ResultJackpot(const Any<R_RESULTJACKPOT> &);
    void _rec_PlainPreview(const R_JACKPOTPREVIEW<3> &);
    void _rec_PlainPos(const R_JACKPOTPOS<3> &);
    void _rec_PlainOpen(const R_JACKPOTOPEN<3> &);

    // ---- offered, but nothing calls them
    Action dragons{this, "_AniJackpot", &Jackpot::_AniJackpot};
    Action message{this, "_OpenJackMsg", &Jackpot::_OpenJackMsg};
    Action center_move{this, "JackpotCenterMove", &Jackpot::JackpotCenterMove};
    void _OpenJackMsg();
    void _AniJackpot(int rootCnt);
    void JackpotCenterMove(double nAniTime);
    Routine Dance(int rootCnt);
    Routine PayFromTheMiddle();
};
