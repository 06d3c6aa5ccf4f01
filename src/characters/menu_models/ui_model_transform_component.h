#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

#include "engine/camera.h"
#include "engine/ui/touch.h"

namespace yondel {

/// On the area over a menu's model: one finger turns it, two fingers or the wheel zoom, and from near it slides up and
/// down.
class UIModelTransformComponent final : public YondelBehaviour, public TouchListener {
public:
    enum class RotateAxisType { TargetAxis, WorldAxis };

    Field<bool> FreezeRotationX{"FreezeRotationX"}, FreezeRotationY{"FreezeRotationY"};
    Field<RotateAxisType> RotateAxis{"rotateAxis"};
    Field<bool> enableRotationGesture{"enableRotationGesture"}, enablePinchZoom{"enablePinchZoom", true},
        enableScrollZoom{"enableScrollZoom", true};

    /// Without a reset it keeps the turn, height and zoom to which the player has brought the model before it.
    void SetUp(Transform& target, Camera& cam, bool resetCam);
    /// Where it goes from now on.
    void ResetCam(float height, float fov, Quat turn);
    void SetFovToDefault();
    void SetInputActive(bool isActive);
    void SetVerticalMovableRange(const PersonTableData& person);
    float minFov() const { return defaultFov / ZoomScaleMax; }
    float maxFov() const { return defaultFov / ZoomScaleMin; }

    void OnDrag(Vec2 delta) override;
    void OnDragEnd() override { lastPinch.reset(); }
    void OnScroll(float steps) override;

private:
    void OnStart() override;
    void OnUpdate() override;
    bool TakesInput() const { return canInput && object.Active() && targetTransform; }
    Quat TurnOfDrag(Vec2 delta) const;
    void HandleMultiTouch(Vec2 between);
    void Zoom(float degrees);
    void MoveVertically(float drag);
    void SetHeight();

    // Shares of what is left, in each frame.
    Field<float> RotationLerpSpeed{"RotationLerpSpeed", 0.88f}, ZoomLerpSpeed{"ZoomLerpSpeed", 0.33f};
    // For each pixel.
    Field<float> ScrollFactor{"ScrollFactor", 0.5f},
        singleVerticalMoveCoeficient{"singleVerticalMoveCoeficient", 0.0015f};
    // Less is ignored.
    Field<float> roateDiffElipsonWorld{"roateDiffElipsonWorld", 10}, multiTouchElpson{"multiTouchElpson", 1};
    Field<float> multiRotateCoeficient{"multiRotateCoeficient", 4};
    Field<float> upLimit{"upLimit", 0.5f}, underLimit{"underLimit", 0.4f}; // shares of the character's height
    // Unless the game's settings have others.
    float ZoomScaleMax = 3.5f, ZoomScaleMin = 0.85f, multiZoomCoeficient = 0.05f, mouseScrollCoeficient = 4;

    Ref<Transform> targetTransform;
    Ref<Camera> viewCamera;
    float defaultFov = 0, defaultLocalPositionY = 0, downwardScrollLimit = 0, upwardScrollLimit = 0;
    Quat rotation = noTurn;
    float zoomFov = 0, posY = 0;
    std::optional<Vec2> lastPinch; // from the second finger to the first
    bool canInput = false;
};

} // namespace yondel
