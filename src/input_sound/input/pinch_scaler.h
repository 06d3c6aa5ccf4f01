#pragma once
#include "core/common.h"
#include "engine/component.h"
#include "engine/event.h"
#include "engine/ui/touch.h"

#include <optional>

namespace yondel {

/// Turns a gesture of two fingers, or of the mouse wheel on this object, into a scale and an angle relative to the
/// gesture's beginning, and a centre. Applies scale and angle to `Target` if there is one; handlers of OnPinched can
/// apply them with limits instead.
class UIPinchScaler : public Component, public TouchListener {
public:
    Field<Ref<Transform>> Target{"Target"};
    Field<bool> EnableRotate{"EnableRotate", true};
    Field<bool> EnableScale{"EnableScale", true};

    Event<> OnPinchStart, OnPinchEnd;
    Event<float, float, Vec2> OnPinched; // scale, degrees (0 to 180 in either direction), centre in pixels
    void ClearEvent();

    bool IsPinching() const { return isPinching; }
    void SetPinching(bool pinching);

    void OnScroll(float delta) override;
    void OnUpdate() override;
    void OnDisable() override;

private:
    struct Pair {
        Vec2 one{0}, two{0};
    };
    std::optional<Pair> Fingers();
    void Begin(Pair points);
    void Pinch(Pair points);
    void OnPinchResult(float scale, float angle, Vec2 center);

    Pair lastPinched; // the two points where the gesture began
    int fingerIds[2] = {};
    bool withFingers = false;
    Vec3 lastTargetScale{1};
    Quat lastRotation = noTurn;
    bool isPinching = false;
    float scrollSum = 0, scrollEndsIn = 0; // scrollEndsIn is in seconds; 0: no gesture
};

} // namespace yondel
