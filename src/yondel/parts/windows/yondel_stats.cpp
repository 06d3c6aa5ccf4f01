/*
 * Builds the stat rows for the info windows and shows them in list items. A row from EffectStats
 * has a single value until Compared pairs it with a later one, and only then does the item show
 * the arrow and the second value.
 */
#include "yondel/parts/windows/yondel_stats.h"

#include "ui/widgets.h"

namespace yondel {

YondelStats EffectStats(const YondelFacilityData& kind, const YondelFacilityData& data)
{
    YondelStats stats;
    const auto add = [&](std::uint32_t ofKind, const std::string& key, std::uint32_t value) {
        std::string name = StringTableHelper::Get(key + std::to_string(kind.effectType), false);
        // `kind` decides whether there is a row, so a value of 0 in `data` is still listed and two
        // levels of one kind give matching rows.
        if (ofKind != 0 && !name.empty()) stats.push_back({std::move(name), value});
    };
    add(kind.effectType, "DIC_PARAM_YONDEL_FACILITY_EFFECT_", data.effectValue);
    add(kind.effectTime, "DIC_PARAM_YONDEL_FACILITY_EFFECT_TIME_", data.effectTime);
    add(kind.effectStackLimit, "DIC_PARAM_YONDEL_FACILITY_EFFECT_LIMIT_", data.effectStackLimit);
    return stats;
}

YondelStats Compared(YondelStats before, const YondelStats& after)
{
    // Rows are paired by index; `at` throws if `after` is shorter.
    for (std::size_t i = 0; i < before.size(); ++i) before[i].after = after.at(i).value;
    return before;
}

void UIYondelPartsInfoListItem::Set(const YondelStat& stat)
{
    UIUtility::SetLabelText(leftLabel, stat.name);
    UIUtility::SetLabelText(rightLabel, std::to_string(stat.value));
    UIUtility::SetActive(arrow, stat.after.has_value());
    UIUtility::SetActive(afterLabel, stat.after.has_value());
    if (!stat.after) return;
    UIUtility::SetLabelText(afterLabel, std::to_string(*stat.after));
    // Equal values take the color of the right label.
    UIUtility::SetLabelColor(afterLabel, *stat.after > stat.value   ? Color(valueUpColor)
                                         : *stat.after < stat.value ? Color(valueDownColor)
                                                                    : rightLabel->Color());
}

} // namespace yondel
