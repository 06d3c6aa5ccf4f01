#pragma once
#include "field/camera/camera_control.h"

#include <array>

namespace yondel {

/// Looks at a point of the map, which the player drags about: from the player's own side, from the opponent's, or from
/// above.
class ColosseumCameraControl final : public CameraControl {
public:
    // PlayerCamera is behind team 1, EnemyCamera behind team 2
    enum class CameraType { PlayerCamera, EnemyCamera, TopView };

    ColosseumCameraControl(SceneObject& cameraObject, std::uint32_t teamId);
    /// Null while another control has the camera.
    static ColosseumCameraControl* Current();

    void OnUpdate() override;
    void LoadCameraData(const CameraAttributeHolder& attr) override;
    void InitializeCameraPosition() override;
    void AttachInputControlEvent() override;
    void DetachInputControlEvent() override;
    void FinalizeCameraControl() override { DetachInputControlEvent(); }

    /// Switches to the next view, with the position and zoom that the player last gave it.
    void ChangeCameraType();
    CameraType cameraType;
    /// Puts the current view back to the position and zoom that it had when the player switched to it.
    void ResetPositionAndDepth();

    Vec3 CameraTargetMoveTo{0};
    Vec2 MovableRange{0}; // half the map's width and depth

    // Touches don't move the camera: the player has locked it, or is placing a character on the map.
    bool IsFumbleGuard = false, IsHeld = false;

private:
    struct ColosseumCameraParam {
        Vec3 CamerasTransform{0};
        float CameraDepth = 0;
    };

    bool TakesInput() const { return EnableInteractive && !IsFumbleGuard && !IsHeld; }
    void UpdateMomentumScroll();
    void OnPressed(SceneObject* ui, bool pressed, Vec2 position);
    void OnDragged(SceneObject* startUi, SceneObject* hoverUi, Vec2 delta, Vec2 position);
    void OnDragEnd();
    void OnPinched(SceneObject* ui, Vec2 first, Vec2 second);
    void OnScrolled(SceneObject* ui, float amount);
    void Zoom(float amount);

    const bool isSecondTeam;
    std::array<ColosseumCameraParam, 3> cameraParam;
    float colosseumAngle, colosseumTopViewAngle, colosseumTopViewPosY;
    float horizontalLongitudinalSpeedRatio, inertialMovementSpeed;
    Vec3 target{0};

    std::uint64_t LastDraggedFrameCount = 0;
    Vec3 MomentumScrollDelta{0};
    float MomentumScrollDuration = 0;
    std::optional<float> firstPinchedDistance;
    float PinchedDuration = 0;
};

} // namespace yondel
