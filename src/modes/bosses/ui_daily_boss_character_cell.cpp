/*
 * Shows one slot of a team: if the character or its Data() is missing, the icon is hidden and the
 * level is blank.
 */
#include "modes/bosses/ui_daily_boss_character_cell.h"

#include "characters/character_inventory_info.h"
#include "items/icons/ui_item_data_icon.h"
#include "ui/widgets.h"

namespace yondel {

void UIDailyBossCharacterCell::SetUp(const Shared<CharacterInventoryInfo>& characterInfo)
{
    const bool isThere = characterInfo && characterInfo->Data();
    UIUtility::SetActive(characterIcon, isThere);
    levelLabel->SetText(isThere ? TextOf("DIC_PARAM_LEVEL_FORMAT", characterInfo->Level) : "");
    if (isThere) characterIcon->Show(characterInfo->Data());
}

} // namespace yondel
