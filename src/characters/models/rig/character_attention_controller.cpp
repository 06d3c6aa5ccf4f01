/*
 * Scores the things around a character and eases its head towards the best one. SetSetting binds
 * the head control of a new model and asks for the target list; OnUpdate then fills the list,
 * chooses a target when the timer runs out, and follows it every frame. The field controller
 * collects targets from the FieldManager and leaves them to be scored by distance, while the event
 * controller gets targets with fixed priorities from its callers.
 */
#include "characters/models/rig/character_attention_controller.h"

#include "characters/models/actions/motion_controller.h"
#include "characters/models/rig/head_look_controller.h"
#include "field/objects/field_manager.h"
#include "field/objects/field_object_data.h"
#include "field/objects/states/object_state_controller.h"

#include "engine/scene.h"

namespace yondel {

bool CharacterAttentionController::AddTarget(YondelObjectData& objectData, std::optional<std::uint32_t> priority)
{
    // Entries of destroyed objects go first; otherwise one with the same id would keep a new
    // object out. If the id is still present, the old entry stays with its old priority.
    std::erase_if(objectTargetDic, [](const AttentionTarget& target) { return !target.objectData; });
    if (std::ranges::count(objectTargetDic, objectData.ObjectID, &AttentionTarget::objectId) > 0) return false;
    objectTargetDic.push_back({.objectData = &objectData, .objectId = objectData.ObjectID, .priority = priority});
    return true;
}

void CharacterAttentionController::RemoveObject(const YondelObjectData& objectData)
{
    // If this was the current target, lookTarget still holds a copy, so the head follows it until
    // the next choice.
    std::erase_if(
        objectTargetDic, [&](const AttentionTarget& target) { return target.objectId == objectData.ObjectID; });
}

void CharacterAttentionController::SetOverrideAnimation(bool overrideAnimation)
{
    if (HeadLookCtrl) HeadLookCtrl->overrideAnimation = overrideAnimation;
}

void CharacterAttentionController::SetSetting(MotionController* motionCtrl)
{
    if (!motionCtrl) return;
    HeadLookCtrl = motionCtrl->object.Get<HeadLookController>();
    if (!HeadLookCtrl) return;
    HeadLookCtrl->SetEnabled(true);
    // The new model starts with its head as the motion has it and turns gradually once a target is
    // chosen.
    HeadLookCtrl->effect = targetEffectValue = 0;
    requestListUpdate = true;
}

void CharacterAttentionController::OnUpdate()
{
    constexpr float cEffectValueUpdateTime = 1, easing = 3;
    HeadLookController* head = HeadLookCtrl.Get();
    if (!head) return;
    const float delta = object.GetScene().time.delta;
    // Comes before the choice, so that a choice due in this frame already sees the new targets.
    if (std::exchange(requestListUpdate, false)) ListUpdate();
    // The timer starts at 0, so the first update chooses at once. ChooseAgain sets it back to 0
    // for the same effect.
    if ((workEffectValueUpdateTime -= delta) <= 0) {
        workEffectValueUpdateTime = cEffectValueUpdateTime;
        UpdateTarget();
    }
    // Follows a moving target between choices. If its object is gone, the head keeps the last
    // position.
    if (lookTarget) head->targetPosition = GetPosition(*lookTarget).value_or(head->targetPosition);
    const bool isThere = std::abs(targetEffectValue - head->effect) <= 0.01f;
    // Covers a part of the remaining way: from 0 towards 0.8 with a delta of 0.02, the step is 0.8
    // * 0.06 = 0.048. Within 0.01 the value snaps to its goal, which easing alone would only
    // approach.
    head->effect = isThere ? targetEffectValue : Lerp(head->effect, targetEffectValue, delta * easing);
}

void CharacterAttentionController::UpdateTarget()
{
    auto* self = object.Get<YondelObjectData>();
    const AttentionTarget* choice = nullptr;
    float best = 0;
    for (const auto* targets : {&objectTargetDic, &positionTargetList}) {
        for (const AttentionTarget& target : *targets) {
            const float point = GetPoint(target, self);
            // A target with 0 points is never chosen, and of equal ones the first wins, objects
            // before positions.
            if (point <= best) continue;
            best = point;
            choice = &target;
        }
    }
    // Keeps a copy, since a pointer into the lists would dangle when they change before the next
    // choice.
    lookTarget = choice ? std::optional(*choice) : std::nullopt;
    targetEffectValue = choice ? EffectValueOf(self) : 0;
}

float CharacterAttentionController::EffectValueOf(const YondelObjectData* self) const
{
    if (!self || !self->StateCtrl) return 1;
    switch (self->StateCtrl->GetActiveState()) {
    case OBJECT_STATE::IDLE:
        return idleEffectValue;
    case OBJECT_STATE::MOVE_REMOTE:
        return moveEffectValue;
    case OBJECT_STATE::REACTION:
        return reactionEffectValue;
    case OBJECT_STATE::ROTATION_REMOTE:
        return rotationEffectValue;
    default:
        return 0;
    }
}

float CharacterAttentionController::GetPoint(const AttentionTarget& target, YondelObjectData* self) const
{
    YondelObjectData* other = target.objectData.Get();
    if (!target.position && !other) return 0;
    // Comes before the checks below, so a target with a priority counts at any distance, even
    // while its object isn't enabled.
    if (target.priority) return static_cast<float>(*target.priority);
    if (other && (other == self || !other->IsEnable)) return 0;
    const Reach& reach = other ? objectAttention : positionAttention;
    const float point =
        other ? PointByPlace(other->CollisionRootTransform().Position(), self, reach, 0.1f) * RateOf(*other)
              : PointByPlace(*target.position, self, reach, 0);
    // With the default values, an object at distance 5 in front gets 200 points, doubled to 400
    // for an enemy. Behind the character the enemy gets 40, which is below 100 and so counts as 0.
    return point < reach.ExclusionPointLine ? 0 : point;
}

float CharacterAttentionController::PointByPlace(
    Vec3 place, const YondelObjectData* self, const Reach& reach, float nearest) const
{
    const Vec3 way = place - (self ? self->CollisionRootTransform() : transform).Position();
    const float distance = glm::length(way);
    if (distance < nearest || distance > reach.DistLimit) return 0;
    const float point = Lerp(reach.DistMaxPoint, reach.DistMinPoint, distance / reach.DistLimit);
    // A negative product means that the place is more than 90 degrees away from the forward
    // direction.
    return glm::dot(way, transform.Forward()) < 0 ? point * reach.BackObjectPointRate : point;
}

float CharacterAttentionController::RateOf(YondelObjectData& other) const
{
    // The rates for kind and state multiply: an enemy in a special attack gets 2 * 2 = 4 times the
    // points.
    const float kind = other.IsEnemy()    ? objectAttentionMobPointRate
                       : other.IsPlayer() ? objectAttentionPlayerPointRate
                                          : 1;
    switch (other.StateCtrl ? other.StateCtrl->GetActiveState() : OBJECT_STATE::NONE) {
    case OBJECT_STATE::MOVE_REMOTE:
        return kind * objectAttentionMovePointRate;
    case OBJECT_STATE::SP_ATK_REMOTE:
        return kind * objectAttentionSpAttackPointRate;
    case OBJECT_STATE::ADVENT:
        return kind * objectAttentionAdventPointRate;
    case OBJECT_STATE::REACTION:
        return kind * objectAttentionReactionPointRate;
    case OBJECT_STATE::ROTATION_REMOTE:
        return kind * objectAttentionRotationPointRate;
    default:
        return kind;
    }
}

/// None for an object that is gone.
std::optional<Vec3> CharacterAttentionController::GetPosition(const AttentionTarget& target) const
{
    const YondelObjectData* other = target.objectData.Get();
    if (!other) return target.position;
    // Aims near the top of the object: at a height of 2, the point is 1.8 above its root.
    return other->CollisionRootTransform().Position() + upAxis * (other->Height * objectAttentionLookHeightRate);
}

void FieldCharacterAttentionController::OnCreate()
{
    const auto& field = FieldManager::GetInstance();
    if (!field) return;
    field->OnAddObject.Add<&CharacterAttentionController::AddObject>(*this);
    field->OnDeleteObject.Add<&CharacterAttentionController::RemoveObject>(*this);
}

void FieldCharacterAttentionController::ListUpdate()
{
    // Picks up characters that were there before OnCreate subscribed. Those already known are
    // refused by their id.
    if (const auto& field = FieldManager::GetInstance())
        for (const auto& [id, character] : field->CharacterList)
            if (character) AddObject(*character);
}

void EventCharacterAttentionController::AddEventObject(YondelObjectData& objectData, std::uint32_t priority)
{
    if (AddTarget(objectData, priority)) ChooseAgain();
}

void EventCharacterAttentionController::RemoveEventObject(std::uint32_t objectId)
{
    // Works by id, so the caller needs no object that still exists.
    std::erase_if(objectTargetDic, [&](const AttentionTarget& target) { return target.objectId == objectId; });
    ChooseAgain();
}

void EventCharacterAttentionController::AddEventPosition(Vec3 position, std::uint32_t priority)
{
    positionTargetList.push_back({.position = position, .priority = priority});
    ChooseAgain();
}

void EventCharacterAttentionController::RemoveEventPosition(std::uint32_t priority)
{
    // Positions have no id; all that share this priority are removed together.
    std::erase_if(positionTargetList, [&](const AttentionTarget& target) { return target.priority == priority; });
    ChooseAgain();
}

} // namespace yondel
