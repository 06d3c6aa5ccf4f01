#include "battle/formations/player_prefs_formation_controller.h"

#include "engine/log.h"

namespace yondel {

std::optional<BattleFormation> PlayerPrefsFormationController::GetValidFormation(std::uint32_t) { NOT_BUILT_YET({}); }
void PlayerPrefsFormationController::Save(std::uint32_t, const std::string&, const BattleFormationTeam&)
{
    NOT_BUILT_YET();
}

} // namespace yondel
