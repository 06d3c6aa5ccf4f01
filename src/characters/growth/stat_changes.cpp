/*
 * Fills the rows that compare stats before and after a level change, for characters and for
 * yondels. Both `UIStatChanges::SetUp` overloads turn their values into text and pass them to
 * `UIStatChangeRow::SetUp` with a flag for the highlight.
 */
#include "characters/growth/stat_changes.h"

#include "characters/stats/character_stats_extensions.h"
#include "ui/widgets.h"

namespace yondel {

void UIStatChangeRow::SetUp(const std::string& name, const std::string& before, const std::string& after, bool hasRisen)
{
    UIUtility::SetLabelText(nameLabel, name);
    UIUtility::SetLabelText(beforeLabel, before);
    UIUtility::SetLabelText(afterLabel, after);
    // The flag is needed because the values are already display texts here. Setting the colour in
    // both cases also clears an earlier highlight.
    UIUtility::SetLabelColor(afterLabel, hasRisen ? parameterUpColor : defaultColor);
}

void UIStatChanges::SetUp(
    const CharacterInventoryInfo& character, const CharacterParameterInfo& before, const CharacterParameterInfo& after)
{
    using Texts = CharacterStatsExtensions;
    // The difference is computed once for all rows, and a stat that it contains is highlighted.
    rows.Fill(table, rowTemplate, growingStats, [&, risen = after - before](UIStatChangeRow& row, AbilityItems item) {
        row.SetUp(Texts::ToDisplayName(item), Texts::ToDisplayValue(before, character, item),
            Texts::ToDisplayValue(after, character, item), risen.contains(item));
    });
}

void UIStatChanges::SetUp(const YondelLevelTableData& before, const YondelLevelTableData& after)
{
    using Level = YondelLevelTableData;
    // Pairs each stat with the column that holds it, so one loop can read both records. An equal
    // or lower value keeps the default colour.
    constexpr std::pair<AbilityItems, std::uint32_t Level::*> stats[] = {{AbilityItems::HP, &Level::hp},
        {AbilityItems::PhysicalAttack, &Level::physicsAttack}, {AbilityItems::PhysicalDefense, &Level::physicsDefense},
        {AbilityItems::MagicAttack, &Level::magicAttack}, {AbilityItems::MagicDefense, &Level::magicDefense}};
    rows.Fill(table, rowTemplate, stats, [&](UIStatChangeRow& row, const auto& stat) {
        const std::uint32_t from = before.*stat.second, to = after.*stat.second;
        row.SetUp(
            CharacterStatsExtensions::ToDisplayName(stat.first), std::to_string(from), std::to_string(to), to > from);
    });
}

} // namespace yondel
