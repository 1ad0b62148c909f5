#include "games/xito/shows/ani_tick_mgr.hpp"
#include "engine/scene/stage.hpp"

COMPONENT(AniTickMgr_04);

namespace {

using Ticks = AniTickMgr_04;
using Record = stAniTickInfo;

bool swings(const Record &r) { return r.activeMode & (Ticks::aniEx_OneTurn | Ticks::aniEx_Loop); }

// Counts a tick of a track. Gives how far the track is from its beginning, 0 to 1, which falls again on the way back.
float tick_share(Record &r, int &count, int length, Ticks::Flags ends) {
    --count;
    const bool back = swings(r) && r.loopTransTurnCount % 2;
    const float share = back ? float(count) / float(length) : 1 - float(count) / float(length);
    if (count > 0)
        return share;
    if (swings(r) && (!back || r.activeMode & Ticks::aniEx_Loop)) {
        count = length;
        ++r.loopTransTurnCount;
    } else {
        r.activeMode &= ~(ends | (back ? Ticks::aniEx_OneTurn : 0));
    }
    return share;
}

void place_under_gravity(Record &r) {
    const auto offset = [&](float way) {
        const float root = way / float(r.saveAniCount * r.saveAniCount) * float(r.AniCount);
        return -root * std::abs(root);
    };
    r.obj->position = r.orgPos + Vec2{offset(r.orgPos.x - r.from.x), offset(r.orgPos.y - r.from.y)};
}

void apply_scale(Record &r, Ticks::Flags mode) {
    const Vec2 scale{r.orgScale.x * (mode & Ticks::aniEx_DisX ? 1 : r.curScale),
                     r.orgScale.y * (mode & Ticks::aniEx_DisY ? 1 : r.curScale)};
    if (r._bIsSprite)
        r.obj->size = {std::trunc(scale.x), std::trunc(scale.y)};
    else
        r.obj->scale = scale;
}

void step_move(Record &r) {
    const bool falls = r.activeMode & Ticks::aniEx_Graby;
    const float share = tick_share(r, r.AniCount, r.saveAniCount, Ticks::aniMoveFlag | Ticks::aniEx_Graby);
    if (falls)
        place_under_gravity(r);
    else
        r.obj->position = share == 1 ? r.to : lerp(r.from, r.to, share);
}

void step_scale(Record &r) {
    const bool swinging = swings(r);
    const float share =
        tick_share(r, r.ScaleCount, r.scale_ticks, Ticks::aniScaleFlag | Ticks::aniEx_DisX | Ticks::aniEx_DisY);
    r.curScale = swinging ? std::lerp(1.f, r.sScale, share) : std::lerp(r.sScale, 1.f, share);
    apply_scale(r, r.activeMode);
    if (share == 1 && r.activeMode & Ticks::aniEx_OneTurn && !r.sprName.empty())
        r.spr.set_sprite(r.sprName);
}

void step_rotation(Record &r) {
    r.obj->angle += r.stepRot;
    if (--r.RotationCount > 0)
        return;
    r.obj->angle = r.orgAngle;
    r.activeMode &= ~Ticks::aniRotFlag;
}

void step_blend(Record &r) {
    r.spr.set_alpha(std::lerp(r.sBlend, r.tBlend, tick_share(r, r.BlendCount, r.blend_ticks, Ticks::aniBlendFlag)));
}

} // namespace

// ---- records

stAniTickInfo *AniTickMgr_04::find(Which which) {
    const auto found = std::ranges::find_if(aniObjs, [&](const Record &r) {
        return r.obj && (r.nSerial == which.serial || r.obj.object() == which.object);
    });
    return found == aniObjs.end() ? nullptr : &*found;
}

int64_t AniTickMgr_04::AddAniObject(Object &object, bool bIsSprite) {
    return aniObjs.emplace_back(object, bIsSprite).nSerial = ++gSerial;
}

