#pragma once
#include "engine/camera.h"
#include "engine/physics/physics.h"
#include "engine/tracked.h"
#include "yondel/facilities/interactive_lerp.h"

namespace yondel {

class UIModelView;

/// The view of the floor. The camera only rises, tilts and zooms; panning and turning move the floor instead. The
/// device remembers the last view.
class FacilityCamera : public Tracked {
public:
    ~FacilityCamera();

    /// Creates the view if necessary, and shows it.
    void MakeView();
    /// Hides the view and stores its settings on the device.
    void Hide();
    UIModelView* View() const { return view.Get(); }
    Camera* ViewCamera() const;
    /// The point that the camera looks at.
    void SetCenter(Transform& groundCenter);
    /// Moves the floor so that this place is where the floor's middle is by default.
    void Show(Vec3 place);
    void UpdateLocation(float seconds);
    std::optional<Hit> Pick(Vec2 screen) const;

    // The player's gestures, in pixels.
    void Drag(Vec2 delta, float limit);
    void DragWithRightButton(Vec2 delta);
    void Scroll(float amount);
    void Pinch(Vec2 position1, Vec2 position2);
    void EndPinch() { LastPinchedAngle = LastPinchedDistance = 0; }
    // The buttons for turning and raising the view; 1 means right or up.
    void StepTurn(float direction);
    void StepHeight(float direction);

    /// During its lifetime, the camera looks at the middle of the floor from `position`; then it returns.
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
    float LastPinchedAngle = 0, LastPinchedDistance = 0; // 0: no previous pinch event
};

/// The clockwise angle of the line between two fingers, in degrees.
float PinchAngle(Vec2 position1, Vec2 position2);

} // namespace yondel
