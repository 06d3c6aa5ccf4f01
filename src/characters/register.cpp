/*
 * Registers the component classes of the character screens in one pass, without state of its own.
 * RegisterComponent takes classes that get no identifier, while RegisterFor ties one or more
 * classes to a WindowIndex or a ResourceID. In a group with several classes, the window comes
 * first and the classes registered with it follow. Windows can then be opened by that index, as
 * CharacterStage does after calling this function in its constructor.
 */
#include "characters/register.h"

#include "battle/hud/ui_skill_icon_button.h"
#include "boot/avatar/ui_avatar_component.h"
#include "characters/cells/character_cell.h"
#include "characters/cells/character_cells.h"
#include "characters/cells/ui_character_cell.h"
#include "characters/cells/ui_height_type_icon.h"
#include "characters/growth/stat_changes.h"
#include "characters/growth/training_windows.h"
#include "characters/growth/ui_character_evolution.h"
#include "characters/growth/ui_character_evolution_result.h"
#include "characters/growth/ui_character_limit_break.h"
#include "characters/growth/ui_character_limit_break_result.h"
#include "characters/growth/ui_evolution_infomation.h"
#include "characters/growth/ui_recycle_result_dialog.h"
#include "characters/menu/character_display_panel.h"
#include "characters/menu/character_window.h"
#include "characters/menu/ui_character_change_name_window.h"
#include "characters/menu/ui_character_outfit.h"
#include "characters/menu/ui_character_popup_menu_window.h"
#include "characters/menu_models/equipment_slots_controller.h"
#include "characters/panels/character_attribute.h"
#include "characters/panels/character_params.h"
#include "characters/panels/character_stats.h"
#include "characters/panels/check_stats_screen.h"
#include "characters/panels/ui_character_info_window.h"
#include "characters/panels/ui_character_join_detail_window.h"
#include "characters/panels/ui_character_stats_cell.h"
#include "characters/pickers/character_sort_filter_window.h"
#include "characters/pickers/ui_character_list_window.h"
#include "characters/pickers/ui_character_multi_select_window.h"
#include "characters/pickers/ui_character_rarity_window.h"
#include "characters/pickers/ui_select_character_style.h"
#include "characters/pickers/ui_select_character_style_cell.h"
#include "characters/stats/ability_info.h"
#include "colosseum/teams/ui_colosseum_team_formation.h"
#include "colosseum/teams/ui_colosseum_team_formation_cell.h"
#include "colosseum/teams/ui_colosseum_team_formation_character_list.h"
#include "input_sound/input/press_gestures.h"
#include "items/equipment/lists/ui_equipment_list_controller.h"
#include "items/filters/sort_buttons.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/libraries/species_selector.h"
#include "items/skills/ui_skill_info.h"
#include "items/spending/requirement_cells.h"
#include "items/spending/ui_stack_item_count.h"
#include "menus/campaigns/ui_campaign_band.h"
#include "menus/level_up/ui_level_up.h"
#include "menus/widgets/cost_views.h"
#include "menus/widgets/ui_menu_tutorial_button.h"
#include "resources/resources_manager.h"
#include "shop/ui_premium_costume_cell.h"
#include "ui/widget/balloons.h"
#include "ui/widgets.h"

namespace yondel {

// A new character window needs a line here, under the same index that its callers open it with.
void RegisterCharacterWindows()
{
    using Index = WindowIndex;
    // These cells get no index. UICharacterCellSmall, for one, is the cell template of
    // UICharacterRarityWindow.
    RegisterComponent<UICharacterCellSmall, UICharacterCellLarge, UICharacterCellLargeMulti,
        UICharacterCellCenterLabelManager, UICharacterCell, CharacterCell, CharacterStaminaMonitorComponent,
        UIHeightTypeIcon>();

    // The stat panels get no index either; the windows with details of a character follow, one
    // index each.
    RegisterComponent<CharacterStats, CheckStatsScreen, UICharacterStatsCell, CharacterAttribute,
        UIUserInformationCharacterStats>();
    RegisterFor<UICharacterInfoWindow>(Index::CharacterInfoWindow);
    RegisterFor<UICharacterDetailConfirmWindow>(Index::CharacterDetailConfirmWindow);
    // CharacterParams is registered along with this window instead of in a list of components.
    RegisterFor<UICharacterJoinDetailWindow, CharacterParams>(Index::CharacterJoinDetailWindow);

    RegisterFor<CharacterSortFilterWindow>(Index::CharacterSortFilterWindow);
    RegisterFor<UICharacterListWindow, UICharacterListCell>(Index::CharacterListWindow);
    // All four classes go under one index, so the window and its parts are registered together.
    RegisterFor<UICharacterMultiSelectWindow, UICharacterMultiSelectList, UICharacterMultiSelectDischarge,
        UICharacterMultiSelectHeroTapFavorite>(Index::CharacterMultiSelectWindow);
    // Its cell class, UICharacterCellSmall, is in the first list above, so the window stands alone
    // here.
    RegisterFor<UICharacterRarityWindow>(Index::CharacterRarityWindow);
    // The window builds its list from a template of UISelectCharacterStyleCell, so the two classes
    // are registered as a pair.
    RegisterFor<UISelectCharacterStyle, UISelectCharacterStyleCell>(Index::SelectCharacterStyle);

    // UIPremiumCostumeCell is declared among the shop's headers but registered here, along with
    // the character window.
    RegisterFor<CharacterWindow, CharacterDisplayPanel, UICharacterOutfit, RarityCostumeCell, UIPremiumCostumeCell>(
        Index::CharacterWindow);
    RegisterFor<UICharacterPopupMenuWindow>(Index::CharacterPopupMenuWindow);
    RegisterFor<UICharacterChangeNameWindow>(Index::CharacterChangeNameWindow);

    // The limit break and evolution views are plain components, while their result screens below
    // have identifiers.
    RegisterComponent<UICharacterLimitBreak, UICharacterEvolution, UIEvolutionRemainingTime, UIStatChanges,
        UIStatChangeRow>();
    // The two result screens are keyed by ResourceID, not by WindowIndex like the windows around
    // them.
    RegisterFor<UICharacterLimitBreakResult>(ResourceID::LimitBreakResult);
    RegisterFor<UICharacterEvolutionResult>(ResourceID::EvolutionResultRoot);
    // Class and index names need not match: UIEvolutionInfomation goes under
    // CharacterEvolutionWindow, while UICharacterEvolution is one of the components above.
    RegisterFor<UIEvolutionInfomation, UIEvolutionInfoCell, UIEvolutionCell>(Index::CharacterEvolutionWindow);
    RegisterFor<UITrainingSelectCharacterWindow>(Index::TrainingSelectCharacterWindow);
    RegisterFor<UITrainingContinueWindow>(Index::TrainingContinueWindow);
    RegisterFor<UITrainingResultDialog>(Index::TrainingResultDialog);
    RegisterFor<UIRecycleResultDialog, UIRecycleResultCell, UIRecycleResultPreviewCell>(Index::RecycleResultDialog);
}

} // namespace yondel
