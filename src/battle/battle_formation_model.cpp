/*
 * Hands NOT_BUILT_YET a neutral value for each query: no leader, empty lists or a default
 * formation.
 */
#include "battle/battle_formation_model.h"

#include "engine/log.h"

namespace yondel {

void BattleFormationModel::Initialize() { NOT_BUILT_YET(); }
std::optional<std::uint32_t> BattleFormationModel::LeaderSerial() const { NOT_BUILT_YET(std::nullopt); }

BattleFormation BattleFormationModel::BattleFormationInfo() const { NOT_BUILT_YET({}); }
std::vector<Shared<CharacterInventoryInfo>> BattleFormationModel::ActiveTeamCharacters() const { NOT_BUILT_YET({}); }
// CheckFormation in the battle manager skips its comparison when this list is empty.
std::vector<std::uint64_t> BattleFormationModel::ActiveCharacterCodes() const { NOT_BUILT_YET({}); }
std::vector<std::uint64_t> BattleFormationModel::OwnBattleFormationList() const { NOT_BUILT_YET({}); }

} // namespace yondel
