/*
 * Ties the windows of the fishing mode to their WindowIndex values, and names cell classes along
 * with some of them.
 */
#include "modes/fishing/register.h"

#include "boot/avatar/ui_avatar_component.h"
#include "items/icons/ui_item_data_icon.h"
#include "menus/achievements/ui_field_achievement_notification.h"
#include "modes/fishing/fishing_level_windows.h"
#include "modes/fishing/records/fishing_library_windows.h"
#include "modes/fishing/records/ui_fishing_area_record_window.h"
#include "modes/fishing/tackle/ui_fishing_character_window.h"
#include "modes/fishing/tackle/ui_fishing_equipment_window.h"
#include "modes/fishing/ui_fishing_action_window.h"
#include "modes/fishing/ui_fishing_result_window.h"
#include "modes/fishing/ui_fishing_window.h"
#include "modes/shared/reward_ladder.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"

namespace yondel {

// Windows are opened by class, as in CreateAndOpen with the Setup of UIFishingLibraryWindow, but
// closed or hidden by index, as with FishingWindow. Each line must therefore pair a class with its
// own index.
void RegisterFishing()
{
    using enum WindowIndex;
    RegisterFor<UIFishingWindow>(FishingWindow);
    RegisterFor<UIFishingActionWindow>(FishingActionWindow);
    RegisterFor<UIFishingResultWindow>(FishingResultWindow);
    RegisterFor<UIFishingLevelInformationWindow>(FishingLevelInformationWindow);
    RegisterFor<UIFishingLevelUpWindow>(FishingLevelUpWindow);
    RegisterFor<UIFishingEquipmentWindow, UIFishingEquipmentCell>(FishingEquipmentWindow);
    RegisterFor<UIFishingCharacterWindow, UIFishingCharacterCell>(FishingCharacterWindow);
    // The ranking classes come in through the header of the library windows.
    RegisterFor<UIFishingRankingWindow, UIFishingRankingCell>(FishingRankingWindow);
    RegisterFor<UIFishingRankingRewardWindow>(FishingRankingRewardWindow);
    RegisterFor<UIFishingLibraryWindow, UIFishingLibraryCell>(FishingLibraryWindow);
    // Its ranking list uses UIFishingRankingCell, which is named with the ranking window above.
    RegisterFor<UIFishingLibraryInfoWindow>(FishingLibraryInfoWindow);
    // Two cell classes, because this window has a list of areas and a list of fish.
    RegisterFor<UIFishingAreaRecordWindow, UIFishingAreaRecordAreaCell, UIFishingAreaRecordFishCell>(
        FishingAreaRecordWindow);
}

} // namespace yondel
