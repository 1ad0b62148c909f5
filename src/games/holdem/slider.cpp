#include "games/holdem/slider.hpp"
#include "engine/scene/touch.hpp"

COMPONENT(GradeSlider);

int64_t Grades::amount(int grade) const {
    if (grade >= controllerCnt)
        return l_MaxMoney;
    const __int128 wanted = l_MinMoney + __int128(std::max<int64_t>(l_GradeMoney, 0)) * grade;
    return int64_t(std::min<__int128>(wanted, l_MaxMoney));
}

// A press and its last move may come in one frame.
void GradeSlider::created() { react(*object(), TouchEvent::release, {this, &GradeSlider::follow}); }

void GradeSlider::set_grades(Grades grades) {
    steps = grades;
    steps.controllerCnt = std::max(steps.controllerCnt, 1);
    set_grade(controllGageNum);
}

Vec2 GradeSlider::track() const {
    const Vec2 size = object()->size;
    return size.x > size.y ? Vec2{size.x, 0} : Vec2{0, size.y};
}

void GradeSlider::set_grade(int grade) {
    controllGageNum = std::clamp(grade, 0, steps.controllerCnt);
    const float share = float(controllGageNum) / float(steps.controllerCnt);
    objController->position = track() * (share - .5f);
    fill.set_fill(share);
    moved();
}

void GradeSlider::follow() {
    const Vec2 at = pointer().in(*object()), way = track();
    const double share = (way.x > 0 ? at.x / way.x : at.y / way.y) + .5;
    set_grade(int(std::round(std::clamp(share, 0., 1.) * steps.controllerCnt)));
}

void GradeSlider::update() {
    if (pointer().down && pointer().owner == object())
        follow();
}
