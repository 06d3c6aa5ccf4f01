/*
 * Decides on each update where an AI drives: nowhere, once to a place, after a target or around a
 * point. The actions steer the AI that is passed to them by setting destinations and asking
 * whether it still moves, and keep only their own timers and findings between updates. The
 * factories at the end hand them out as shared pointers.
 */
#include "yondel/battle/ai/ai_actions.h"

#include "core/names.h"
#include "core/ui_utility.h"
#include "yondel/battle/ai/ai_fire_control.h"
#include "yondel/battle/ai/yondel_battle_ai_base.h"
#include "yondel/battle/sights/yondel_battle_sights.h"

#include "engine/physics/physics.h"

namespace yondel {
namespace {

class YondelBattleAIActionIdle final : public YondelBattleAIActionBase {
    void OnUpdate(YondelBattleAIBase&, float) override {}
};

class YondelBattleAIActionMovingOnce final : public YondelBattleAIActionBase {
    void OnUpdate(YondelBattleAIBase& ai, float) override
    {
        if (ai.IsAIMoving()) return;
        ai.MoveStop();
        ai.RequestIdle();
    }
};

class YondelBattleAIActionChasePlayer final : public YondelBattleAIActionBase {
public:
    YondelBattleAIActionChasePlayer(Transform& target, float distance) : target(&target), distance(distance) {}
    const Transform* Target() const override { return target.Get(); }

private:
    void OnUpdate(YondelBattleAIBase& ai, float seconds) override
    {
        if (!target) return ai.FireControl().ReleaseFireTarget();
        constexpr float chasing_update_interval = 0.5f;
        if (targetUpdateInterval > 0) {
            targetUpdateInterval -= seconds;
            return;
        }
        // Adding instead of assigning carries the overshoot over: a rest of -0.03 s leaves 0.47 s
        // until the next check.
        targetUpdateInterval += chasing_update_interval;
        const Vec3 place = ai.transform.Position(), away = place - target->Position();
        const bool isFar = glm::length(away) > distance;
        // A wall may hide the target from the place that the AI has reached: then it drives on, around the wall, until
        // it sees the target.
        const bool wasHidden = isHidden;
        // Looks for a wall only if there was one before, or if the AI is near enough or has
        // stopped. While it drives from afar, no ray is cast.
        isHidden = (isHidden || !isFar || !ai.IsAIMoving()) && IsWallBetween(place, target->Position());
        // Behind a wall the AI drives at the target itself. From afar it heads for the point at
        // the given distance on its own side: with the target at x = 0, the AI at 10 and a
        // distance of 4, that is x = 4. Once it sees the target from nearby, it stops where it is.
        if (isHidden)
            ai.SetDestination(target->Position());
        else if (isFar)
            ai.SetDestination(target->Position() + Normalized(away) * distance);
        else if (wasHidden)
            ai.SetDestination(place);
    }
    static bool IsWallBetween(Vec3 from, Vec3 to)
    {
        constexpr Vec3 eyes = YondelBattleSights::visable_check_world_offset;
        return PhysicsOf(Scene::Current()).Line(from + eyes, to + eyes, LayerUtility::MapCollision).has_value();
    }

    const Ref<Transform> target;
    const float distance;
    float targetUpdateInterval = 0;
    bool isHidden = false;
};

class YondelBattleAIActionAreaPatrol final : public YondelBattleAIActionBase {
public:
    YondelBattleAIActionAreaPatrol(Vec3 point, float distance) : patrolPoint(point), patrolDistance(distance) {}

private:
    void OnUpdate(YondelBattleAIBase& ai, float seconds) override
    {
        constexpr float arrive_stop_time_max = 1.5f;
        // One timer serves both states: during a drive it holds the 8 s after which the drive is
        // given up, and afterwards a rest of up to 1.5 s. It starts at 0, so the first update
        // already chooses a goal.
        pointStayTimeLeft -= seconds;
        if (isMoving && (!ai.IsAIMoving() || pointStayTimeLeft <= 0)) {
            isMoving = false;
            pointStayTimeLeft = UIUtility::Random(0.0f, arrive_stop_time_max);
        } else if (!isMoving && pointStayTimeLeft <= 0) {
            UpdateGuardRandomPosition(ai);
        }
    }
    void UpdateGuardRandomPosition(YondelBattleAIBase& ai)
    {
        constexpr float abort_move_time = 8, character_radius = 5, random_search_height = 6.5f, aboveAll = 999;
        const Physics& physics = PhysicsOf(Scene::Current());
        // A direction left by the last drive is used once. The drive after that is random again,
        // even if this one meets a wall too.
        const bool isReverse = reverseDir != Vec3(0);
        const Vec3 rayDir = isReverse
                                ? reverseDir
                                : Normalized(Vec3(UIUtility::Random(-1.0f, 1.0f), 0, UIUtility::Random(-1.0f, 1.0f)));
        // The sphere of radius 5 starts 6.5 above the patrol point, so its lowest point is 1.5
        // above it and level ground doesn't count as a wall.
        const Vec3 origin = patrolPoint + upAxis * random_search_height;
        const auto wall = physics.Sphere(origin, character_radius, rayDir, patrolDistance, LayerUtility::MapCollision);
        // A wall ends this drive early. The next one goes in the opposite direction.
        reverseDir = wall && !isReverse ? -rayDir : Vec3(0);
        const Vec3 goal = wall ? wall->point : origin + rayDir * patrolDistance;
        const auto ground = physics.Ground(goal, LayerUtility::MapCollision, aboveAll);
        ai.SetDestination(ground ? ground->point : goal);
        isMoving = true;
        pointStayTimeLeft = abort_move_time;
    }

    const Vec3 patrolPoint;
    const float patrolDistance;
    bool isMoving = false;
    float pointStayTimeLeft = 0;
    Vec3 reverseDir{0};
};

} // namespace

namespace AIActions {
Action Idle() { return std::make_shared<YondelBattleAIActionIdle>(); }
Action MoveOnce(YondelBattleAIBase& ai, Vec3 place)
{
    // The destination has to be set before the first update, which would send an AI that isn't
    // moving straight back to idle.
    ai.SetDestination(place);
    return std::make_shared<YondelBattleAIActionMovingOnce>();
}
Action Chase(Transform& target, float distance)
{
    return std::make_shared<YondelBattleAIActionChasePlayer>(target, distance);
}
Action AreaPatrol(Vec3 point, float distance)
{
    return std::make_shared<YondelBattleAIActionAreaPatrol>(point, distance);
}
} // namespace AIActions

} // namespace yondel
