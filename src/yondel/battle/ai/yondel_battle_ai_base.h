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

/// Controls a monster or an AI yondel through the same inputs as a player. It runs only on the client that the server
/// has chosen for this AI.
class YondelBattleAIBase : public YondelBehaviour {
public:
    YondelBattleAIBase();
    ~YondelBattleAIBase() override;

    void AttachCharacter(YondelBattleFieldCharacterBase& character, NavAgent& agent);
    /// Rebuilds the fire control with the fighter's present weapons.
    void RequestInitializeFireControl();
    YondelBattleAIFireControl& FireControl() const { return *fireControl; }
    /// Called at the end of the round.
    void StopAI();

    // The AI's targets. Every client keeps them for every AI, since it may have to take over.
    void AnalyseTargetHate();
    void ClearHateMap() { hateMap.clear(); }

    // The server's orders to the AI.
    void ExcuteOrder(const YondelBattleFieldAIOrderInfo& order);
    /// Repeats the last order.
    void ResumeOrder();
    bool CanFireToTarget() const { return canFireToTarget; }
    /// From 0 to 1. Blindness lowers it.
    float EffectiveAccuracy() const;

    // Called by the AI's actions and its fire control.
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
    Ref<NavAgent> agent; // plans the way; none for floating fighters
    std::unique_ptr<YondelBattleAIFireControl> fireControl;
    std::shared_ptr<const YondelBattleFieldAIOrderInfo> ExcutingOrder;
    AIActions::Action ActingAction;

    bool isMoving = false;
    Vec3 currentMovePosition{0};
    bool isLookAtPosition = false;
    Ref<Transform> currentLookAtTransform; // takes precedence over currentLookAtPosition
    Vec3 currentLookAtPosition{0};

    bool canFireToTarget = false, canChasePlayer = false; // set by the server's orders
    float accuracyModifier = 1;
    std::vector<HateInfo> hateMap;
};

} // namespace yondel
