/*
 * Moves and fights for a unit of the offline battle. Once BornInitialize has rolled its values and
 * isCardOpen is set, each update either searches or attacks. Searching leads over the bridge, then
 * towards a chosen position, until a ray meets an enemy; from then on the unit strikes at
 * intervals.
 */
#include "colosseum/offline/colosseum_offline_ai.h"

#include "core/names.h"
#include "core/ui_utility.h"

#include "engine/physics/physics.h"
#include "engine/scene.h"

namespace yondel {

void ColosseumOfflineAI::BornInitialize()
{
    constexpr Vec3 bridgePosRight{7, 1, 0}, bridgePosLeft{-7, 1, 0};
    using UIUtility::Random;
    myData = {Random(20, 29), Random(1, 14), Random(1, 9), Random(1, 4), Random(1, 2), Random(0, 1) == 0};
    bridge.reset();
    // The side is taken from the current position, so the unit must be placed before this call. A
    // user's unit at x = 3 heads for x = 7; one at 0 or below, and every unit that isn't the
    // user's, heads for -7.
    if (!myData.flies) bridge = isUser && transform.Position().x > 0 ? bridgePosRight : bridgePosLeft;
}

void ColosseumOfflineAI::ReceiveDamage(int damage)
{
    // Block can't heal: 5 damage against a block of 8 takes 0.
    const int taken = std::max(damage - myData.block, 0);
    // Listeners are told before the unit may be deleted, so they can still read its position.
    OnDamage(*this, taken);
    if ((myData.hp -= taken) <= 0) DeleteThisObject();
}

void ColosseumOfflineAI::OnUpdate()
{
    if (isCardOpen && dynamicallyState == DynamicallyState::Search) return Search();
    if (isCardOpen && dynamicallyState == DynamicallyState::Attack) Attack();
}

void ColosseumOfflineAI::Attack()
{
    // The timer starts at 0, so the first blow falls at once. After that attackSpeed is the pause
    // in seconds, and a higher value means slower blows.
    if ((attackTimer -= object.GetScene().time.delta) > 0) return;
    if (enemy) enemy->ReceiveDamage(myData.damage);
    attackTimer = static_cast<float>(myData.attackSpeed);
}

void ColosseumOfflineAI::Search()
{
    if (bridge) {
        const bool isOver = glm::distance(transform.Position(), *bridge) < 0.5f;
        StepToward(*bridge);
        if (isOver) bridge.reset();
    } else if (const auto hit = PhysicsOf(object.GetScene())
                   .Ray(transform.Position(), transform.Forward(), 1, LayerUtility::Enemy.Mask)) {
        enemy = hit->collider->object.Get<ColosseumOfflineAI>();
        dynamicallyState = DynamicallyState::Attack;
    } else {
        // The zero vector stands for no target yet; once another position is stored, it is kept.
        if (nearEnemyPos == Vec3(0)) ChooseEnemyPosition();
        StepToward(nearEnemyPos);
    }
}

void ColosseumOfflineAI::StepToward(Vec3 goal)
{
    // Each call turns 30% of the remaining way and then moves forward, not straight at the goal,
    // so the path curves. A moveSpeed of 2 moves 0.04 per call.
    transform.SetRotation(glm::slerp(transform.Rotation(), LookAlong(goal - transform.Position()), 0.3f));
    transform.SetPosition(transform.Position() + transform.Forward() * (static_cast<float>(myData.moveSpeed) / 50));
}

/// Targets the farthest enemy. If that is the first one in the list, the previous target stays.
void ColosseumOfflineAI::ChooseEnemyPosition()
{
    if (!transform.Parent()) return;
    std::optional<float> farthest;
    for (const ColosseumOfflineAI* other : transform.Parent()->object.Below<ColosseumOfflineAI>()) {
        const float distance = glm::distance(transform.Position(), other->transform.Position());
        if (other->isUser || (farthest && distance <= *farthest)) continue;
        if (farthest) nearEnemyPos = other->transform.Position();
        farthest = distance;
    }
}

} // namespace yondel
