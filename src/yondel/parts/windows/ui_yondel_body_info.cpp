/*
 * Adds up the fighting values of the body and its parts, and prepares two lists: totals alone, and
 * totals each followed by their contributions. Set builds both, so the toggle only swaps rows.
 */
#include "yondel/parts/windows/ui_yondel_body_info.h"

namespace yondel {

void UIYondelBodyInfo::Set(
    Row<YondelTableData> body, Row<YondelLevelTableData> level, const std::vector<Row<YondelPartsData>>& parts)
{
    // The body comes first, so front() below exists even without parts.
    std::vector<std::pair<std::string, YondelStats>> sources{
        {TextOf("DIC_YONDEL_BODY_NAME"), FightingStats(OrEmpty(level))}};
    for (const auto& part : parts) sources.emplace_back(part->name, FightingStats(*part));

    totals.clear();
    details.clear();
    // Swaps the stats at positions 2 and 3 for display.
    constexpr std::size_t attacksFirst[] = {0, 1, 3, 2, 4};
    for (const std::size_t kind : attacksFirst) {
        YondelStat& total = totals.emplace_back(YondelStat{sources.front().second[kind].name});
        YondelStats shares;
        for (const auto& [name, stats] : sources) {
            total.value += stats[kind].value;
            if (stats[kind].value != 0) shares.push_back({"      " + name, stats[kind].value});
        }
        // Copied only once the sum is complete. With a body of 100 and parts of 20 and 0, the
        // details read 120, 100, 20.
        details.push_back(total);
        details.insert(details.end(), shares.begin(), shares.end());
    }
    showsDetails = false;
    ShowSheet(body, std::to_string(OrEmpty(level).level), totals);
}

void UIYondelBodyInfo::ShowDetailParam()
{
    showsDetails = !showsDetails;
    ShowStats(showsDetails ? details : totals);
}

} // namespace yondel