void AniTickMgr_04::UTIL_Remove(const Object &object) {
    aniObjs.remove_if([&](const Record &r) { return r.obj.object() == &object; });
}

void AniTickMgr_04::EnableActiveMode(Which which, bool onOff, Flags flagOR) {
    if (Record *r = find(which))
        r->activeMode = (onOff ? r->activeMode | aniRender : r->activeMode & ~aniRender) | flagOR;
}

void AniTickMgr_04::EnableActiveTimerMode(Which which, bool onOff, Flags flagOR, float delay) {
    if (Record *r = find(which)) {
        r->activeMode = onOff ? r->activeMode | aniTimerStart : r->activeMode & ~aniTimerStart;
        r->timerStartTick = delay;
    }
    EnableActiveMode(which, onOff, flagOR);
}

// ---- tracks

stAniTickInfo *AniTickMgr_04::begin_track(Which which, Flags flags, int Record::*count, int fCount) {
    Record *r = find(which);
    if (!r)
        return nullptr;
    r->*count = std::max(fCount, 1);
    r->activeMode |= flags;
    r->frameTick = 0;
    r->loopTransTurnCount = 0;
    return r;
}

void AniTickMgr_04::SetAniMove(Which which, int fCount, Vec2 point, Flags exAction) {
    Record *r = begin_track(which, aniMoveFlag | exAction, &Record::AniCount, fCount);
    if (!r)
        return;
    r->saveAniCount = r->AniCount;
    r->from = swings(*r) ? r->orgPos : point;
    r->to = swings(*r) ? point : r->orgPos;
    r->obj->position = r->from;
    if (exAction & aniEx_Graby)
        place_under_gravity(*r);
}

void AniTickMgr_04::SetAniScale(Which which, int fCount, float sScale, Flags exAction) {
    if (Record *r = begin_track(which, aniScaleFlag | exAction, &Record::ScaleCount, fCount)) {
        r->scale_ticks = r->ScaleCount;
        r->sScale = sScale;
        r->curScale = swings(*r) ? 1 : sScale;
        apply_scale(*r, r->activeMode);
    }
}

void AniTickMgr_04::SetAniRotation(Which which, int fCount, float sRot) {
    if (Record *r = begin_track(which, aniRotFlag, &Record::RotationCount, fCount)) {
        r->obj->angle += sRot;
        r->stepRot = -sRot / float(r->RotationCount);
    }
}

void AniTickMgr_04::SetAniBlend(Which which, Sprite spr, int fCount, float sB, float tB, Flags exAction) {
    if (Record *r = begin_track(which, aniBlendFlag | exAction, &Record::BlendCount, fCount)) {
        r->blend_ticks = r->BlendCount;
        r->spr = spr;
        r->sBlend = sB;
        r->tBlend = tB;
        spr.set_alpha(sB);
    }
}

void AniTickMgr_04::SetUISpriteTimerOn(Which which, Sprite spr) {
    if (Record *r = find(which)) {
        r->spr = spr;
        r->activeMode |= aniAlramSprON;
    }
}

// ---- shortcuts

int64_t AniTickMgr_04::add_active(Object &object, float delay) {
    const int64_t serial = AddAniObject(object);
    EnableActiveTimerMode(serial, true, aniAutoDel, delay);
    return serial;
}

void AniTickMgr_04::UTIL_Scale(Object &obj, int frame, float scale, Flags exAction) {
    SetAniScale(add_active(obj), frame, scale, exAction);
}

// ---- a frame

void AniTickMgr_04::advance(Record &r) {
    const auto delta = float(stage().delta);
    if (r.activeMode & aniTimerStart) {
        if ((r.timerStartTick -= delta) > 0)
            return;
        if (r.activeMode & aniAlramSprON)
            r.spr.set_drawn(true);
        r.activeMode &= ~(aniTimerStart | aniAlramSprON);
    }
    if ((r.frameTick += delta) < r.framePerCheck)
        return;
    r.frameTick = 0;
    if (r.AniCount > 0)
        step_move(r);
    if (r.ScaleCount > 0)
        step_scale(r);
    if (r.RotationCount > 0)
        step_rotation(r);
    if (r.BlendCount > 0)
        step_blend(r);
    if (r.activeMode & aniAlramFlag)
        alarms.push_back(r.receiveEvent);
    r.activeMode &= ~aniAlramFlag;
}

