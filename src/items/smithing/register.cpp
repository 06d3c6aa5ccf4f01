/*
 * Registers the window classes for smithing, recycling and synthesis under their WindowIndex
 * values. In a call the window class comes first, followed by the cells and inner windows that go
 * with it, and the index is the argument.
 */
#include "items/smithing/register.h"

#include "boot/avatar/ui_avatar_component.h"
#include "characters/growth/ui_recycle_result_dialog.h"
#include "items/equipment/lists/ui_equip_cell.h"
#include "items/filters/sort_buttons.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/icons/ui_simple_get_item_window.h"
#include "items/libraries/species_selector.h"
#include "items/smithing/forge/material_windows.h"
#include "items/smithing/forge/product_windows.h"
#include "items/smithing/forge/ui_equip_smithing_craft_window.h"
#include "items/smithing/forge/ui_equip_smithing_from_material_window.h"
#include "items/smithing/forge/ui_equip_smithing_top_menu.h"
#include "items/smithing/recycling/ui_recycle_monster_direction_result_window.h"
#include "items/smithing/recycling/ui_recycle_monster_window.h"
#include "items/smithing/synthesis/result_dialogs.h"
#include "items/smithing/synthesis/synthesis_dialogs.h"
#include "items/smithing/synthesis/synthesis_result_choice.h"
#include "items/smithing/synthesis/ui_common_synthesis_select_result_window.h"
#include "items/smithing/synthesis/ui_equipment_synthesis_window.h"
#include "items/smithing/synthesis/ui_item_synthesis_window.h"
#include "items/spending/count_picker.h"
#include "items/spending/ui_level_up_material_info_cell.h"
#include "items/spending/ui_stack_item_count.h"
#include "menus/campaigns/ui_campaign_band.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"
#include "yondel/parts/synthesis/synthesis_cells.h"

namespace yondel {

void RegisterSmithingWindows()
{
    using Index = WindowIndex;
    RegisterFor<UIEquipSmithingTopMenu, UIEquipSmithingCharacterSelectCell>(Index::EquipSmithingTopMenu);
    // The craft window has two kinds of cells, one for equipment and one for material types, and
    // both go into the same call.
    RegisterFor<UIEquipSmithingCraftWindow, UIEquipSmithingEquipmentCell, UIEquipSmithingSelectMaterialTypeCell>(
        Index::EquipSmithingCraftWindow);
    RegisterFor<UIEquipSmithingSelectMaterialWindow, UIEquipSmithingSelectedMaterialCell>(
        Index::EquipSmithingSelectMaterialWindow);
    RegisterFor<UIEquipSmithingMaterialFilterWindow, UIEquipSmithingMaterialTypeFilterCell>(
        Index::EquipSmithingMaterialFilterWindow);
    RegisterFor<UIProvidableEquipmentsWindow, UIProvidableEquipmentCell>(Index::ProvidableEquipmentsWindow);
    RegisterFor<UIEquipSmithingSelectPositionWindow, UIEquipSmithingSelectPositionCell>(
        Index::EquipSmithingSelectPositionWindow);
    RegisterFor<UIEquipSmithingCompleteWindow, UIEquipSmithingCompleteItemCell>(Index::EquipSmithingCompleteWindow);
    // The index says CharacterList where the class says SelectCharacter, so a search for one name
    // doesn't find the other.
    RegisterFor<UIEquipSmithingFromMaterialSelectCharacterWindow, UIEquipSmithingFromMaterialSelectCharacterCell>(
        Index::EquipSmithingFromMaterialCharacterListWindow);

    // UICharacterCellRecycleMonster is the type of the window's `cellBase` template, from which
    // its monster table is filled.
    RegisterFor<UIRecycleMonsterWindow, UICharacterCellRecycleMonster>(Index::RecycleMonsterWindow);
    // A window of its own with no cells listed: the recycling routine opens it by type and waits
    // until it is closed.
    RegisterFor<UIRecycleMonsterDirectionResultWindow>(Index::RecycleMonsterDirectionResultWindow);

    RegisterFor<UIItemSynthesisWindow, UIItemSynthesisMaterialCell>(Index::ItemSynthesisWindow);
    // The result dialog has an index separate from the synthesis window. It serves syntheses of
    // items and of anima.
    RegisterFor<UIItemSynthesisResultDialog>(Index::ItemSynthesisResultDialog);
    // The loss warning and the common confirmation are listed under the index of the equipment
    // synthesis window and get no index of their own here.
    RegisterFor<UIEquipmentSynthesisWindow, UIEquipmentSynthesisSelectResultCell, UIEquipmentSynthesisLossConfirmWindow,
        UICommonSynthesisConfirmWindow>(Index::EquipmentSynthesisWindow);
    // UICommonSynthesisResultCell is the template with which this dialog fills its table of
    // products.
    RegisterFor<UIEquipmentSynthesisResultDialog, UICommonSynthesisResultCell>(Index::EquipmentSynthesisResultDialog);
    // The cell for yondel parts is registered together with the common selection window, which is
    // why this code includes a header from the parts synthesis.
    RegisterFor<UICommonSynthesisSelectResultWindow, UISynthesisResultOffer,
        UIYondelPartsSynthesisSelectResultItemCell>(Index::CommonSynthesisSelectResultWindow);
}

} // namespace yondel
