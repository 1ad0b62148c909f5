/*
 * Shows the same amounts as image numbers, once as gains and once as losses, and lets two buttons
 * change amounts with motion. Print sets the unit before the value. Count sends two rolling
 * numbers and a label to one target, while Fly multiplies the purse by 50.
 */
#include "ui/money/image_number.hpp"
#include "ui/money/money_count.hpp"
#include "ui/money/top_depth_eff.hpp"

// The gallery's page of amounts, from nothing to 9,999,999,999.
class GalleryNumbers final : public Component {
  public:
    void started() override {
        constexpr int64_t amounts[]{0, 7, 999, 12'345, 999'999, 1'000'000, 9'999'999'999};
        // Widget i shows amount i, so both groups need at least seven widgets.
        for (size_t i = 0; i < std::size(amounts); i++) {
            Print(gains[i], amounts[i], UNIT_TYPE::ONLY_K);
            Print(losses[i], -amounts[i], UNIT_TYPE::NOT_USE);
        }
        for (ImageNumber *n : {roll.get(), reels.get()})
            n->InitImageNumber(true, UNIT_TYPE::NOT_USE, NUMBER_TYPE::DEFALUT);
        reels->SetRollType(ROLLING_TYPE::SLOT_DtU);
        StringExtender::SetNumber(full, 0);
    }

  private:
    int64_t money = 1'000;
    Each<Widget> gains{this, "gains"}, losses{this, "losses"};
    Ref<ImageNumber> roll{this, "roll"}, reels{this, "reels"};
    Label full{this, "full"}, purse{this, "purse"};
    Sprite coin{this, "coin"};
    Button count{this, "count", &GalleryNumbers::Count}, fly{this, "fly", &GalleryNumbers::Fly};

    static void Print(const Widget &w, int64_t amount, UNIT_TYPE unit) {
        auto *number = w->get<ImageNumber>();
        number->InitImageNumber(true, unit, NUMBER_TYPE::DEFALUT);
        number->SetNumber(amount, true);
    }
    void Count() {
        // A positive number in roll sends both to -12,345; zero or less sends them to
        // 9,999,999,999.
        const int64_t to = roll->GetNumber() > 0 ? -12'345 : 9'999'999'999;
        for (ImageNumber *n : {roll.get(), reels.get()}) {
            n->SetNumber(to, false);
            n->RollNumber(n == roll.get() ? 1 : .3);
        }
        // The label gets no sign: for -12,345 it runs to 12,345.
        StringExtender::SetNumberTween(full, std::abs(to), 1);
    }
    void Fly() {
        // exchange returns the old amount: the first tap goes from 1,000 to 50,000, the second
        // from 50,000 to 2,500,000.
        const int64_t before = std::exchange(money, money * 50);
        PANEL_TopDepthEff::Instance->RewardAnimation(before, money, purse, coin);
    }
};
COMPONENT(GalleryNumbers);
