/*
 * Defines the methods of the team editor and of its character list. The two are set up with each
 * other: the editor is given the list, the list the editor.
 */
#include "battle/formations/ui_team_formation.h"

#include "engine/log.h"

namespace yondel {

void UITeamFormation::SetUp(const Ref<UITeamFormationCharacterList>&, const Editing&) { NOT_BUILT_YET(); }
void UITeamFormation::EndEdit() { NOT_BUILT_YET(); }
std::uint32_t UITeamFormation::SelectedCharacterSerial() const { NOT_BUILT_YET({}); }
std::optional<std::uint32_t> UITeamFormation::RegularTeamFormationBattleId() const { NOT_BUILT_YET({}); }
void UITeamFormationCharacterList::SetUp(UITeamFormation&) { NOT_BUILT_YET(); }
void UITeamFormationCharacterList::UpdateCellsShowStatus() { NOT_BUILT_YET(); }

} // namespace yondel
