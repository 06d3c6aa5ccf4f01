/*
 * Registers the components of the level-up and battle result screens in a single function. Some
 * are registered on their own, the others under the window index or resource ID of the screen they
 * belong to.
 */
#include "menus/level_up/register.h"

#include "characters/cells/character_cells.h"
#include "characters/growth/stat_changes.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/spending/count_picker.h"
#include "menus/campaigns/ui_campaign_band.h"
#include "menus/level_up/stages/treasure_stages.h"
#include "menus/level_up/stages/ui_level_up_window.h"
#include "menus/level_up/ui_acquire_yondel_exp_window.h"
#include "menus/level_up/ui_dungeon_result_window.h"
#include "menus/level_up/ui_level_up.h"
#include "menus/level_up/ui_level_up_result_dialog.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterLevelUpPresentations()
{
    RegisterComponent<UILevelUp>();
    RegisterComponent<UILevelUpItemCell>();
    // The further types in a call are the parts used within that screen, so a new kind of row or
    // cell belongs in the call of its window.
    RegisterFor<UILevelUpResultDialog, UIStatChanges, UIStatChangeRow>(WindowIndex::LevelUpResultDialog);
    RegisterFor<UIAcquireYondelExpWindow>(WindowIndex::AcquireYondelExpWindow);
    RegisterFor<UIDungeonResultWindow>(WindowIndex::DungeonResultWindow);
    // The stages of the battle result go by ResourceID, unlike the windows above, which go by
    // WindowIndex.
    RegisterFor<UIExpTreasureGetStageWindow>(ResourceID::BattleResultExpTreasureGetStage);
    RegisterFor<UITreasureOpenStageWindow, UITreasureOpenStageItemCell>(ResourceID::BattleResultTreasureOpenStage);
    RegisterFor<UILevelUpWindow, UILevelUpCharacterGauge>(ResourceID::BattleResultLevelUp);
}

} // namespace yondel
