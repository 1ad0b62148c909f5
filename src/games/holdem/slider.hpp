#pragma once
#include "engine/widgets/widgets.hpp"

// Amounts in equal steps; the last step is the most, whatever the others add up to.
struct Grades {
    int64_t l_MinMoney = 0, l_MaxMoney = 0, l_GradeMoney = 0;
    int controllerCnt = 1; // steps above the lowest

    int64_t amount(int grade) const; // never more than the most
};

// A handle that snaps to the nearest grade. Its track is the object's longer side; the children are "handle" and "fill".
class GradeSlider final : public Component {
  public:
    Reaction moved;

    void set_grades(Grades); // the handle stays
    void set_grade(int);     // the nearest that there is; calls `moved`
    const Grades &grades() const { return steps; }
    int grade() const { return controllGageNum; }
    int64_t amount() const { return steps.amount(controllGageNum); }

    void created() override;
    void update() override;

  private:
    Sprite objController{this, "handle"}, fill{this, "fill"};
    Grades steps;
    int controllGageNum = 0;

    Vec2 track() const; // from its lower or left end to the other
    void follow();
};
