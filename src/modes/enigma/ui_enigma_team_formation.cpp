#include "modes/enigma/ui_enigma_team_formation.h"

#include "engine/log.h"

namespace yondel {

void UIEnigmaTeamFormation::Setup(const Shared<BattleFormation>&) { NOT_BUILT_YET(); }
void UIEnigmaTeamFormation::SavaFormation() { NOT_BUILT_YET(); }

} // namespace yondel
