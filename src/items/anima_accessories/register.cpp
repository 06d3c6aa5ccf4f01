/*
 * Ties the window classes for accessories, anima and the anima converter to their WindowIndex
 * values, together with the cells and views listed beside them. The single function is a flat run
 * of RegisterFor calls, each naming one index and one or more types. They go by feature:
 * accessories first, then the anima board, the converter, and finally synthesis and exchange. No
 * type and no index occurs twice, so a cell used by several windows is listed with just one of
 * them.
 */
#include "items/anima_accessories/register.h"

#include "input_sound/input/press_gestures.h"
#include "items/anima_accessories/accessories/accessory_views.h"
#include "items/anima_accessories/accessories/ui_accessory_composition_confirm_window.h"
#include "items/anima_accessories/accessories/ui_accessory_composition_window.h"
#include "items/anima_accessories/accessories/ui_accessory_detail_window.h"
#include "items/anima_accessories/accessories/ui_accessory_enhance_window.h"
#include "items/anima_accessories/accessories/ui_accessory_filter_window.h"
#include "items/anima_accessories/accessories/ui_accessory_list.h"
#include "items/anima_accessories/accessories/ui_accessory_select_list_window.h"
#include "items/anima_accessories/accessories/ui_accessory_synthesis_window.h"
#include "items/anima_accessories/anima/ui_anima_detail_window.h"
#include "items/anima_accessories/anima/ui_anima_synthesis_window.h"
#include "items/anima_accessories/anima/ui_universal_anima_change_window.h"
#include "items/anima_accessories/converter/ui_anima_converter_anima_select_window.h"
#include "items/anima_accessories/converter/ui_anima_converter_complete_window.h"
#include "items/anima_accessories/converter/ui_anima_converter_rate_select_window.h"
#include "items/anima_accessories/converter/ui_anima_converter_set_window.h"
#include "items/anima_accessories/enhancement/checkpoint_dialogs.h"
#include "items/anima_accessories/enhancement/ui_anima_enhance_window.h"
#include "items/anima_accessories/enhancement/value_windows.h"
#include "items/filters/sort_buttons.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/spending/count_picker.h"
#include "items/spending/requirement_cells.h"
#include "items/spending/ui_stack_item_count.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterAnimaAndAccessoryWindows()
{
    using Index = WindowIndex;
    // The index elsewhere repeats the name of the first type without its UI prefix. Here the
    // dialog comes first, yet the index is named after the second type, UIAccessoryDetailWindow.
    RegisterFor<UIAccessoryDetailDialog, UIAccessoryDetailWindow, UIAccessoryCommonInfo, UIAccessoryAbilityListCell>(
        Index::AccessoryDetailWindow);
    RegisterFor<UIAccessoryFilterWindow, UIAccessoryFilter>(Index::AccessoryFilterWindow);
    // UIAccessoryList and its cell are registered along with this window and nowhere else in the
    // function, so dropping this call would also take away their registration.
    RegisterFor<UIAccessorySelectListWindow, UIAccessorySelectListCell, UIAccessoryList, UIAccessoryListCell>(
        Index::AccessorySelectListWindow);
    RegisterFor<UIAccessoryReleaseConfirmWindow>(Index::AccessoryReleaseConfirmWindow);
    RegisterFor<UIAccessoryAbilityLimitConfirmationWindow, UIAccessoryAbilityLimitListCell>(
        Index::AccessoryAbilityLimitConfirmationWindow);
    RegisterFor<UIAccessoryEnhanceWindow, UIAccessorySelectCell>(Index::AccessoryEnhanceWindow);
    RegisterFor<UIAccessoryEnhanceResultWindow>(Index::AccessoryEnhanceResultWindow);
    // The confirm window has no index of its own and comes in under that of the composition
    // window. The warning dialog and the result window below each have a separate one.
    RegisterFor<UIAccessoryCompositionWindow, UIAccessoryCompositionConfirmWindow, UIAccessoryKeepAbilityCell>(
        Index::AccessoryCompositionWindow);
    RegisterFor<UIAccessoryCompositionWarningConfirmDialog>(Index::AccessoryCompositionWarningConfirmDialog);
    RegisterFor<UIAccessoryCompositionResultWindow>(Index::AccessoryCompositionResultWindow);
    RegisterFor<UIAccessorySynthesisWindow, UIAccessorySynthesisMaterialCell>(Index::AccessorySynthesisWindow);
    RegisterFor<UIAccessorySynthesisResultDialog>(Index::AccessorySynthesisResultDialog);

    RegisterFor<UIAnimaEnhanceWindow, UIAnimaEnhanceCheckPoint>(Index::AnimaEnhanceWindow);
    RegisterFor<UIAnimaEnhanceSmallConfirmWindow, UIAnimaEnhanceEffectView>(Index::AnimaEnhanceSmallConfirmWindow);
    RegisterFor<UIAnimaEnhanceLargeConfirmWindow>(Index::AnimaEnhanceLargeConfirmWindow);
    RegisterFor<UIAnimaEnhanceSelectSkillWindow, UIAnimaEnhanceSelectSkillCell>(Index::AnimaEnhanceSelectSkillWindow);
    RegisterFor<UIAnimaEnhanceCheckPointInfoWindow>(Index::AnimaEnhanceCheckPointInfoWindow);
    RegisterFor<UIAnimaEnhanceChangeCheckPointWindow>(Index::AnimaEnhanceChangeCheckPointWindow);
    // UIAnimaEnhanceValueCell is listed here for both value windows, since they share it through
    // their base AnimaEnhanceValueList. That is why the next call names its window alone.
    RegisterFor<UIAnimaEnhanceResultWindow, UIAnimaEnhanceValueCell>(Index::AnimaEnhanceResultWindow);
    RegisterFor<UIAnimaEnhanceValueWindow>(Index::AnimaEnhanceValueWindow);

    RegisterFor<UIAnimaConverterRateSelectWindow, UIAnimaConverterRateCell>(Index::AnimaConverterRateSelectWindow);
    RegisterFor<UIAnimaConverterSetWindow, UIAnimaConverterSlot>(Index::AnimaConverterSetWindow);
    RegisterFor<UIAnimaConverterAnimaSelectWindow, UIAnimaConverterAnimaCell>(Index::AnimaConverterAnimaSelectWindow);
    RegisterFor<UIAnimaConverterCompleteWindow>(Index::AnimaConverterCompleteWindow);

    RegisterFor<UIAnimaSynthesisWindow, UIAnimaSynthesisSelectResultCell>(Index::AnimaSynthesisWindow);
    RegisterFor<UIUniversalAnimaChangeWindow, UIUniversalAnimaItemCell>(Index::UniversalAnimaChangeWindow);
    // This type gets no WindowIndex although it derives from WindowBase: it is shown beside the
    // grid of the advanced inventory and is registered as a component.
    RegisterComponent<UIAnimaDetailWindow>();
}

} // namespace yondel
