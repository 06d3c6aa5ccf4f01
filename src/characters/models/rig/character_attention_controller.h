#pragma once
#include "core/yondel_behaviour.h"

#include <optional>

namespace yondel {

class HeadLookController;
class MotionController;
class YondelObjectData;

/// Turns a character's head to what interests it most: what is near, in front of it, hostile or busy. It chooses once
/// a second.
class CharacterAttentionController : public YondelBehaviour {
public:
    /// Of the model; none when that can't turn its head.
    Ref<HeadLookController> HeadLookCtrl;

    /// One for each object id.
    void AddObject(YondelObjectData& objectData) { AddTarget(objectData, {}); }
    void RemoveObject(const YondelObjectData& objectData);
    /// Also while a motion moves the head.
    void SetOverrideAnimation(bool overrideAnimation);
    /// The model of this controller; without one nothing changes.
    virtual void SetSetting(MotionController* motionCtrl);
    void OnModelSwitch(MotionController* motionCtrl) { SetSetting(motionCtrl); }
    void OnResetModel(MotionController* motionCtrl) { SetSetting(motionCtrl); }

protected:
    /// An object or a place. One with a priority counts as much as that, wherever it is.
    struct AttentionTarget {
        Ref<YondelObjectData> objectData;
        std::uint32_t objectId = 0;
        std::optional<Vec3> position;
        std::optional<std::uint32_t> priority;
    };
    /// What a target counts by its distance; behind the character a tenth of that.
    struct Reach {
        float DistLimit, DistMaxPoint, DistMinPoint, BackObjectPointRate = 0.1f, ExclusionPointLine = 100;
    };

    /// A new model wants to know what is around.
    virtual void ListUpdate() {}
    bool AddTarget(YondelObjectData& objectData, std::optional<std::uint32_t> priority);
    void ChooseAgain() { workEffectValueUpdateTime = 0; }

    std::vector<AttentionTarget> objectTargetDic, positionTargetList;
    // How far the head turns in each state.
    float idleEffectValue = 0.8f, reactionEffectValue = 0.5f, moveEffectValue = 0.5f, rotationEffectValue = 0.6f;
    Reach objectAttention{10, 300, 100}, positionAttention{20, 500, 50};
    float objectAttentionMobPointRate = 2, objectAttentionPlayerPointRate = 0.8f;
    float objectAttentionReactionPointRate = 1.5f, objectAttentionMovePointRate = 1.5f;
    float objectAttentionRotationPointRate = 1.3f, objectAttentionSpAttackPointRate = 2;
    float objectAttentionAdventPointRate = 2;
    float objectAttentionLookHeightRate = 0.9f;

private:
    void OnUpdate() override;
    void UpdateTarget();
    float GetPoint(const AttentionTarget& target, YondelObjectData* self) const;
    float PointByPlace(Vec3 place, const YondelObjectData* self, const Reach& reach, float nearest) const;
    float RateOf(YondelObjectData& other) const;
    float EffectValueOf(const YondelObjectData* self) const;
    std::optional<Vec3> GetPosition(const AttentionTarget& target) const;

    std::optional<AttentionTarget> lookTarget;
    float workEffectValueUpdateTime = 0, targetEffectValue = 0;
    bool requestListUpdate = false;
};

/// Looks at all that is in the field.
class FieldCharacterAttentionController final : public CharacterAttentionController {
private:
    void OnCreate() override;
    void ListUpdate() override;
};

/// Looks at what it is told to: of several targets the one of the highest priority, and never at priority 0.
class EventCharacterAttentionController final : public CharacterAttentionController {
public:
    void AddEventObject(YondelObjectData& objectData, std::uint32_t priority);
    void RemoveEventObject(std::uint32_t objectId);
    void AddEventPosition(Vec3 position, std::uint32_t priority);
    void RemoveEventPosition(std::uint32_t priority);
};

} // namespace yondel
