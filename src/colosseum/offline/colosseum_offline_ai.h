#pragma once
#include "core/yondel_behaviour.h"

#include "engine/event.h"

namespace yondel {

/// Stands in for a character in a battle without a server: crosses a bridge, walks to an enemy and attacks.
class ColosseumOfflineAI final : public YondelBehaviour {
public:
    enum class DynamicallyState { Wait, Search, Attack };
    /// Random values, chosen for each stand-in.
    struct ColosseumOfflineAIData {
        int hp = 0, damage = 0, block = 0, moveSpeed = 0, attackSpeed = 0;
        bool flies = false;
    };

    void BornInitialize();
    void ReceiveDamage(int damage);

    ColosseumOfflineAIData myData;
    DynamicallyState dynamicallyState = DynamicallyState::Search;
    bool isUser = true;
    bool isCardOpen = false; // while this is false, the stand-in does nothing
    int cardCost = 0;
    Event<ColosseumOfflineAI&, int> OnDamage;

private:
    void OnUpdate() override;
    void Search();
    void Attack();
    void StepToward(Vec3 goal);
    void ChooseEnemyPosition();

    Ref<ColosseumOfflineAI> enemy;
    std::optional<Vec3> bridge; // empty once the bridge is reached, and for a stand-in that flies
    Vec3 nearEnemyPos{0};
    float attackTimer = 0;
};

} // namespace yondel
