/*
 * Fills the text lines that show a character's abilities. UIAbilityBasicInfo writes one line,
 * either from ready strings or by looking up name, value and evolution bonus through
 * CharacterStatsExtensions. UIAbilityDetailedInfo keeps the sources of one ability and builds a
 * growing list of such lines from them. Its SetUp must come first, because it restarts the list
 * and stores the sources that the later calls read.
 */
#include "characters/stats/ability_info.h"

#include "characters/ability_items.h"
#include "characters/character_inventory_info.h"
#include "core/ui_utility.h"
#include "items/equipment/equipment_inventory_info.h"
#include "ui/widgets.h"

#include "engine/field_types.h"
#include "engine/numbers.h"

namespace yondel {

void UIAbilityBasicInfo::SetUp(const std::string& label, const std::string& value, const std::string& extendValue)
{
    labelText->SetText(label);
    valueText->SetText(value);
    UIUtility::SetLabelText(extendValueText, extendValue);
    UIUtility::SetActive(extendValueText, !extendValue.empty());
}

void UIAbilityBasicInfo::SetUp(AbilityItems item, const CharacterInventoryInfo& character)
{
    using Stats = CharacterStatsExtensions;
    // These two rates come from the worn equipment alone, so they are summed here and shown as a
    // percentage without a bonus: items of 3 and 4 give 7.
    if (item == AbilityItems::DamageIncrease || item == AbilityItems::DamageDecrease) {
        std::int64_t sum = 0;
        for (const auto& worn : character.EquipmentInventoryInfos())
            if (worn) sum += Stats::ToValue(worn->NowArmorParam(), item);
        return SetUp(Stats::ToDisplayName(item), TextOf("DIC_CMN_PERCENT_FORMAT1", sum));
    }
    // A bonus of 0 becomes an empty text, which hides its label.
    const std::int32_t individual = Stats::ToIndividualValue(character, item);
    SetUp(Stats::ToDisplayName(item),
        Stats::ToDisplayValue(character.AnimaEnhanceInvokedParameterInfo(), character, item),
        individual > 0 ? TextOf("DIC_PARAM_INDIVIDUAL_FORMAT", individual) : "");
}

float UIAbilityBasicInfo::GetLineHeight() const { return static_cast<float>(labelText->Height()); }

void UIAbilityDiffInfo::SetUp(const std::string& label, const std::string& value, const std::string& nextValue)
{
    // Qualified because this class's own SetUp hides the inherited overloads.
    UIAbilityBasicInfo::SetUp(label, value);
    nextValueText->SetText(nextValue);
}

void UIAbilityDetailedInfo::SetUp(DetailedInfoItem item)
{
    info = std::move(item);
    lines.clear();
    // A source with an empty value gets no line. Accessories get none at all, though BaseValue
    // counts them.
    if (!info.characterName.empty()) AddRow(info.characterName, info.characterAbilityValue);
    if (!info.EvolutionBonusAbilityValue.empty()) AddRow(info.EvolutionBonusName, info.EvolutionBonusAbilityValue);
    if (!info.EquipmentAbilityValue1.empty()) AddRow(info.EquipmentName1, info.EquipmentAbilityValue1);
    if (!info.EquipmentAbilityValue2.empty()) AddRow(info.EquipmentName2, info.EquipmentAbilityValue2);
    if (!info.CostumeAbilityValue.empty()) AddRow(info.CostumeName, info.CostumeAbilityValue);
}

void UIAbilityDetailedInfo::SetAnimaEnhanceValue()
{
    if (!info.AnimaEnhanceValue.empty()) AddRow(TextOf("DIC_ANIMAENHANCE_VALUE_BUTTON"), info.AnimaEnhanceValue);
}

void UIAbilityDetailedInfo::UpdateCharacterPassiveSkill(
    int count, const std::string& name, bool isFixedValue, double effectValue)
{
    // Zero still adds a line; only a negative count leaves it out.
    if (count < 0) return;
    // With a base of 1234, a 10 percent skill gives 123.4 and shows 123, while a fixed 45.9 shows
    // 45.
    AddRow(
        name, std::to_string(TruncateTo<std::int32_t>(isFixedValue ? effectValue : BaseValue() * effectValue / 100)));
}

float UIAbilityDetailedInfo::BaseValue() const
{
    const auto number = [](const std::string& text) { return Parse<float>(text).value_or(0); };
    // Evolution and anima bonuses stay out of the sum, and empty texts count as 0.
    float sum = number(info.characterAbilityValue) + number(info.EquipmentAbilityValue1) +
                number(info.EquipmentAbilityValue2) + number(info.CostumeAbilityValue);
    for (const auto& ability : info.AccessoryAbilities) sum += number(ability.Value);
    return sum;
}

void UIAbilityDetailedInfo::AddRow(const std::string& name, const std::string& value)
{
    lines.emplace_back(name, value);
    // Refills the whole list, since lines holds every row added since SetUp.
    rows.Refill(grid, rowTemplate, lines,
        [](UIAbilityBasicInfo& row, const auto& line) { row.SetUp(line.first, line.second); });
}

} // namespace yondel
