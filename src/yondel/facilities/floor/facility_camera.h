#pragma once
#include "engine/camera.h"
#include "engine/physics/physics.h"
#include "engine/tracked.h"
#include "yondel/facilities/interactive_lerp.h"

namespace yondel {

class UIModelView;

/// The view of the floor. Its camera only rises and tilts; it is the floor that moves and turns. The device remembers
/// how the player has left it.
class FacilityCamera : public Tracked {
public:
    ~FacilityCamera();

    /// Makes it when there is none, and shows it.
    void MakeView();
    /// And remembers it.
    void Hide();
    UIModelView* View() const { return view.Get(); }
    Camera* ViewCamera() const;
    /// The point that it looks at.
    void SetCenter(Transform& groundCenter);
    /// Moves the floor until this place of it lies where its middle lies at first.
    void Show(Vec3 place);
    void UpdateLocation(float seconds);
    std::optional<Hit> Pick(Vec2 screen) const;

    // The player's gestures, in pixels.
    void Drag(Vec2 delta, float limit);
    void DragWithRightButton(Vec2 delta);
    void Scroll(float amount);
    void Pinch(Vec2 position1, Vec2 position2);
    void EndPinch() { LastPinchedAngle = LastPinchedDistance = 0; }
    // His buttons; 1 is right, or up.
    void StepTurn(float direction);
    void StepHeight(float direction);

    /// While it exists, the camera looks at the middle of the floor from there; then it goes back.
    class CloseUp {
    public:
        CloseUp(FacilityCamera& camera, Vec3 position);
        CloseUp(const CloseUp&) = delete;
        ~CloseUp();

    private:
        Ref<FacilityCamera> camera;
        std::array<Vec3, 4> home;
    };

    InteractiveLerp GroundTargetPositionLerp, GroundTargetRotationLerp, CameraTargetFovLerp, CameraTargetPositionLerp;

private:
    void ResetCameraPosition();
    void Turn(float degrees);
    void Raise(float height, float speed);
    void MoveTo(const std::array<Vec3, 4>& ends);

    Ref<UIModelView> view;
    Ref<Transform> center;
    float LastPinchedAngle = 0, LastPinchedDistance = 0; // 0: no step before
};

/// Of the line between two fingers, clockwise, in degrees.
float PinchAngle(Vec2 position1, Vec2 position2);

} // namespace yondel
