#pragma once
#include "core/yondel_behaviour.h"
#include "yondel/battle/ai/ai_actions.h"

#include <vector>

namespace engine {
class NavAgent;
}

namespace yondel {

class YondelBattleAIFireControl;
class YondelBattleBulletBase;
class YondelBattleConditionInfo;
class YondelBattleFieldCharacterBase;
struct YondelBattleFieldAIOrderInfo;

/// Drives and fires for a monster or an AI's yondel, as a player would, while its fighter is local to this client.
class YondelBattleAIBase : public YondelBehaviour {
public:
    YondelBattleAIBase();
    ~YondelBattleAIBase() override;

    void AttachCharacter(YondelBattleFieldCharacterBase& character, NavAgent& agent);
    /// Anew, with the weapons that its fighter has now.
    void RequestInitializeFireControl();
    YondelBattleAIFireControl& FireControl() const { return *fireControl; }
    /// The round is over.
    void StopAI();

    // Whom it is after. Every client keeps this for every AI.
    void AnalyseTargetHate();
    void ClearHateMap() { hateMap.clear(); }

    // Orders.
    void ExcuteOrder(const YondelBattleFieldAIOrderInfo& order);
    /// Once more what it was ordered last.
    void ResumeOrder();
    bool CanFireToTarget() const { return canFireToTarget; }
    /// 0 to 1; the blind hit nobody.
    float EffectiveAccuracy() const;

    // For its actions.
    void RequestIdle() { ActingAction = AIActions::Idle(); }
    bool IsAIMoving() const { return isMoving; }
    void SetDestination(Vec3 place);
    void MoveStop();
    void SetLookAtTransform(Transform& target, bool canFire);
    void FreeLookAt();

private:
    struct HateInfo {
        std::uint32_t ObjectId = 0;
        int HateValue = 0; // up to max_target_hate
    };
    static constexpr int max_target_hate = 1000;

    void OnUpdate() override;
    bool IsLocal() const;
    void CheckArrival();
    void Steer();
    void Look();

    HateInfo& FindHateInfo(std::uint32_t objectId);
    void UpdateTargetHate(std::uint32_t objectId, int change);
    void SortHateMap();
    void ChooseTarget();
    void RequestChasePlayer(Transform& target, float distance);
    void RequestFindConquestAreaAndMove();
    void OnAnyBodyFired(YondelBattleBulletBase& bullet);
    void OnConditionRateUpdated(const YondelBattleConditionInfo& info);

    Ref<YondelBattleFieldCharacterBase> character;
    Ref<NavAgent> agent; // plans the way; none for one that floats
    std::unique_ptr<YondelBattleAIFireControl> fireControl;
    std::shared_ptr<const YondelBattleFieldAIOrderInfo> ExcutingOrder;
    AIActions::Action ActingAction;

    bool isMoving = false;
    Vec3 currentMovePosition{0};
    bool isLookAtPosition = false;
    Ref<Transform> currentLookAtTransform; // before the position
    Vec3 currentLookAtPosition{0};

    bool canFireToTarget = false, canChasePlayer = false; // as ordered
    float accuracyModifier = 1;
    std::vector<HateInfo> hateMap;
};

} // namespace yondel
