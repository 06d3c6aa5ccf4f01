/*
 * Registers the component classes of the equipment screens, most of them in groups under the index
 * of a window. In each group the window's own class stands first, followed by the cells, lists and
 * helpers registered with it. The classes at the end are registered without an index. The function
 * keeps no state.
 */
#include "items/equipment/register.h"

#include "items/anima_accessories/accessories/ui_accessory_list.h"
#include "items/equipment/animators/material_animators.h"
#include "items/equipment/animators/sprite_frame_animation.h"
#include "items/equipment/auxiliary/ui_auxiliary_equipment_cells.h"
#include "items/equipment/auxiliary/ui_auxiliary_equipment_list.h"
#include "items/equipment/auxiliary/ui_auxiliary_equipment_unlock_index_dialog.h"
#include "items/equipment/board/equipment_board_camera_component.h"
#include "items/equipment/board/equipment_board_spline.h"
#include "items/equipment/board/ui_equipment_board.h"
#include "items/equipment/board/ui_equipment_board_confirm_dialog.h"
#include "items/equipment/board/ui_equipment_board_effect_dialog.h"
#include "items/equipment/board/ui_equipment_board_info.h"
#include "items/equipment/equip_icon.h"
#include "items/equipment/limit_break/ui_equipment_limit_break_confirm_window.h"
#include "items/equipment/limit_break/ui_equipment_limit_break_material_cell.h"
#include "items/equipment/limit_break/ui_equipment_limit_break_window.h"
#include "items/equipment/lists/ui_basic_equipment_list.h"
#include "items/equipment/lists/ui_display_equipment_list.h"
#include "items/equipment/lists/ui_equip_cell.h"
#include "items/equipment/lists/ui_equip_change_confirm_dialog.h"
#include "items/equipment/lists/ui_equip_select_list_window.h"
#include "items/equipment/lists/ui_equipment_info_cell.h"
#include "items/equipment/lists/ui_equipment_list_controller.h"
#include "items/equipment/lists/ui_standard_equipment_list.h"
#include "items/equipment/runes/ui_rune_easy_set_window.h"
#include "items/equipment/runes/ui_rune_list_view.h"
#include "items/equipment/runes/ui_rune_reduction_window.h"
#include "items/equipment/runes/ui_rune_reset_confirm_dialog.h"
#include "items/equipment/runes/ui_rune_status_popup.h"
#include "items/equipment/ui_equipment_detail_window.h"
#include "items/equipment/ui_equipment_skill_detail_window.h"
#include "items/equipment/ui_equipment_slots.h"
#include "items/equipment/ui_equipment_stat_row.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/skills/ui_skill_info_cell.h"
#include "items/smithing/forge/material_windows.h"
#include "items/spending/ui_stack_item_count.h"
#include "menus/campaigns/ui_campaign_band.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterEquipmentWindows()
{
    using Index = WindowIndex;
    // Besides the selection window and its cells, this group holds the controller and lists of the
    // character window's equipment page. UIStandardEquipmentList closes the selection window by
    // this same index, so the two must agree.
    RegisterFor<UIEquipSelectListWindow, UIEquipmentSelectCell, UIEquipmentStatRow, UIEquipmentListController,
        UIBasicEquipmentList, UIStandardEquipmentList, UIEquipmentInfoCell, UIAccessoryList, UIDisplayEquipmentList,
        UIDisplayEquipmentCell>(Index::UIEquipSelectListWindow);
    RegisterFor<UIEquipChangeConfirmDialog>(Index::EquipChangeConfirmDialog);
    // The auxiliary list and its two kinds of cell go with the unlock dialog, although
    // UIEquipmentListController shows the list on the equipment page.
    RegisterFor<UIAuxiliaryEquipmentUnlockIndexDialog, UIAuxiliaryEquipmentList, UIAuxiliaryEquipmentSlotCell,
        UIAuxiliaryEquipmentIndexCell>(Index::AuxiliaryEquipmentUnlockIndexDialog);

    // The slots, lines and centre of the board share its index with the rune list and the rune
    // status popup.
    RegisterFor<UIEquipmentBoard, UIEquipmentBoardSlot, UIEquipmentBoardRelationLine, UIEquipmentBoardCenterSlot,
        UIRuneListView, UIRuneStatusPopup>(Index::EquipmentBoard);
    RegisterFor<UIEquipmentBoardConfirmDialog>(Index::EquipmentBoardConfirmDialog);
    RegisterFor<UIEquipmentBoardEffectDialog>(Index::EquipmentBoardEffectDialog);
    // UIEquipCell is registered here, apart from UIEquipmentInfoCell, which derives from it and
    // belongs to the selection window's group. Registering one doesn't stand in for the other.
    RegisterFor<UIEquipmentBoardInfo, UIEquipCell, EquipmentBoardCameraComponent, EquipmentBoardSpline>(
        Index::EquipmentBoardInfo);
    RegisterFor<UIRuneEasySetWindow>(Index::RuneEasySetWindow);
    // The confirmation is a window of its own with its own index, since it opens while the easy
    // set window is still open beneath it.
    RegisterFor<UIRuneEasySetConfirmDialog>(Index::RuneEasySetConfirmDialog);
    RegisterFor<UIRuneResetConfirmDialog>(Index::RuneResetConfirmDialog);
    RegisterFor<UIRuneReductionWindow>(Index::RuneReductionWindow);
    // Unlike the easy set pair, the limit break window and its confirmation share one index.
    RegisterFor<UIEquipmentLimitBreakWindow, UIEquipmentLimitBreakConfirmWindow, UIEquipmentLimitBreakMaterialCell>(
        Index::EquipmentLimitBreakWindow);
    RegisterFor<UIEquipmentSkillDetailWindow>(Index::EquipmentSkillDetailWindow);

    // UIEquipmentDetailWindow gets no WindowIndex here in spite of its name, just like the slots,
    // icons and animators that follow.
    RegisterComponent<UIEquipmentDetailWindow>();
    RegisterComponent<UIEquipmentSlots>();
    RegisterComponent<EquipIcon>();
    RegisterComponent<MaterialAnimator>();
    RegisterComponent<RiverMaterialHolder>();
    RegisterComponent<TextureAnimation>();
    RegisterComponent<SpriteFrameAnimation>();
}

} // namespace yondel
