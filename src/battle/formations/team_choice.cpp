/*
 * Defines, outside the header, the static calls that open team selection and team building.
 */
#include "battle/formations/team_choice.h"

#include "engine/log.h"

namespace yondel {

void UIBattleNormalSelectTeamWindow::Show() { NOT_BUILT_YET(); }
void RegulationTeamFormation::ShowAsHost(std::uint64_t, std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel
