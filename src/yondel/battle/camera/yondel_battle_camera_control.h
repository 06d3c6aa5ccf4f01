#pragma once
#include "field/camera/camera_control.h"
#include "masterdata/records.h"
#include "yondel/battle/camera/yondel_battle_camera_modes.h"

namespace yondel {

class UIObjectShakeController;

/// The camera of a yondel battle: behind the player's own yondel or at its gun sight; for spectators, free or following
/// a yondel.
class YondelBattleCameraControl final : public CameraControl {
public:
    using CameraControl::CameraControl;

    // Recoil effects of the camera, which a debug page can switch off.
    static inline bool useCameraFovRecoil = true, userCameraZRecoil = true;

    void OnUpdate() override;
    void LoadCameraData(const CameraAttributeHolder& attr) override;
    void InitializeCameraPosition() override;
    void AttachInputControlEvent() override;
    void DetachInputControlEvent() override;
    void AttachCollider(SphereCollider* ball) override;
    void DetachCollider() override;
    void FinalizeCameraControl() override;

    /// From now on, hits on the player's yondel shake the camera.
    void InitializeShakeController();
    void DestroyShakeController();

private:
    using Mode = YondelBattleCameraMode;

    const Transform* Target() const;
    bool IsWatching() const { return currentCameraMode >= Mode::FreeWatch; }
    Vec3 TargetPosition() const;
    Vec3 GetCalculatedCameraPos() const;
    Vec3 SniperPosition() const;
    void UpdateCameraPosition(bool isImmediate);
    void TurnBehindTarget();
    void ShowTarget(bool show) const;
    void SetSniperOffset(float offset) { sniperOffset = glm::clamp(offset, -8.0f, 8.0f); }

    void OnUpdateCameraAngles(Vec2 delta);
    void UpdateCameraPositionOnFreeWatch(float moveForward, float moveRight);
    void OnChangeCameraMode(YondelBattleCameraMode mode, SceneObject* target);
    void OnSelfFired(const YondelBattleSkillData& skill);
    void OnSelfDamaged(std::optional<Vec3> source, std::uint32_t damage);
    void UpdateFieldOfView();
    void UpdateRoll();

    Ref<SphereCollider> collider;
    Mode currentCameraMode{};
    float sniperOffset = 0;           // vertical offset of the gun sight's target
    float freePitch = 0, freeYaw = 0; // the angles of the free camera
    float baseFieldOfView = 0;
    float recoilFieldOfView = 0, recoilRoll = 0; // the remaining recoil of the last shots
    Ref<UIObjectShakeController> shakeController;
};

} // namespace yondel
