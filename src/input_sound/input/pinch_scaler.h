#pragma once
#include "core/common.h"
#include "engine/component.h"
#include "engine/event.h"
#include "engine/ui/touch.h"

#include <optional>

namespace yondel {

/// Two fingers, or the wheel, on this object give a scale, an angle and a middle point, measured from where they began.
/// It can apply them itself; whoever limits them does so in an event.
class UIPinchScaler : public Component, public TouchListener {
public:
    Field<Ref<Transform>> Target{"Target"};
    Field<bool> EnableRotate{"EnableRotate", true};
    Field<bool> EnableScale{"EnableScale", true};

    Event<> OnPinchStart, OnPinchEnd;
    Event<float, float, Vec2> OnPinched; // scale, degrees (0 to 180 for either way), middle in pixels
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

    Pair lastPinched; // where the gesture began
    int fingerIds[2] = {};
    bool withFingers = false;
    Vec3 lastTargetScale{1};
    Quat lastRotation = noTurn;
    bool isPinching = false;
    float scrollSum = 0, scrollEndsIn = 0; // seconds; 0: the wheel rests
};

} // namespace yondel
