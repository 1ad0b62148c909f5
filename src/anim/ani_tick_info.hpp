#pragma once
#include "engine/widgets/widgets.hpp"

// What an animation that goes tick by tick keeps about one object: its pose at the beginning, and where it is now.
struct stAniTickInfo {
    stAniTickInfo(Object &object, bool bIsSprite)
        : obj(&object), spr(bIsSprite ? &object : nullptr), _bIsSprite(bIsSprite), orgPos(object.position),
          orgScale(bIsSprite ? object.size : object.scale), orgAngle(object.angle) {}

    Widget obj;
    Sprite spr;
    std::string sprName;
    int64_t nSerial = 0;
    bool _bIsSprite;

    Vec2 orgPos, orgScale; // a sprite's scale is its size
    float orgAngle;

    Vec2 from, to; // the ends of its move
    float curScale = 0, sScale = 0, stepRot = 0, sBlend = 0, tBlend = 0;
    int AniCount = 0, ScaleCount = 0, RotationCount = 0, BlendCount = 0; // ticks that are left
    int saveAniCount = 0, scale_ticks = 0, blend_ticks = 0;              // of one way
    int loopTransTurnCount = 0;                                          // ways that are done
    uint32_t activeMode = 0;                                             // flags; 0: nothing moves
    float frameTick = 0, framePerCheck = .01f, timerStartTick = 0;       // seconds
    Reaction receiveEvent;

    // ---- offered, but nothing calls them
    void clear() { activeMode = 0; }
};
