/*
 * Stores one formation per battle code under a single player-prefs key. A 64-bit code is cut to
 * its low 32 bits, the width in which codes are saved.
 */
#include "battle/formations/battle_memories_manager.h"

#include "battle/formations/battle_formation_model.h"
#include "battle/formations/player_prefs_formation_controller.h"

#include "engine/text.h"

namespace yondel {
namespace {

constexpr const char* BATTLE_MEMORIES_PLAYER_PREFS_KEY = "battlememories.formation";

} // namespace

BattleFormation BattleMemoriesManager::GetFormationData(std::uint64_t memoriesCode)
{
    const auto stored = PlayerPrefsFormationController(BATTLE_MEMORIES_PLAYER_PREFS_KEY)
                            .GetValidFormation(static_cast<std::uint32_t>(memoriesCode));
    // Without a stored formation that passes as valid, the caller gets a copy of the main one.
    return stored ? *stored : BattleFormationModel::Get().BattleFormationInfo();
}

void BattleMemoriesManager::SaveFormationData(std::uint32_t memoriesCode, const BattleFormationTeam& formationTeam)
{
    PlayerPrefsFormationController(BATTLE_MEMORIES_PLAYER_PREFS_KEY)
        .Save({memoriesCode, Format("memories_{0}", memoriesCode), formationTeam});
}

} // namespace yondel
