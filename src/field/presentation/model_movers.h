#pragma once
#include "core/yondel_behaviour.h"

#include "engine/animation/animation_player.h"

namespace yondel {

/// Turns its object towards the main camera. If there is no camera, the object is deactivated.
class BillboardComponent final : public YondelBehaviour {
public:
    /// Default: has the camera's rotation. Full: its up axis points to the camera. Vertical: turns around the vertical
    /// axis only.
    enum class Mode { Default, Full, Vertical };
    Field<Mode> mode{"mode"};
    Ref<Transform> CameraTransform;

    void OnEnable() override;
    void OnUpdate() override;
};

/// Copies the position of another object.
class SyncPosition final : public Component {
public:
    enum class PositionUpdate { OnActivate, OnUpdate, OnStart, None };
    Field<Ref<Transform>> Target{"Target"};
    Field<bool> SyncTargetIsLocal{"SyncTargetIsLocal"};
    Field<Vec3> MultiplePosition{"MultiplePosition", Vec3(1)}, AdditivePosition{"AdditivePosition", Vec3(0)};
    Field<PositionUpdate> Execute{"Execute"};

    void SyncTarget();
    void OnEnable() override { SyncAt(PositionUpdate::OnActivate); }
    void OnStart() override { SyncAt(PositionUpdate::OnStart); }
    void OnUpdate() override { SyncAt(PositionUpdate::OnUpdate); }

private:
    void SyncAt(PositionUpdate moment);
};

/// Gives an animation a random start time and speed, so that similar objects don't move in step.
class ObjectAnimationSetting final : public Component {
public:
    void UpdateSettings();
    float GetSpeed() const;

    void OnCreate() override;
    void OnUpdate() override;

private:
    Field<Ref<AnimationPlayer>> target{"target"};
    Field<float> randomMinStartTimeRate{"randomMinStartTimeRate"}, randomMaxStartTimeRate{"randomMaxStartTimeRate", 1};
    Field<float> randomMinSpeed{"randomMinSpeed", 0.9f}, randomMaxSpeed{"randomMaxSpeed", 1.1f};
};

} // namespace yondel
