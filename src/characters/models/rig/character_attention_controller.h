#pragma once
#include "core/yondel_behaviour.h"

#include <optional>

namespace yondel {

class HeadLookController;
class MotionController;
class YondelObjectData;

/// Turns a character's head to the most interesting target: near, hostile and active ones in front of it count more. It
/// chooses once per second.
class CharacterAttentionController : public YondelBehaviour {
public:
    /// The model's head control; none if the model can't turn its head.
    Ref<HeadLookController> HeadLookCtrl;

    /// Keeps only one target per object id.
    void AddObject(YondelObjectData& objectData) { AddTarget(objectData, {}); }
    void RemoveObject(const YondelObjectData& objectData);
    /// Whether the head turns even if a motion moves it.
    void SetOverrideAnimation(bool overrideAnimation);
    /// Sets the model of this controller. Does nothing without a model.
    virtual void SetSetting(MotionController* motionCtrl);
    void OnModelSwitch(MotionController* motionCtrl) { SetSetting(motionCtrl); }
    void OnResetModel(MotionController* motionCtrl) { SetSetting(motionCtrl); }

protected:
    /// An object or a position. A priority replaces the score that depends on the distance.
    struct AttentionTarget {
        Ref<YondelObjectData> objectData;
        std::uint32_t objectId = 0;
        std::optional<Vec3> position;
        std::optional<std::uint32_t> priority;
    };
    /// The score of a target by its distance. Behind the character only a tenth counts.
    struct Reach {
        float DistLimit, DistMaxPoint, DistMinPoint, BackObjectPointRate = 0.1f, ExclusionPointLine = 100;
    };

    /// Called for a new model, to collect the targets around it.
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

/// Looks at the characters in the field.
class FieldCharacterAttentionController final : public CharacterAttentionController {
private:
    void OnCreate() override;
    void ListUpdate() override;
};

/// Looks at given targets: the one with the highest priority, and never at priority 0.
class EventCharacterAttentionController final : public CharacterAttentionController {
public:
    void AddEventObject(YondelObjectData& objectData, std::uint32_t priority);
    void RemoveEventObject(std::uint32_t objectId);
    void AddEventPosition(Vec3 position, std::uint32_t priority);
    void RemoveEventPosition(std::uint32_t priority);
};

} // namespace yondel
