/*
 * Fills one result window for two outcomes, a conversion and a dismantling. Each entry point sets
 * its own texts, then both share the code that writes the counts before and after.
 */
#include "items/anima_accessories/converter/ui_anima_converter_complete_window.h"

#include "items/inventory/item_inventory_model.h"
#include "items/smithing/synthesis/synthesis_dialogs.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

using Window = UIAnimaConverterCompleteWindow;

void Window::Setup(const stack_item_struct& anima, std::uint32_t ownedBefore)
{
    SetTextKey(titleLabel, "DIC_ANIMA_CONVERTER_RATE_SELECT_WINDOW_TITLE");
    SetTextKey(descriptionLabel, "DIC_CMN_CACHE_CLEAN_DIALOG");
    Show(ItemTableHelper::GetItemData(anima.itemcode, true), ownedBefore, anima.count);
}

void Window::SetUpDismantle(std::uint64_t itemCode, std::uint32_t getCount)
{
    SetTextKey(titleLabel, "DIC_CMN_RESULT");
    SetTextKey(descriptionLabel, "DIC_YONDEL_PARTS_DISMANTLE_COMPLETE");
    // The stored count must date from before the dismantling, since the gain is added here: 3
    // owned and 2 gained are shown as 3 and 5.
    Show(ItemTableHelper::GetItemData(itemCode), ItemInventoryModel::Get().DismantlingPartsHaveCount, getCount);
}

void Window::Show(const IYondelItemData& item, std::uint64_t before, std::uint32_t count)
{
    ShowSynthesisItem(*AnimaCharaIcon, item);
    BeforeNum->SetText(std::to_string(before));
    // The sum is made in 64 bits, so two large 32-bit counts don't wrap.
    AfterNum->SetText(std::to_string(before + count));
}

} // namespace yondel
