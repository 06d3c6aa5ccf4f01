/*
 * Turns the stats of one summoned character or gimmick into the table rows, icons and skill cells
 * of a page. SetCharacter builds a list of name and value texts with one of two helpers, depending
 * on whether there is a next level to compare, then drops the empty entries and fills the table.
 * The place in the list ties a current value to its counterpart, so both sides must come from the
 * same helper.
 */
#include "items/skills/summons/summon_character_stats.h"

#include "characters/cells/ui_height_type_icon.h"
#include "characters/character_display.h"
#include "characters/stats/ability_info.h"
#include "characters/stats/character_stats_extensions.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/skills/ui_skill_detail_window.h"
#include "items/skills/ui_skill_info_cell.h"
#include "ui/layout/icon.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/numbers.h"

namespace yondel {

namespace {

using Summoned = SummonCharacterStats::Summoned;

struct Ability {
    std::string Name, Value;
};

Ability AbilityOf(AbilityItems item, const Summoned& summoned)
{
    return {
        CharacterStatsExtensions::ToDisplayName(item), CharacterStatsExtensions::ToDisplayValue(item, summoned.info)};
}
Ability Strength(const Summoned& summoned)
{
    // Rounded before the cast because a float seldom holds the factor exactly: 1.15 times 100
    // comes to about 114.999998, which truncation alone would show as 114%.
    return {TextOf("DIC_PARAM_STATUS_COE"), Format("{0}%", TruncateTo<std::int64_t>(std::round(summoned.coe * 100.0)))};
}
Ability Limit(std::uint32_t limit) { return {TextOf("DIC_PARAM_SUMMONS_LIMIT"), std::to_string(limit)}; }

/// The stats without comparison. The list has two columns; the main stats are on the left.
std::vector<Ability> PlainAbilities(const Summoned& summoned)
{
    using enum AbilityItems;
    Ability speed = AbilityOf(Speed, summoned);
    // SetCharacter leaves out empty values, and a missing row here would push each later stat into
    // the other column.
    if (speed.Value.empty()) speed.Value = "0";
    return {AbilityOf(HP, summoned), speed, AbilityOf(PhysicalAttack, summoned), AbilityOf(Intelligence, summoned),
        AbilityOf(MagicAttack, summoned), Strength(summoned), AbilityOf(PhysicalDefense, summoned),
        Limit(summoned.definition->GetLimitByType()), AbilityOf(MagicDefense, summoned)};
}

// Every ability in enum order, then the factor and the limit. The length is the same for any
// summoned character, so two results can be compared place by place.
std::vector<Ability> ComparedAbilities(const Summoned& summoned)
{
    std::vector<Ability> abilities;
    for (int item = 0; item < static_cast<int>(AbilityItems::NumOfAbilityItems); ++item)
        abilities.push_back(AbilityOf(static_cast<AbilityItems>(item), summoned));
    abilities.insert(abilities.end(), {Strength(summoned), Limit(summoned.definition->summonsLimit)});
    return abilities;
}

} // namespace

SummonCharacterStats::SummonCharacterStats() = default;

void SummonCharacterStats::SetCharacter(const Summoned& current, const std::optional<Summoned>& next)
{
    const SummonsParameterInfo& info = current.info;
    nameLabel->SetText(info.Name);
    SetIcons(info);

    const auto now = next ? ComparedAbilities(current) : PlainAbilities(current),
               then = next ? ComparedAbilities(*next) : now;
    std::vector<std::size_t> shown;
    // Only the current value decides whether a row appears; an ability that is empty now stays out
    // even if the next level has a value for it.
    for (std::size_t place = 0; place < now.size(); ++place)
        if (!now[place].Value.empty()) shown.push_back(place);
    rows.Fill(basicStatsTable, abilityDiffInfo, shown, [&](UIAbilityDiffInfo& row, std::size_t place) {
        // A value of 120 that becomes 150 gets "→ 150" as its third text, an equal one gets none.
        // Without a next level `then` is a copy of `now`, so no row has an arrow.
        row.SetUp(
            now[place].Name, now[place].Value, then[place].Value == now[place].Value ? "" : "→ " + then[place].Value);
    });

    SetSkillCell(*normalSkill, {.code = info.normalSkill, .normalSkill = true, .activeSkill = true}, info.character);
    SetSkillCell(*activeSkill, {.code = info.activeSkill, .activeSkill = true}, info.character);
}

void SummonCharacterStats::SetIcons(const SummonsParameterInfo& info)
{
    // A gimmick has no character row, so its icon is hidden and Show is not reached.
    UIUtility::SetActive(characterIcon, bool(info.character));
    if (info.character) characterIcon->Show(info.character);
    UIUtility::SetActive(roleIcon, info.Roll.has_value());
    if (info.Roll) roleIcon->SetRoll(UIRollIcon::Roll(*info.Roll));
    elementIcon->SetAttribute(info.Attribute);
    heightTypeIcon->SetHeightType(UIHeightTypeIcon::HeightType(info.HeightType));
    ShowResistIcons(resistIcons, info.ResistParam);
}

void SummonCharacterStats::SetSkillCell(UISkillInfoCell& cell, const SkillContainer& skill, Row<CharacterData> owner)
{
    cell.SetUp(skill, {});
    cell.HideUpgradeButton();
    // The handlers hold copies of the owner and of the asked skill, not references to this
    // method's or the callback's arguments, which end with the call.
    cell.onSkillDetail = [owner](const AnySkill& asked, const SkillContainer&) {
        WindowManager::CreateAndOpen<UISkillDetailWindow>(WindowIndex::SummonCharacterSkillDetailWindow,
            [=](UISkillDetailWindow& window) { window.SetUpSummonCharacterSkill(asked.active, owner); });
    };
}

} // namespace yondel
