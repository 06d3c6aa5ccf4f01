/*
 * Registers the component types of the yondel parts screens in one call. The first group is
 * registered without a window index, the others under the index of the window they belong to.
 * Cells and list items share the index of their window.
 */
#include "yondel/parts/register.h"

#include "field/effects/ui_yondel_button_effect.h"
#include "items/skills/ui_skill_parameter_cell.h"
#include "items/smithing/synthesis/synthesis_dialogs.h"
#include "resources/resources_manager.h"
#include "yondel/parts/placing/ui_yondel_parts_edit.h"
#include "yondel/parts/synthesis/synthesis_cells.h"
#include "yondel/parts/synthesis/ui_yondel_parts_synthesis_result_dialog.h"
#include "yondel/parts/synthesis/ui_yondel_parts_synthesis_window.h"
#include "yondel/parts/ui_installed_expantion_balloon.h"
#include "yondel/parts/ui_yondel_parts_evolution_info.h"
#include "yondel/parts/ui_yondel_parts_reinforced_menu.h"
#include "yondel/parts/windows/ui_evoluted_yondel_parts_info.h"
#include "yondel/parts/windows/ui_yondel_body_info.h"
#include "yondel/parts/windows/ui_yondel_capacity.h"
#include "yondel/parts/windows/ui_yondel_parts_detail_window.h"
#include "yondel/parts/windows/ui_yondel_parts_evolution_confirmation.h"
#include "yondel/parts/windows/ui_yondel_parts_info.h"
#include "yondel/parts/yondel_pose_controller.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

void RegisterYondelPartsComponents()
{
    // UIYondelPartsEdit is here because it is a plain behaviour and not a window with an index of
    // its own.
    RegisterComponent<YondelPoseController, UIYondelPartsEdit, UIYondelPartsEvolutionInfo, UIYondelPartsReinforcedMenu,
        UIYondelPartsDetailWindow, UIInstalledExpantionBalloon, UIInstalledExpantionBaloonLabel, UIYondelCapacity,
        UIYondelButtonEffect>();
    RegisterFor<UIYondelAlertRazuz>(WindowIndex::YondelAlertRazuz);
    RegisterFor<UIYondelPartsInfo, UIYondelPartsInfoListItem>(WindowIndex::YondelPartsInfo);
    // The synthesis result dialog asks for this index to learn that the description window is
    // active, and then releases its effect, so type and index must stay paired.
    RegisterFor<UIYondelPartsExteriorInfo>(WindowIndex::YondelPartsExteriorInfo);
    RegisterFor<UIYondelBodyInfo>(WindowIndex::YondelBodyInfo);
    RegisterFor<UIEvolutedYondelPartsInfo>(WindowIndex::EvolutedYondelPartsInfo);
    RegisterFor<UIYondelPartsEvolutionConfirmation, UIYondelPartsEvolutionItemCount>(
        WindowIndex::YondelPartsEvolutionConfirmation);
    // The confirm window shares this index because the synthesis window opens it directly, through
    // a field, and not through WindowManager.
    RegisterFor<UIYondelPartsSynthesisWindow, UIYondelPartsSynthesisMaterialCell,
        UIYondelPartsSynthesisSelectResultCell, UICommonSynthesisConfirmWindow>(
        WindowIndex::YondelPartsSynthesisWindow);
    // The result dialog is opened through WindowManager as a separate window, so it has its own
    // index.
    RegisterFor<UIYondelPartsSynthesisResultDialog, UICommonSynthesisResultCell>(
        WindowIndex::YondelPartsSynthesisResultDialog);
}

} // namespace yondel
