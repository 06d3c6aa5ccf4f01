/*
 * Runs a character to a clicked point, with its turning, its motions, its clip buttons and the
 * camera that follows it. A click gives TestCharacterMoveController a goal; it hands the direction
 * to the rotation controller and picks a running motion from the angle that comes back. Each
 * update then moves the character, changes its speed and decides whether to brake or to rest, in
 * that order. The motion controller only notes the wanted motion and fades to it in its own
 * update. The camera moves in the late update and reads only the position of its target.
 */
#include "tools/debug/test_scenes/test_character.h"

#include "tools/debug/test_scenes/test_scene_buttons.h"

#include "engine/input/raw_input.h"
#include "engine/log.h"
#include "engine/scene.h"

#include <filesystem>

namespace yondel {
namespace {

using Motion = TestCharacterMotionController::eMotionStatus;
// The order must match eMotionStatus, whose values are the indices here. The strings are also the
// clip names passed to CrossFade.
constexpr const char* motionNames[] = {"ForceIdle", "Idle", "Run_Left_Front", "Run_Right_Front", "Run_Left_Back",
    "Run_Right_Back", "Run_Left", "Run_Right"};
const char* NameOf(Motion motion) { return motionNames[static_cast<std::size_t>(motion)]; }

RawInput& Input(const Component& component) { return component.object.GetScene().Service<RawInput>(); }

} // namespace

void TestCharacterMotionController::RequireMotion(eMotionStatus motion)
{
    RequireMotionStatus = motion;
    Log(LogKind::Info, std::string("RequireMotion => ") + NameOf(motion));
}
void TestCharacterMotionController::RequireActionMotion(const std::string& name)
{
    Log(LogKind::Info, "RequireActionMotion => " + name);
}
void TestCharacterMotionController::CrossFade(const std::string& name, float transitionDuration)
{
    for (const auto& animator : Animators)
        if (animator) animator->CrossFade(name, transitionDuration);
}
void TestCharacterMotionController::OnUpdate()
{
    // Fades only when the wanted motion differs, so repeated requests do not restart a clip. Of
    // several requests between two updates, the last one counts.
    if (MotionStatus == RequireMotionStatus) return;
    MotionStatus = RequireMotionStatus;
    CrossFade(NameOf(MotionStatus), 0.2f);
}

void TestCharacterActionController::OnStart()
{
    TestSceneButtons* buttons = TestSceneButtons::Create(*this);
    if (!buttons) return;
    std::vector<TestSceneButtons::Item> items;
    for (const auto& clip : animations) {
        if (!clip) continue;
        const std::string name = std::filesystem::path(clip->path).stem();
        // The name is captured by copy because the button is pressed long after this loop has
        // ended.
        items.push_back({name, [this, name] {
                             if (MotionController) MotionController->CrossFade(name, 0);
                         }});
    }
    buttons->Show("Face Update", items);
}

float TestCharacterRotationController::SetTargetDirection(Vec3 direction)
{
    MoveDirection = direction;
    const float angle = DeltaAngle(transform.WorldAngles().y, YawOf(direction));
    // Spreads the turn over RotationTime: 90 degrees in 0.5 seconds give 180 degrees per second.
    // The lower bound avoids a division by zero.
    RotationStep = std::abs(angle) / std::max<float>(RotationTime, 0.001f);
    return angle;
}

void TestCharacterRotationController::OnUpdate()
{
    // A direction without a horizontal part has no yaw to turn to.
    if (Horizontal(MoveDirection) == Vec3(0)) return;
    const float step = RotationStep * object.GetScene().time.delta;
    transform.SetAngles({0, MoveTowardsAngle(YawOf(transform.Forward()), YawOf(MoveDirection), step), 0});
}

void TestCharacterMoveController::OnStart()
{
    if (!MainCamera) MainCamera = Camera::Main();
    RefController = object.Get<Mover>();
    RefMotionController = object.Get<TestCharacterMotionController>();
    RefRotationController = object.Get<TestCharacterRotationController>();
    // With the goal at the character's own position, the rest distance starts at 0 and no run
    // begins until a goal is set.
    GoalPosition = transform.Position();
    MoveStopLength = ComputeMoveStopDistance(MoveSpeed);
}

// The speeds of n frames, falling in even steps, add up to speed * (n + 1) / 2, and 60 frames make
// a second. Speed 5 over 30 frames gives 5 * 31 / 2 / 60, about 1.29.
float TestCharacterMoveController::ComputeMoveStopDistance(float speed) const
{
    // The speed falls evenly to 0 over these frames.
    return speed * (static_cast<float>(MoveStopFrame) + 1) / 2 / 60;
}

void TestCharacterMoveController::SetGoalPosition(Vec3 goal)
{
    GoalPosition = goal;
    MoveDirection = Normalized(Horizontal(goal - transform.Position()));
    // The angle must be known before ToRun below, which chooses the motion by it.
    RotationAngle = RefRotationController ? RefRotationController->SetTargetDirection(MoveDirection) : 0;
    if (MoveTargetObject) MoveTargetObject->transform.SetPosition(goal);
    ToRun();
}

void TestCharacterMoveController::ToRun()
{
    MoveStatus = eMoveStatus::Run;
    // CurrentMoveSpeed is kept, so a new goal set while braking speeds up again from the present
    // speed.
    IsAccelerate = true;
    IsDecelerate = false;
    MoveSpeedScale = 1;
    const float angle = std::abs(RotationAngle);
    const bool isLeft = RotationAngle >= 0;
    if (!RefMotionController) return;
    // The angle picks the sector and its sign the side: 30 gives Run_Left_Front, 90 gives Run_Left
    // and -150 gives Run_Right_Back.
    RefMotionController->RequireMotion(angle < 50    ? (isLeft ? Motion::Run_Left_Front : Motion::Run_Right_Front)
                                       : angle < 120 ? (isLeft ? Motion::Run_Left : Motion::Run_Right)
                                                     : (isLeft ? Motion::Run_Left_Back : Motion::Run_Right_Back));
}

void TestCharacterMoveController::ToRunStop()
{
    MoveStatus = eMoveStatus::RunStop;
    IsAccelerate = false;
    IsDecelerate = true;
    const float way = ComputeMoveStopDistance(CurrentMoveSpeed);
    // Fits the braking way to the distance that is left: with 1.2 to go and a way of 1.29, the
    // steps are scaled by about 0.93. At speed 0 the way is 0 and must not be divided by.
    MoveSpeedScale = way > 0 ? RestDistance / way : 1;
    if (RefMotionController)
        RefMotionController->RequireMotion(RestDistance > ForceIdleDistance ? Motion::Idle : Motion::ForceIdle);
}

void TestCharacterMoveController::ToIdle()
{
    MoveStatus = eMoveStatus::Idle;
    IsAccelerate = IsDecelerate = false;
    MoveSpeedScale = 1;
    if (RefMotionController) RefMotionController->RequireMotion(Motion::Idle);
}

void TestCharacterMoveController::OnUpdate()
{
    if (!MainCamera) return;
    Scene& scene = object.GetScene();
    const float seconds = scene.time.delta;
    for (const RawTouch& touch : Input(*this).Touches()) {
        if (touch.phase != RawTouch::Phase::Began) continue;
        const Ray ray = MainCamera->RayThrough(touch.position);
        if (const auto hit = PhysicsOf(scene).Ray(ray.from, ray.direction, 30)) SetGoalPosition(hit->point);
    }
    RestDistance = glm::distance(transform.Position(), GoalPosition);
    // The step is capped at the rest distance before it is scaled, so a long frame does not carry
    // a running character past its goal.
    const Vec3 way = MoveDirection * std::min(CurrentMoveSpeed * seconds, RestDistance) * MoveSpeedScale;
    // Gravity acts as a constant falling speed here; it does not build up from frame to frame.
    if (RefController) RefController->Move({way.x, -Gravity * seconds, way.z});
    ChangeSpeed(seconds);
    // ChangeSpeed has to run before this check, because it clears IsDecelerate when the speed
    // reaches 0, and that ends the stop. Braking starts only from 80% of full speed, which is 4
    // for a MoveSpeed of 5, and once the goal is within MoveStopLength.
    if (MoveStatus == eMoveStatus::RunStop && !IsDecelerate)
        ToIdle();
    else if (MoveStatus == eMoveStatus::Run && CurrentMoveSpeed >= 0.8f * MoveSpeed && MoveStopLength >= RestDistance)
        ToRunStop();
}

void TestCharacterMoveController::ChangeSpeed(float seconds)
{
    if (!IsAccelerate && !IsDecelerate) return;
    const int frames = std::max<int>(IsAccelerate ? MoveStartFrame : MoveStopFrame, 1);
    const float goal = IsAccelerate ? MoveSpeed : 0;
    // Scaled by time so that the frame rate does not matter: speed 5 over 30 frames changes by
    // about 0.167 in a frame of 1/60 second and by 0.333 in one of 1/30.
    CurrentMoveSpeed = MoveTowards(CurrentMoveSpeed, goal, MoveSpeed / static_cast<float>(frames) * seconds * 60);
    if (CurrentMoveSpeed == goal) IsAccelerate = IsDecelerate = false;
}

// Takes over the target distance and height at once, without the easing of OnLateUpdate. The
// camera keeps its position here and only turns.
void TestCameraController::Reset()
{
    CurrentDistance = TargetDistance;
    CurrentHeight = TargetHeight;
    if (!TargetTransform) return;
    CurrentPosition = transform.Position();
    CurrentTarget = TargetTransform->Position() + OffsetPosition +
                    Normalized(Horizontal(transform.Forward())) * CurrentDistance + Vec3(0, CurrentHeight, 0);
    transform.LookAt(CurrentTarget);
}

void TestCameraController::OnLateUpdate()
{
    if (!TargetTransform) return;
    const RawInput& input = Input(*this);
    // Gives 1, -1 or 0; two opposite keys held together cancel out.
    const auto axis = [&](Key less, Key more) { return float(input.Held(more)) - float(input.Held(less)); };
    // Down raises the camera and Up lowers it, by 0.1 per frame whatever the frame time. From 2 it
    // takes 80 frames to reach the limit of 10.
    TargetHeight = std::clamp(TargetHeight + 0.1f * axis(Key::Up, Key::Down), -10.0f, 10.0f);
    // Closes 5% of the gap per frame, and the height 20%, so both approach their targets ever more
    // slowly.
    CurrentDistance += (TargetDistance - CurrentDistance) * 0.05f;
    CurrentHeight += (TargetHeight - CurrentHeight) * 0.2f;

    const Vec3 base = TargetTransform->Position() + OffsetPosition;
    const Vec3 way = Horizontal(transform.Position() - base);
    // Between 1 and CurrentDistance the camera stays as far away as it is, so it moves only when
    // the target gets too near or too far. A distance of 0.1 becomes 1, and 20 becomes
    // CurrentDistance.
    const float distance = std::min(std::max(glm::length(way), 1.0f), CurrentDistance);
    // Turning the direction from the target to the camera makes the camera circle the target at an
    // unchanged distance.
    const Vec3 direction = TurnAbout(upAxis, axis(Key::Left, Key::Right)) * Normalized(way);
    CurrentPosition = base + direction * distance + Vec3(0, CurrentHeight, 0);
    CurrentTarget = base;
    transform.SetPosition(CurrentPosition);
    transform.LookAt(base);
}

} // namespace yondel
