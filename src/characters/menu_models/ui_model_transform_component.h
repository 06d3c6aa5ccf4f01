#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

#include "engine/camera.h"
#include "engine/ui/touch.h"

namespace yondel {

/// The input area over a menu's model: one finger rotates it, two fingers or the mouse wheel zoom, and a zoomed-in
/// model can also be moved up and down.
class UIModelTransformComponent final : public YondelBehaviour, public TouchListener {
public:
    enum class RotateAxisType { TargetAxis, WorldAxis };

    Field<bool> FreezeRotationX{"FreezeRotationX"}, FreezeRotationY{"FreezeRotationY"};
    Field<RotateAxisType> RotateAxis{"rotateAxis"};
    Field<bool> enableRotationGesture{"enableRotationGesture"}, enablePinchZoom{"enablePinchZoom", true},
        enableScrollZoom{"enableScrollZoom", true};

    /// Without `resetCam` the rotation, height and zoom of the previous model stay.
    void SetUp(Transform& target, Camera& cam, bool resetCam);
    /// Sets the height, zoom and rotation that the view moves to.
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

    // The share of the remaining way that is covered per frame.
    Field<float> RotationLerpSpeed{"RotationLerpSpeed", 0.88f}, ZoomLerpSpeed{"ZoomLerpSpeed", 0.33f};
    // Factors for each pixel of movement.
    Field<float> ScrollFactor{"ScrollFactor", 0.5f},
        singleVerticalMoveCoeficient{"singleVerticalMoveCoeficient", 0.0015f};
    // Smaller motions are ignored.
    Field<float> roateDiffElipsonWorld{"roateDiffElipsonWorld", 10}, multiTouchElpson{"multiTouchElpson", 1};
    Field<float> multiRotateCoeficient{"multiRotateCoeficient", 4};
    Field<float> upLimit{"upLimit", 0.5f}, underLimit{"underLimit", 0.4f}; // shares of the character's height
    // Default values, which game settings can override.
    float ZoomScaleMax = 3.5f, ZoomScaleMin = 0.85f, multiZoomCoeficient = 0.05f, mouseScrollCoeficient = 4;

    Ref<Transform> targetTransform;
    Ref<Camera> viewCamera;
    float defaultFov = 0, defaultLocalPositionY = 0, downwardScrollLimit = 0, upwardScrollLimit = 0;
    Quat rotation = noTurn;
    float zoomFov = 0, posY = 0;
    std::optional<Vec2> lastPinch; // distance from the second finger to the first
    bool canInput = false;
};

} // namespace yondel
