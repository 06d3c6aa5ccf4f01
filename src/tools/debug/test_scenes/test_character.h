#pragma once
#include "core/common.h"
#include "engine/animation/animation_player.h"
#include "engine/camera.h"
#include "engine/physics/mover.h"

namespace yondel {

class TestSceneButtons;

/// Gives the animations of a test character the motion that it needs.
class TestCharacterMotionController final : public Component {
public:
    enum class eMotionStatus {
        ForceIdle,
        Idle,
        Run_Left_Front,
        Run_Right_Front,
        Run_Left_Back,
        Run_Right_Back,
        Run_Left,
        Run_Right
    };
    eMotionStatus MotionStatus = eMotionStatus::Idle, RequireMotionStatus = eMotionStatus::Idle;
    /// Their clips have the motions' names.
    Field<std::vector<Ref<AnimationPlayer>>> Animators{"Animators"};

    void RequireMotion(eMotionStatus motion);
    static void RequireActionMotion(const std::string& name);
    void CrossFade(const std::string& name, float transitionDuration);

private:
    void OnUpdate() override;
};

/// Turns it the way that it walks, in a set time.
class TestCharacterRotationController final : public Component {
public:
    Field<float> RotationTime{"RotationTime", 1};
    float RotationStep = 30; // degrees per second
    Vec3 MoveDirection{0};

    /// Answers the turn that this needs, in degrees from -180 to 180.
    float SetTargetDirection(Vec3 direction);

private:
    void OnStart() override { MoveDirection = transform.Forward(); }
    void OnUpdate() override;
};

/// Walks it to the point of the ground that is clicked, and stops it there.
class TestCharacterMoveController final : public Component {
public:
    enum class eMoveStatus { Idle, RunStart, Run, RunStop };
    eMoveStatus MoveStatus = eMoveStatus::Idle;
    Field<Ref<SceneObject>> MoveTargetObject{"MoveTargetObject"}; // marks the goal
    Field<float> MoveSpeed{"MoveSpeed", 5}, Gravity{"Gravity", 9.8f};
    // To full speed and back, at 60 frames in a second.
    Field<int> MoveStartFrame{"MoveStartFrame", 30}, MoveStopFrame{"MoveStopFrame", 30};
    Field<float> ForceIdleDistance{"ForceIdleDistance", 1};
    Field<Ref<Camera>> MainCamera{"MainCamera"};
    float MoveStopLength = 1, CurrentMoveSpeed = 0, MoveSpeedScale = 0, RotationAngle = 0, RestDistance = 0;
    Vec3 GoalPosition{0}, MoveDirection{0};
    bool IsAccelerate = false, IsDecelerate = false;

    void SetGoalPosition(Vec3 goal);
    void ToRun();
    void ToRunStop();
    void ToIdle();
    /// How far it gets from this speed until it stands.
    float ComputeMoveStopDistance(float speed) const;

private:
    void OnStart() override;
    void OnUpdate() override;
    void ChangeSpeed(float seconds);
    Ref<Mover> RefController;
    Ref<TestCharacterMotionController> RefMotionController;
    Ref<TestCharacterRotationController> RefRotationController;
};

/// Offers each of its clips as a button.
class TestCharacterActionController final : public Component {
private:
    void OnStart() override;
    Field<Ref<TestCharacterMotionController>> MotionController{"MotionController"};
    Field<std::vector<std::shared_ptr<AnimationClip>>> animations{"animations"};
};

/// The camera follows it; the arrow keys turn it and change its height.
class TestCameraController final : public Component {
public:
    Field<Ref<Transform>> TargetTransform{"TargetTransform"};
    Field<Vec3> OffsetPosition{"OffsetPosition", Vec3(0, 1.5f, 0)};
    Field<float> TargetDistance{"TargetDistance", 3}, TargetHeight{"TargetHeight", 2};
    float CurrentDistance = 0, CurrentHeight = 0;
    Vec3 CurrentPosition{0}, CurrentTarget{0};
    void Reset();

private:
    void OnStart() override { Reset(); }
    void OnLateUpdate() override;
};

} // namespace yondel
