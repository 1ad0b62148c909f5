#pragma once
#include "engine/widgets/widgets.hpp"

// What an animation that goes tick by tick keeps about one object: its pose at the beginning, and where it is now.
struct stAniTickInfo {
    stAniTickInfo(Object &object, bool bIsSprite)
        : obj(&object), spr(bIsSprite ? &object : nullptr), _bIsSprite(bIsSprite), orgPos(object.position),
          orgScale(bIsSprite ? object.size : object.scale), orgAngle(object.angle) {}
    void clear() { activeMode = 0; }

    Widget obj;
    Sprite spr;
    std::string sprName;
    int64_t nSerial = 0;
    int nID = 0;
    bool _bIsSprite;

    Vec2 orgPos, orgScale; // a sprite's scale is its size
    float orgAngle;

    Vec2 curPos, step, from, to;
    float curScale = 0, stepScale = 0, curRot = 0, stepRot = 0, curBlend = 0, tBlend = 0, stepBlend = 0;
    Color color{0, 0, 0, 1};
    int loopTransTurnCount = 0, AniCount = 0, saveAniCount = 0, ScaleCount = 0, RotationCount = 0, BlendCount = 0;
    int ActionTurnFlip = 0;
    uint32_t activeMode = 0;                                       // flags; 0: nothing moves
    float frameTick = 0, framePerCheck = .01f, timerStartTick = 0; // seconds
    Reaction receiveEvent;
};