void AniTickMgr_04::update() {
    for (auto r = aniObjs.rbegin(); r != aniObjs.rend(); ++r)
        if (r->obj && r->activeMode & aniRender)
            advance(*r);
    aniObjs.remove_if([](const Record &r) { return !r.obj || r.activeMode == (aniAutoDel | aniRender); });
    for (const Reaction &alarm : std::exchange(alarms, {})) // only now, as they may add and delete records
        alarm();
}

// ---- offered, but nothing calls them

void AniTickMgr_04::DelAniObject(Which which) {
    aniObjs.remove_if([gone = find(which)](const Record &r) { return &r == gone; });
}

int64_t AniTickMgr_04::GetSerial(const Object &object) {
    const Record *r = find(object);
    return r ? r->nSerial : -1;
}

void AniTickMgr_04::SetAniMoveSeek(Which which, int fCount, Vec2 offset, Flags exAction) {
    if (const Record *r = find(which))
        SetAniMove(which, fCount, r->orgPos + offset, exAction);
}

void AniTickMgr_04::SetActionTurnFlipSprName(Which which, Sprite spr, std::string sprName) {
    if (Record *r = find(which)) {
        r->spr = spr;
        r->sprName = std::move(sprName);
    }
}

void AniTickMgr_04::SetAlram(Which which, Reaction alarm) {
    if (Record *r = find(which)) {
        r->receiveEvent = std::move(alarm);
        r->activeMode |= aniAlramFlag;
    }
}

void AniTickMgr_04::SetFPS(Which which, float fpsDelay) {
    if (Record *r = find(which))
        r->framePerCheck = fpsDelay;
}

void AniTickMgr_04::FinishAniAllObj() {
    for (Record &r : aniObjs) {
        r.AniCount = 0;
        r.activeMode &= ~(aniMoveFlag | aniEx_Graby);
    }
    update();
}

void AniTickMgr_04::UTIL_Move(Object &obj, int frame, Vec2 point, Flags exAction) {
    SetAniMove(add_active(obj), frame, point, exAction);
}

void AniTickMgr_04::UTIL_Blend(Object &obj, Sprite spr, int frame, float sB, float tB, Flags exAction) {
    SetAniBlend(add_active(obj), spr, frame, sB, tB, exAction);
}

void AniTickMgr_04::UTIL_SpriteTimerON(Object &obj, Sprite spr, float timer, bool startReset) {
    if (startReset)
        spr.set_drawn(false);
    SetUISpriteTimerOn(add_active(obj, timer), spr);
}

void AniTickMgr_04::UTIL_ScaleOneTurnTimer(Object &obj, int frame, float scale, float delay) {
    SetAniScale(add_active(obj, delay), frame, scale, aniEx_OneTurn);
}

void AniTickMgr_04::UTIL_ScaleOneTurnFlipEx(Object &obj, int frame, float scale, Sprite spr, std::string sName,
                                            Flags ex) {
    const int64_t serial = add_active(obj);
    SetAniScale(serial, frame, scale, ex | aniEx_OneTurn);
    SetActionTurnFlipSprName(serial, spr, std::move(sName));
}

void AniTickMgr_04::UTIL_MoveSeekOneTurnTimer(Object &obj, int frame, Vec2 offset, float delay) {
    SetAniMoveSeek(add_active(obj, delay), frame, offset, aniEx_OneTurn);
}

void AniTickMgr_04::UTIL_TimeCallBack(Object &obj, Reaction alarm, float delay) {
    SetAlram(add_active(obj, delay), std::move(alarm));
}
