#pragma once
#include "colosseum/battle/colosseum_effect_controller.h"
#include "colosseum/battle/colosseum_entry.h"
#include "colosseum/colosseum_id_and_flag.h"
#include "colosseum/colosseum_inventory_controller.h"
#include "colosseum/hud/head_ups.h"

namespace yondel {

/// A battle of the colosseum, live or replayed. Destroying it also removes its windows and objects.
class ColosseumBattle {
public:
    explicit ColosseumBattle(ColosseumIDAndFlag& state);
    ColosseumBattle(const ColosseumBattle&) = delete;
    ~ColosseumBattle();
    /// The current battle; null if there is none.
    static ColosseumBattle* Current();
    /// The current battle, for callers that only run during one; throws if there is none.
    static ColosseumBattle& Get();
    /// True also after the replay's last record, until the player leaves it.
    static bool IsReplay();
    /// The name as the screen shows it. Text commands are expanded in battles against the computer only, never in names
    /// that other players have chosen.
    static std::string ShownName(const std::string& name);

    ColosseumIDAndFlag& IDAndFlag;
    const Ref<SceneObject> RootColosseumObject;
    ColosseumEffectController RootColosseumEffectController;
    ColosseumHeadUps HeadUps;
    ColosseumInventoryController RootInventoryController{*this};
    ColosseumEntry Entry{*this};

    // These events report messages of the battle server.
    Event<std::uint32_t> OnBeforeBattleCountDownTimer;
    /// A new turn begins; OnUpdateColosseumGameTimer follows with the seconds left of the battle.
    Event<> OnUpdateColosseumSpawnTimer;
    Event<std::uint32_t> OnUpdateColosseumGameTimer;
    Event<> OnElixirUpdate, OnBreakTower, OnBattleResult;
    Event<std::uint32_t /*account*/, const std::string&> OnUpdateChatStamp;
    /// The server's reply to a card that the player played: unless `result` is an error, `next` is the card drawn for
    /// it.
    Event<std::uint32_t /*result*/, std::uint32_t /*place*/, colosseum_deck_struct /*next*/> OnCreateCharacterSuccess;
    Event<std::uint32_t /*place*/, colosseum_deck_struct /*next*/> OnEnemySetCharacter;
    Event<std::uint32_t /*team*/, colosseum_deck_struct> OnAddDeckCharacter;
};

/// Rejects absurd positions: a replay file may contain any number.
template <class Point> bool IsOnEarth(const Point& point)
{
    constexpr float farthest = 10'000;
    return std::abs(point.x) < farthest && std::abs(point.y) < farthest && std::abs(point.z) < farthest;
}

} // namespace yondel
