/*
 * Each function defined here consists of NOT_BUILT_YET alone, and the parameters have no names, so
 * no argument is read.
 */
#include "colosseum/menus/ui_colosseum_team_formation.h"

#include "engine/log.h"

namespace yondel {

void UIColosseumTeamFormation::SetUp(const Ref<UIColosseumTeamFormationCharacterList>&, std::uint64_t,
    UIColosseumMenu::MenuType, Mode, const std::vector<Shared<CharacterInventoryInfo>>&)
{
    NOT_BUILT_YET();
}
void UIColosseumTeamFormation::SetupColosseumNpcId(std::uint32_t) { NOT_BUILT_YET(); }
void UIColosseumTeamFormation::SetTeamdata(const std::vector<Shared<CharacterInventoryInfo>>&) { NOT_BUILT_YET(); }
void UIColosseumTeamFormation::EndEdit() { NOT_BUILT_YET(); }
// As this function returns a number, the macro is given {}. For an unsigned integer that is 0, the
// value the header reserves for no selection.
std::uint32_t UIColosseumTeamFormation::SelectedCharacterSerial() const { NOT_BUILT_YET({}); }
void UIColosseumTeamFormationCharacterList::SetUp(UIColosseumTeamFormation&, std::uint64_t, UIColosseumMenu::MenuType,
    const std::vector<Shared<CharacterInventoryInfo>>&)
{
    NOT_BUILT_YET();
}
void UIColosseumTeamFormationCharacterList::UpdateCellsShowStatus() { NOT_BUILT_YET(); }
void UIColosseumMenu::InitOpen(MenuType) { NOT_BUILT_YET(); }

} // namespace yondel
