/*
 * Defines the entry points of the character views, each of which does nothing but invoke
 * NOT_BUILT_YET(), so their arguments go unused and no callback is stored or called here.
 */
#include "characters/character_views.h"

#include "engine/log.h"

namespace yondel {

void CharacterStats::SetUp(const CharacterInventoryInfo&, std::optional<WindowIndex>) { NOT_BUILT_YET(); }
void UICharacterCellSmall::Setup(const Shared<CharacterInventoryInfo>&, bool, std::function<void()>)
{
    NOT_BUILT_YET();
}
void UICharacterCellSmall::UpdateIconShowStatus(InventoryFilterModel::eIconDisp) { NOT_BUILT_YET(); }
void CharacterSortFilterWindow::Open(
    InventoryFilterModel::CharacterFilter&, std::function<int()>, std::function<void()>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
