#pragma once
#include "core/common.h"
#include "engine/animation/animation_player.h"
#include "engine/camera.h"
#include "engine/physics/mover.h"

namespace yondel {

class TestSceneButtons;

/// Plays the motion that a test character needs.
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
    /// The clips must be named after the motions.
    Field<std::vector<Ref<AnimationPlayer>>> Animators{"Animators"};

    void RequireMotion(eMotionStatus motion);
    static void RequireActionMotion(const std::string& name);
    void CrossFade(const std::string& name, float transitionDuration);

private:
    void OnUpdate() override;
};

/// Turns the character in its walking direction. Each turn takes `RotationTime` seconds.
class TestCharacterRotationController final : public Component {
public:
    Field<float> RotationTime{"RotationTime", 1};
    float RotationStep = 30; // degrees per second
    Vec3 MoveDirection{0};

    /// Returns the required turn, in degrees from -180 to 180.
    float SetTargetDirection(Vec3 direction);

private:
    void OnStart() override { MoveDirection = transform.Forward(); }
    void OnUpdate() override;
};

/// Walks the character to the point of the ground that is clicked.
class TestCharacterMoveController final : public Component {
public:
    enum class eMoveStatus { Idle, RunStart, Run, RunStop };
    eMoveStatus MoveStatus = eMoveStatus::Idle;
    Field<Ref<SceneObject>> MoveTargetObject{"MoveTargetObject"}; // marks the destination
    Field<float> MoveSpeed{"MoveSpeed", 5}, Gravity{"Gravity", 9.8f};
    // How long it takes to reach full speed and to stop, at 60 frames per second.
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
    /// The distance that the character still covers until it stands still, starting from this speed.
    float ComputeMoveStopDistance(float speed) const;

private:
    void OnStart() override;
    void OnUpdate() override;
    void ChangeSpeed(float seconds);
    Ref<Mover> RefController;
    Ref<TestCharacterMotionController> RefMotionController;
    Ref<TestCharacterRotationController> RefRotationController;
};

/// Shows a button for each of the character's clips.
class TestCharacterActionController final : public Component {
private:
    void OnStart() override;
    Field<Ref<TestCharacterMotionController>> MotionController{"MotionController"};
    Field<std::vector<std::shared_ptr<AnimationClip>>> animations{"animations"};
};

/// Follows the character; the arrow keys turn the camera and change its height.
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
