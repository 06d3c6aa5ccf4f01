#pragma once
#include "colosseum/battle/colosseum_effect_controller.h"
#include "colosseum/battle/colosseum_entry.h"
#include "colosseum/colosseum_id_and_flag.h"
#include "colosseum/colosseum_inventory_controller.h"
#include "colosseum/hud/head_ups.h"

namespace yondel {

/// One battle of the colosseum, live or replayed. All that shows it goes with it.
class ColosseumBattle {
public:
    explicit ColosseumBattle(ColosseumIDAndFlag& state);
    ColosseumBattle(const ColosseumBattle&) = delete;
    ~ColosseumBattle();
    /// None between battles.
    static ColosseumBattle* Current();
    /// For what is only there during one; throws otherwise.
    static ColosseumBattle& Get();
    /// Also after its last record.
    static bool IsReplay();
    /// With its commands expanded against a computer's player; names that other players have chosen stay as they are.
    static std::string ShownName(const std::string& name);

    ColosseumIDAndFlag& IDAndFlag;
    const Ref<SceneObject> RootColosseumObject;
    ColosseumEffectController RootColosseumEffectController;
    ColosseumHeadUps HeadUps;
    ColosseumInventoryController RootInventoryController{*this};
    ColosseumEntry Entry{*this};

    // What the server tells.
    Event<std::uint32_t> OnBeforeBattleCountDownTimer;
    /// A turn begins, with so many seconds of the battle left.
    Event<> OnUpdateColosseumSpawnTimer;
    Event<std::uint32_t> OnUpdateColosseumGameTimer;
    Event<> OnElixirUpdate, OnBreakTower, OnBattleResult;
    Event<std::uint32_t /*account*/, const std::string&> OnUpdateChatStamp;
    /// The card in a place of the hand has been played, unless the result refuses that.
    Event<std::uint32_t /*result*/, std::uint32_t /*place*/, colosseum_deck_struct /*next*/> OnCreateCharacterSuccess;
    Event<std::uint32_t /*place*/, colosseum_deck_struct /*next*/> OnEnemySetCharacter;
    Event<std::uint32_t /*team*/, colosseum_deck_struct> OnAddDeckCharacter;
};

/// A replay may hold any number.
template <class Point> bool IsOnEarth(const Point& point)
{
    constexpr float farthest = 10'000;
    return std::abs(point.x) < farthest && std::abs(point.y) < farthest && std::abs(point.z) < farthest;
}

} // namespace yondel
