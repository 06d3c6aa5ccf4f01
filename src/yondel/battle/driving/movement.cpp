/*
 * Turns steering, gravity and hover height into one displacement per frame and reports the result.
 * OnAddInputForce() only gathers input power and raises two flags; MoveLocally() then uses them in
 * a fixed order: speed, height, yaw, move, report. FollowRemote() is the counterpart for a fighter
 * led by remotePosition and shares the gravity, hover and Move() steps. The steps pass results
 * through members such as ground, fallSpeed and worldSpeed, so their order decides whether a step
 * sees this frame's value or the last one's.
 */
#include "core/names.h"
#include "engine/physics/mover.h"
#include "engine/scene.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"

#include <algorithm>

// The movement of fighters: driving, gravity, floating, and following the server's positions.
namespace yondel {

namespace {

using Controller = YondelBattleFieldCharacterController;

constexpr float root_value = 0.71f; // factor for each axis when driving diagonally
constexpr float input_power_increase_speed_rate = 1.5f;
constexpr float speed_friction = 18, reverse_move_bonus_friction = 90;
constexpr float gravity = 9.8f * 4, max_fall_speed = 30;
constexpr float flowing_check_time = 0.1f;
constexpr float ground_check_range_short = 0.1f, ground_check_range_long = 0.3f, ground_check_max_distance = 100;
constexpr float stable_ground_range_check_max = 0.5f, stable_ground_angle_max = 45, hill_push_speed = 15;
constexpr float remote_max_pos_diff = 5, remote_direction_fix_pos_diff = 0.5f;
constexpr float remote_max_height_diff = 20, remote_max_floating_height_diff = 5;
constexpr float limit_yaw_rot_dif = 1;
constexpr float updateMoveStateInvervalTime = 0.03f;

const LayerMask groundLayers = LayerUtility::Default.Mask | LayerUtility::MapCollision;

float WorldRadius(const Mover& mover)
{
    const Vec3 scale = mover.transform.WorldScale();
    return mover.radius * std::max(std::abs(scale.x), std::abs(scale.z));
}

void Slow(float& speed, float by) { speed = MoveTowards(speed, 0, by); }

} // namespace

void Controller::SetupJumpPower(float jumpExtend) { jumpPower = BattleData->JumpSpeed + jumpExtend; }

// Gaps of up to 0.1 s do not count as flight, which keeps Land() from reporting every small bump.
bool Controller::IsFlowing() const
{
    return flowingTime > flowing_check_time || (BattleData && BattleData->IsFloatingCharacter());
}

// Power builds at 1.5 per second, so a straight push takes about 0.67 s from 0 to 1; on a diagonal
// each axis gets 0.71 of that. The flags set at the end tell Accelerate() which axes were steered.
void Controller::OnAddInputForce(int forward, int horizonal, bool fullSpeed)
{
    const float seconds = object.GetScene().time.delta;
    const float step = input_power_increase_speed_rate * seconds * (forward != 0 && horizonal != 0 ? root_value : 1);
    if (inputPower.x * float(horizonal) < 0) Slow(localSpeed.x, reverse_move_bonus_friction * seconds);
    if (inputPower.z * float(forward) < 0) Slow(localSpeed.z, reverse_move_bonus_friction * seconds);
    inputPower.x = std::clamp(inputPower.x + float(horizonal) * step, -1.0f, 1.0f);
    inputPower.z = std::clamp(inputPower.z + float(forward) * step, -1.0f, 1.0f);
    if (fullSpeed || glm::length(inputPower) > 1) inputPower = Normalized(inputPower);
    sidewaysInput = horizonal != 0;
    forwardInput = forward != 0;
}

// Uses up the input flags, so an axis without new input loses its local speed at once. A grounded
// fighter can still glide: unless MoveLocally() overwrites worldSpeed, it fades by 18 per second,
// so a speed of 9 lasts half a second.
void Controller::Accelerate(float seconds)
{
    const bool isFloating = BattleData->IsFloatingCharacter();
    const float limit = BattleData->MaxSpeed() * (forwardInput && sidewaysInput && !isFloating ? root_value : 1);
    const auto axis = [&](bool& input, float& power, float& speed, float& glide) {
        if (std::exchange(input, false)) {
            speed = std::clamp(speed + seconds * power * BattleData->Acceleration(), -limit, limit);
            return;
        }
        speed = 0;
        if (isFloating) return;
        power = 0;
        if (ground == Ground::Touching) Slow(glide, speed_friction * seconds);
    };
    axis(forwardInput, inputPower.z, localSpeed.z, worldSpeed.z);
    axis(sidewaysInput, inputPower.x, localSpeed.x, worldSpeed.x);
}

void Controller::MoveLocally(float seconds)
{
    const bool isFloating = BattleData->IsFloatingCharacter();
    Accelerate(seconds);
    if (isFloating)
        UpdateFloatingHeight(seconds);
    else
        UpdateGravity(seconds);
    // The yaw has to be set before localSpeed is turned into world axes, or the fighter would move
    // along its previous heading.
    ApplyRotation();
    if (ground == Ground::Touching) {
        Slow(slidingSpeed.x, speed_friction * seconds);
        Slow(slidingSpeed.z, speed_friction * seconds);
    }
    if (isFloating || IsMoving()) worldSpeed = transform.Rotation() * localSpeed;
    const bool isInAir = !isFloating && ground == Ground::None;
    Move((isInAir ? speedInAir : worldSpeed + slidingSpeed) * seconds, seconds);
    ReportMovement(seconds);
}

// Closes the gap to remotePosition in grades. More than 5 across, or too much in height, puts the
// fighter there at once; from 0.5 to 5 a stopped fighter gets a speed toward it; a smaller gap is
// accepted. The division is reached only with a distance above 0.5, so never with zero.
void Controller::FollowRemote(float seconds)
{
    const bool isFloating = BattleData->IsFloatingCharacter();
    if (!isFloating) UpdateGravity(seconds);
    const Vec3 way = remotePosition - transform.Position(), across = Horizontal(way);
    const float distance = glm::length(across);
    if (distance > remote_max_pos_diff ||
        std::abs(way.y) > (isFloating ? remote_max_floating_height_diff : remote_max_height_diff))
        transform.SetPosition(remotePosition);
    else if (distance > remote_direction_fix_pos_diff && isRemoteStopped && (isFloating || ground != Ground::None))
        worldSpeed = across / distance * BattleData->Acceleration() * seconds;

    const bool isInAir = !isFloating && ground == Ground::None;
    if (!isInAir) {
        if (isRemoteStopped && !isFloating) {
            Slow(worldSpeed.x, speed_friction * seconds);
            Slow(worldSpeed.z, speed_friction * seconds);
        }
        localSpeed = glm::inverse(transform.Rotation()) * worldSpeed;
    }
    if (isFloating) UpdateFloatingHeight(seconds);
    Move((isInAir ? speedInAir : worldSpeed) * seconds, seconds);
}

void Controller::Move(Vec3 way, float seconds)
{
    const bool isFloating = BattleData->IsFloatingCharacter();
    way.y += isFloating ? floatStep : -seconds * fallSpeed;
    way += transform.Rotation() * forwardAxis * PotentialRushPower * seconds;
    mover->Move(way);
    // Without this, the yondel would take off from each slope that it drives down, and stop when it lands.
    const bool isDriving = !isFloating && ground == Ground::Touching && way.y <= 0;
    // The tangent of 45 degrees is 1, so after 0.2 across the mover is asked to step down by 0.2.
    // The condition way.y <= 0 keeps this from undoing a jump that has just begun.
    if (isDriving && !mover->Grounded())
        mover->StepDown(glm::length(Horizontal(way)) * std::tan(glm::radians(stable_ground_angle_max)));
}

// Sweeps a sphere downward, which also finds edges that a ray from the middle would miss. The
// distance counts from the feet, not from the lifted start. The result is empty if nothing lies
// within 100.
std::optional<Controller::Below> Controller::BodyGround(float lift) const
{
    const float radius = WorldRadius(*mover);
    const Vec3 from = mover->transform.WorldPoint(mover->center) + upAxis * lift;
    const auto hit =
        PhysicsOf(object.GetScene()).Sphere(from, radius, -upAxis, ground_check_max_distance, groundLayers);
    if (!hit) return std::nullopt;
    const Vec3 feet = transform.Position();
    // Away from the middle the round end is higher than the feet: with radius 0.5 and a contact
    // 0.3 aside, by 0.5 - 0.4 = 0.1. Without this, such a contact would seem closer than it is.
    const float aside = HorizontalDistance(hit->point, feet);
    // height of the capsule's round end at this point
    const float rise = radius - std::sqrt(std::max(0.0f, radius * radius - aside * aside));
    return Below{hit->point, hit->normal, feet.y + rise - hit->point.y};
}

void Controller::UpdateGravity(float seconds)
{
    if (mover->Grounded()) {
        ground = Ground::Touching;
    } else {
        const Vec3 feet = transform.Position(), middle = mover->transform.WorldPoint(mover->center);
        const auto straight =
            PhysicsOf(object.GetScene()).Ray(middle, -upAxis, ground_check_max_distance, groundLayers);
        const auto body = BodyGround(0);
        const bool isClose = (straight && feet.y - straight->point.y <= ground_check_range_long) ||
                             (body && body->distance <= ground_check_range_long);
        ground = isClose ? Ground::Close : Ground::None;
        if (body && body->distance <= ground_check_range_short) PushOffSlope(straight, *body, seconds);
    }
    const bool isJumping = CurrentState.state == State::JUMP || RequestState.state == State::JUMP;
    if (ground != Ground::None && !isJumping) speedInAir = worldSpeed; // the yondel may leave the ground without a jump
    // A pending jump must get past this line, or the fighter would land again before the power is
    // used.
    if (ground == Ground::Touching && jumpPower == 0) return Land();
    // Stuck between two steep edges, the yondel rests without touching ground, and its fall speed would undo the jump.
    if (jumpPower != 0 && ground != Ground::None) fallSpeed = std::min(fallSpeed, 0.0f);
    // With a frame of 0.02 s gravity adds 0.784, so a jump power of 10 from rest gives 0.784 - 10
    // = -9.216; negative is upward. The exchange makes each power count once.
    fallSpeed = std::min(fallSpeed + gravity * seconds, max_fall_speed) - std::exchange(jumpPower, 0);
    flowingTime += seconds;
}

void Controller::PushOffSlope(const std::optional<Hit>& straight, const Below& body, float seconds)
{
    if (straight) {
        // A contact 0.3 aside and 0.6 higher is about 0.67 away at 63 degrees, so it pushes. At
        // the same angle but within 0.5 it counts as a small step and does not.
        const Vec3 along = body.point - straight->point;
        if (glm::length(along) > stable_ground_range_check_max &&
            90 - AngleBetween(upAxis, along) > stable_ground_angle_max)
            slidingSpeed += Horizontal(body.normal) * hill_push_speed * seconds;
        return;
    }
    // The capsule rests on an edge, with nothing below its middle.
    const Vec3 aside = Horizontal(body.point - transform.Position());
    // The push grows with the square of the offset: at half the radius it is a quarter, 3.75 per
    // second, and at the full radius 15.
    const float radius = WorldRadius(*mover);
    slidingSpeed += Normalized(aside) * hill_push_speed * (glm::dot(aside, aside) / (radius * radius)) * seconds;
}

// Runs on every grounded frame without a pending jump, yet reports a landing once, because
// flowingTime is cleared only after IsFlowing() has read it.
void Controller::Land()
{
    fallSpeed = std::min(fallSpeed, 0.0f);
    if (IsFlowing()) {
        RequestChangeState(IsMoving() ? State::MOVE : State::IDLE);
        Report(UpdateType::touchground);
    }
    flowingTime = 0;
}

// Needs a floating fighter, since FloatingInfo is dereferenced. The step shrinks near the wanted
// height: with 1 missing, MaxHeightDifference 4 and MaxFloatingSpeed 2, a quarter of the speed
// gives 0.01 in 0.02 s. Above that height the step is negative; without ground below it stays 0.
void Controller::UpdateFloatingHeight(float seconds)
{
    const YondelBattleFloatingCharacterInfo& floating = *BattleData->FloatingInfo;
    const auto body = BodyGround(0.01f);
    floatStep = 0;
    if (!body) return;
    const float missing = floating.MaxFloatingHeight - body->distance;
    const float rate =
        floating.MaxHeightDifference > 0 ? std::min(std::abs(missing) / floating.MaxHeightDifference, 1.0f) : 1;
    floatStep = std::copysign(rate * floating.MaxFloatingSpeed * seconds, missing);
}

void Controller::ApplyRotation()
{
    SyncEulerRotateYaw(requestingRotation);
    // Compared with the last reported yaw, not the last frame's, so slow turns add up: at 0.4
    // degrees a frame, the third frame is reported.
    if (std::abs(DeltaAngle(reportedYaw, requestingRotation)) <= limit_yaw_rot_dif) return;
    reportedYaw = requestingRotation;
    Report(UpdateType::rotate);
}

void Controller::ReportMovement(float seconds)
{
    if (untilReport <= 0) {
        untilReport = updateMoveStateInvervalTime;
        const bool isFloating = BattleData->IsFloatingCharacter();
        // A rush also counts as driving: otherwise the other clients would put the yondel back to its last reported
        // position.
        const bool isDriving = worldSpeed != Vec3(0) || PotentialRushPower != 0;
        // Stays set during a flight, so that the stop still goes out after the landing.
        hasToStop |= isDriving;
        if (!isFloating && ground != Ground::Touching)
            Report(UpdateType::flowing);
        else if (!IsDead() && isDriving)
            Report(UpdateType::move, worldSpeed);
        else if (!IsDead() && std::exchange(hasToStop, false))
            // sent once the yondel is at rest; without it, other clients would let the yondel glide on
            Report(UpdateType::movestop);
        else if (isFloating && floatStep != 0)
            Report(UpdateType::flowing);
    }
    untilReport -= seconds;
}

} // namespace yondel
