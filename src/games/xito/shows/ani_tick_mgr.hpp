#pragma once
#include "anim/ani_tick_info.hpp"
#include <list>

// Animations that go by ticks, at most one a frame: n ticks are n ticks, however long the frames are. An object gets a
// record, the record gets its tracks, and then it is made active:
//
//   const auto serial = ticks->AddAniObject(card);
//   ticks->SetAniMove(serial, 20, {220, -60});             from there to where it stands now
//   ticks->EnableActiveTimerMode(serial, true, AniTickMgr_04::aniAutoDel, .2f);
class AniTickMgr_04 final : public Component {
  public:
    using Flags = uint32_t;
    static constexpr Flags aniMoveFlag = 0x1, aniScaleFlag = 0x10, aniRotFlag = 0x100, aniBlendFlag = 0x1000;
    static constexpr Flags aniAlramSprON = 0x4000, aniAlramFlag = 0x8000;
    static constexpr Flags aniEx_OneTurn = 0x10000, aniEx_Loop = 0x20000; // there and back, once or without end
    static constexpr Flags aniEx_Graby = 0x40000;                         // the move slows down like a thrown thing
    static constexpr Flags aniEx_DisX = 0x100000, aniEx_DisY = 0x200000;  // the scale leaves this axis alone
    static constexpr Flags aniRender = 0x10000000, aniTimerStart = 0x20000000, aniAutoDel = 0x80000000;

    // A record by its serial, or the oldest one of an object. If there is none, nothing happens.
    struct Which {
        Which(int64_t serial) : serial(serial) {}
        Which(const Object &object) : object(&object) {}
        int64_t serial = 0;
        const Object *object = nullptr;
    };

    int64_t AddAniObject(Object &, bool bIsSprite = false); // a sprite is scaled through its size
    void UTIL_Remove(const Object &);                       // all its records

    // ---- tracks: from the given value to the object's own; or from its own there and back
    void SetAniMove(Which, int fCount, Vec2, Flags exAction = 0);
    void SetAniScale(Which, int fCount, float sScale, Flags exAction = 0);
    void SetAniRotation(Which, int fCount, float sRot);
    void SetAniBlend(Which, Sprite, int fCount, float sB, float tB, Flags exAction = 0);
    void SetUISpriteTimerOn(Which, Sprite); // drawn when the delay is over

    void EnableActiveMode(Which, bool onOff, Flags flagOR = 0);
    void EnableActiveTimerMode(Which, bool onOff, Flags flagOR, float delay);

    // Each UTIL_ track makes a new record that is active, and goes when it has ended.
    void UTIL_Scale(Object &, int frame, float scale, Flags exAction = 0);

    void update() override;

    // ---- offered, but nothing calls them
    void DelAniObject(Which);
    int64_t GetSerial(const Object &); // -1: it has none
    bool isThereAniList(const Object &object) { return find(object); }
    void SetAniMoveSeek(Which, int fCount, Vec2 offset, Flags exAction = 0);
    void SetActionTurnFlipSprName(Which, Sprite, std::string sprName); // at the turning point of the scale
    void SetAlram(Which, Reaction);                                    // at the end of the next tick
    void SetFPS(Which, float fpsDelay);
    void FinishAniAllObj(); // ends all moves where they are
    void UTIL_Move(Object &, int frame, Vec2, Flags exAction = 0);
    void UTIL_ScaleOneTurn(Object &obj, int frame, float scale) { UTIL_Scale(obj, frame, scale, aniEx_OneTurn); }
    void UTIL_Blend(Object &, Sprite, int frame, float sB, float tB, Flags exAction = 0);
    void UTIL_SpriteTimerON(Object &, Sprite, float timer, bool startReset);
    void UTIL_ScaleOneTurnTimer(Object &, int frame, float scale, float delay);
    void UTIL_ScaleOneTurnFlipEx(Object &, int frame, float scale, Sprite, std::string sName, Flags ex);
    void UTIL_MoveSeekOneTurnTimer(Object &, int frame, Vec2 offset, float delay);
    void UTIL_TimeCallBack(Object &, Reaction, float delay);

  private:
    std::list<stAniTickInfo> aniObjs;
    int64_t gSerial = 0;
    std::vector<Reaction> alarms; // that have come due in this frame

    stAniTickInfo *find(Which);
    stAniTickInfo *begin_track(Which, Flags, int stAniTickInfo::*count, int fCount);
    int64_t add_active(Object &, float delay = 0);
    void advance(stAniTickInfo &);
};
