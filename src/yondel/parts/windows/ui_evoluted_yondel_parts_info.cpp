/*
 * Shows the result of an upgrade by comparing the item's rows from before and after it. The kind
 * of item code decides the direction of the lookup: a part's row leads forward through
 * evolutionCode, while a facility's source row is searched backwards from the new code.
 */
#include "yondel/parts/windows/ui_evoluted_yondel_parts_info.h"

#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/yondel_table_helper.h"

namespace yondel {

void UIEvolutedYondelPartsInfo::Set(std::uint64_t itemCode)
{
    ItemCode = itemCode;
    const auto kind = DataUtility::ToCodeToken(itemCode);
    if (kind == enum_item_code_token::yondel_parts) {
        const YondelPartsData& before = OrEmpty(YondelPartsTableHelper::GetItem(itemCode));
        const YondelPartsData& after = OrEmpty(YondelPartsTableHelper::GetItem(before.evolutionCode));
        YondelStats stats = Compared(FightingStats(before), FightingStats(after));
        // Parts lose the rows whose value after the upgrade is 0; facilities keep all their rows.
        std::erase_if(stats, [](const YondelStat& stat) { return stat.after == 0u; });
        ShowSheet(after, {}, stats);
        ShowLevels(before, before.maxLevel, after);
    } else if (kind == enum_item_code_token::yondel_facilities) {
        const YondelFacilityData& before = OrEmpty(YondelFacilityTableHelper::GetEvolutionSourceData(itemCode));
        const YondelFacilityData& after = OrEmpty(YondelFacilityTableHelper::GetItem(itemCode));
        ShowSheet(after, {}, Compared(EffectStats(after, before), EffectStats(after, after)));
        ShowLevels(before, before.maxLevel, after);
    } else {
        // Other kinds of item have nothing to compare, so the window closes itself.
        Close();
    }
}

} // namespace yondel
