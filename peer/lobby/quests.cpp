/*
 * Counts what a player does towards quests and pays for the finished ones. Other code reports an
 * action by calling did(), which advances the quests that wait for that word. A quest moves one
 * way, from PROCEED to REWARD when its goal is reached and to COMPLETE when the player collects
 * the gold. The lists, tabs and the notice are worked out from these states each time they are
 * sent, so nothing else has to be kept in step.
 */
#include "lobbyproto/messages_quest.hpp"
#include "peer/lobby/features.hpp"
#include <algorithm>

namespace peer {
namespace {

struct Quest {
    __QUESTTAB tab;
    const char *action; // what did() counts
    st00_QUEST01 shown; // with the progress and state of this player
};

class Quests {
  public:
    Quests() {
        using enum __QUESTTAB;
        // The second argument has to match the word passed to did(), such as "login" from the hub.
        // Several quests may share one: a single "play" advances the daily, weekly and monthly
        // quest together.
        add(DAY, "login", "ACHK", "Điểm danh", "Đăng nhập hôm nay", 1, 5'000);
        add(DAY, "play", "GCNT", "Chơi bài", "Vào bàn chơi 3 lần", 3, 10'000);
        add(DAY, "chat", "PLTM", "Trò chuyện", "Chào mọi người 3 lần ở phòng chờ", 3, 3'000);
        add(DAY, "dial", "GDTM", "Vòng quay", "Quay gold miễn phí 1 lần", 1, 5'000);
        add(DAY, "bet", "JH01", "Thử vận may", "Đặt cược 5 lần ở trò chơi nhỏ", 5, 20'000);
        add(WEEK, "play", "PLTM_WK", "Người chơi chăm chỉ", "Vào bàn chơi 20 lần", 20, 100'000);
        add(WEEK, "present", "ALLQ_WK", "Hào phóng", "Gửi quà cho 5 người", 5, 50'000);
        add(MONTH, "play", "PLTM_MT", "Cao thủ của tháng", "Vào bàn chơi 100 lần", 100, 1'000'000);
        add(SPECIAL, "friend", "A100", "Kết bạn bốn phương", "Thêm 3 bạn mới", 3, 30'000);
        add(SPECIAL, "safe", "ALIN", "Biết tiết kiệm", "Dùng két sắt 1 lần", 1, 10'000);
    }
    List<st00_QUEST01> of(int tab) const {
        List<st00_QUEST01> list;
        for (auto &q : all)
            if (int(q.tab) == tab)
                list.push_back(q.shown);
        return list;
    }
    List<st00_QUESTTAB01> tabs() const {
        List<st00_QUESTTAB01> list;
        // Tabs are the numbers 1 to 4, so the values of __QUESTTAB have to lie in that range for a
        // quest to be listed.
        for (int tab = 1; tab <= 4; ++tab) {
            auto quests = of(tab);
            auto in = [&](__QUESTSTAT state) {
                return int(
                    std::count_if(quests.begin(), quests.end(), [&](auto &q) { return q.nQUESTSTATE == state; }));
            };
            // A quest ready for collection counts as finished as well as waiting. With only the
            // login done, the first tab reports 1 of 5 finished and 1 waiting; after collection it
            // is still 1 of 5, with 0 waiting.
            const int waiting = in(__QUESTSTAT::REWARD);
            list.push_back({tab, waiting + in(__QUESTSTAT::COMPLETE), int(quests.size()), waiting, tab == 1});
        }
        return list;
    }
    std::vector<Quest> all;

  private:
    void add(__QUESTTAB tab, const char *action, const char *icon, const char *title, const char *text, int times,
             int gold) {
        // The code comes from the position, "Q1" to "Q10", so a quest inserted in the middle
        // renumbers those after it. The last 0 below is the starting state, which did() must
        // recognise as PROCEED.
        std::string code = "Q" + std::to_string(all.size() + 1);
        all.push_back({tab, action, {code, icon, title, text, 0, times, Money::of(gold), 0}});
    }
};

const Answers quests{
    [](Player &me, const S_00_REQ_QUESTLIST01 &) {
        auto &mine = me.part<Quests>();
        me.send(R_00_SHOW_QUESTFRAME01{"Hoàn thành nhiệm vụ để nhận gold miễn phí", mine.tabs(), mine.of(1)});
    },
    [](Player &me, const S_00_REQ_QUESTTAB01 &r) {
        me.send(R_00_REF_QUESTLIST01{r.nTABIDX, me.part<Quests>().of(r.nTABIDX)});
    },
    [](Player &me, const S_00_REQ_QUESTREWARD01 &r) {
        auto &mine = me.part<Quests>();
        for (auto &[tab, action, quest] : mine.all) {
            // Only the state REWARD gets past this, so asking twice for the same quest pays once.
            if (quest.szQUESTCODE != r.szQUESTCODE || quest.nQUESTSTATE != __QUESTSTAT::REWARD)
                continue;
            const Money before = Money::of(me.gold);
            pay(me.lobby.banks.gold, me.gold, quest.nREWARDMONEY.value());
            // Changed before the answer is built, so that tabs() no longer counts this quest as
            // waiting.
            quest.nQUESTSTATE = __QUESTSTAT::COMPLETE;
            me.send(R_00_SUCC_QUESTREWARD01{mine.tabs(), quest, before, Money::of(me.gold)});
            me.lobby.after(3, [&me] { show_money(me); }); // once the coins have flown
            show_quest_count(me);
        }
    },
};

} // namespace

void did(Player &me, const std::string &what, int times) {
    // Remembers that some goal was reached, so that one notice is enough when a single action
    // finishes several quests.
    bool done = false;
    for (auto &[tab, action, quest] : me.part<Quests>().all) {
        if (action != what || quest.nQUESTSTATE != __QUESTSTAT::PROCEED)
            continue;
        // Capped at the goal, which the equality test below depends on: 2 of 3 with 5 more becomes
        // 3, not 7.
        quest.nCURVALUE = std::min<int>(quest.nCURVALUE + times, quest.nMAXVALUE);
        if (quest.nCURVALUE == quest.nMAXVALUE) {
            quest.nQUESTSTATE = __QUESTSTAT::REWARD;
            done = true;
        }
    }
    if (done)
        show_quest_count(me);
}

// Counts the quests whose reward is still to be collected; those already paid are COMPLETE and
// left out.
int quests_done(Player &me) {
    auto &all = me.part<Quests>().all;
    return int(
        std::count_if(all.begin(), all.end(), [](auto &q) { return q.shown.nQUESTSTATE == __QUESTSTAT::REWARD; }));
}

void show_quest_count(Player &me) { me.send(R_00_REF_QUESTNOTICE01{quests_done(me)}); }

} // namespace peer
