/*
 * Fills a table with one row per stat of a character and, if asked, a breakdown beneath each row
 * that says where the value comes from. Fill remakes both lists from the same items, interleaves
 * them and then lets ShowBreakdowns apply the stored visibility and lay out the table. The helpers
 * before it collect the names and amounts as text. The table, the owner and the visibility persist
 * between calls; the last two decide whether the scroll position is kept.
 */
#include "characters/panels/ability_rows.h"

#include "characters/character_inventory_info.h"
#include "characters/stats/ability_info.h"
#include "characters/stats/character_stats_extensions.h"
#include "items/anima_accessories/accessory_inventory_info.h"
#include "items/equipment/equipment_inventory_info.h"
#include "ui/layout/cell_list.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

using Texts = CharacterStatsExtensions;
using Details = DetailedInfoItem;

// Amounts below 1 become empty text, so a source that adds nothing shows no 0.
std::string AmountText(std::int64_t amount) { return amount < 1 ? "" : std::to_string(amount); }

Details ShortDetails(const CharacterInventoryInfo& character, AbilityItems item)
{
    Details details;
    const bool isRate = AbilityRows::IsDamageItem(item);
    // For damage items the character's own name and value stay unset; only the equipment is
    // described.
    if (!isRate) {
        details.characterName = character.Name;
        details.characterAbilityValue = Texts::ToDisplayValue(character.ParameterInfo(), character, item);
    }
    const auto describe = [&](std::size_t slot, std::string& name, std::string& value) {
        if (slot >= character.EquipmentInventoryInfos().size()) return;
        const EquipmentInventoryInfo& worn = *character.EquipmentInventoryInfos()[slot];
        const std::int32_t amount = Texts::ToValue(worn.NowArmorParam(), item);
        name = OrEmpty(worn.Data()).name;
        // A rate of 5 goes through the percent format, while 0 falls to AmountText and stays
        // empty.
        value = isRate && amount >= 1 ? TextOf("DIC_CMN_PERCENT_FORMAT1", amount) : AmountText(amount);
    };
    describe(0, details.EquipmentName1, details.EquipmentAbilityValue1);
    describe(1, details.EquipmentName2, details.EquipmentAbilityValue2);
    return details;
}

Details FullDetails(const CharacterInventoryInfo& character, AbilityItems item)
{
    Details details = ShortDetails(character, item);
    // Relies on the order of the enumeration: items after Intelligence, such as Stamina, end with
    // the short details.
    if (item > AbilityItems::Intelligence) return details;
    details.EvolutionBonusName = TextOf("DIC_CHARACTER_MENU_STATUS_EVOLUTION_BONUS");
    details.EvolutionBonusAbilityValue = AmountText(Texts::ToIndividualValue(character, item));
    details.CostumeName = TextOf("DIC_CHARACTER_MENU_STATUS_COSTUME");
    // The fraction is cut before AmountText tests the amount, so a costume bonus of 0.8 shows
    // nothing.
    details.CostumeAbilityValue = AmountText(TruncateTo<std::int64_t>(character.CostumeParameterAdderInfo()[item]));
    for (const auto* ability : character.AccessoryUnlockedAbilities())
        if (EffectTypeToAbilityItems(ability->EffectType()) == item)
            details.AccessoryAbilities.push_back({std::string(OrEmpty(ability->Data()).name),
                Format("{0}", character.GetAccessoryAbilityAvailableEffectValue(*ability))});
    details.AnimaEnhanceValue = character.AnimaEnhanceValueDic()[item];
    return details;
}

void ShowBreakdown(UIAbilityDetailedInfo& view, const CharacterInventoryInfo& character, AbilityItems item, bool isFull)
{
    view.SetUp(isFull ? FullDetails(character, item) : ShortDetails(character, item));
    int count = 0;
    // `count` rises only for lines that match the item, so the line indices have no gaps.
    const auto addLine = [&](std::string_view name, std::uint32_t effectType, double value) {
        if (EffectTypeToAbilityItems(effectType) == item)
            view.UpdateCharacterPassiveSkill(count++, std::string(name), IsFixedEffect(effectType), value);
    };
    // The full view takes only skills of source type 0 from this list and adds the accessory
    // abilities itself below.
    for (const auto& skill : character.GetPassiveSkillDataListAfterAnimaEnhance())
        if (!isFull || skill->sourceType == 0) addLine(skill->name, skill->effectType, skill->effectValue);
    if (!isFull) return;
    for (const auto* ability : character.AccessoryUnlockedAbilities())
        addLine(OrEmpty(ability->Data()).name, ability->EffectType(),
            character.GetAccessoryAbilityAvailableEffectValue(*ability));
    view.SetAnimaEnhanceValue();
}

} // namespace

std::vector<AbilityItems> AbilityRows::AllItems()
{
    using enum AbilityItems;
    return {HP, PhysicalAttack, MagicAttack, PhysicalDefense, MagicDefense, Speed, Intelligence, DamageIncrease,
        DamageDecrease, Stamina, DuelCost, AiTarget};
}

bool AbilityRows::IsDisplayDamageRelationItem(AbilityItems item, const CharacterInventoryInfo& character)
{
    std::int64_t sum = 0;
    // Amounts are summed before the test, so +5 on one piece and -5 on another count as no
    // addition.
    for (const auto& worn : character.EquipmentInventoryInfos()) sum += Texts::ToValue(worn->NowArmorParam(), item);
    return sum > 0;
}

void AbilityRows::Fill(const Look& look, const CharacterInventoryInfo& character,
    const std::vector<AbilityItems>& items, Breakdown breakdown)
{
    table = look.table;
    if (!table || !look.row) return;
    rows.Refill(
        table, look.row, items, [&](UIAbilityBasicInfo& row, AbilityItems item) { row.SetUp(item, character); });
    if (breakdown == Breakdown::None || !look.breakdown)
        breakdowns.Clear();
    else
        breakdowns.Refill(table, look.breakdown, items, [&](UIAbilityDetailedInfo& details, AbilityItems item) {
            ShowBreakdown(details, character, item, breakdown == Breakdown::Full);
        });
    for (std::size_t i = 0; i < breakdowns.size(); ++i) { // places each breakdown under its row
        // Row 0 takes index 0 and its breakdown 1, row 1 takes 2 and 3. Both lists come from the
        // same `items`, so there is a row for each breakdown.
        rows[i].transform.SetIndex(static_cast<int>(2 * i));
        breakdowns[i].transform.SetIndex(static_cast<int>(2 * i + 1));
    }
    // The refilled breakdowns need the stored visibility again. Passing the unchanged flag doesn't
    // scroll.
    ShowBreakdowns(showsBreakdowns);
    const std::pair now(character.Serial, character.ItemCode);
    if (std::exchange(owner, now) != now) CellList<UIAbilityBasicInfo>::ShowFromStart(*table);
}

void AbilityRows::ShowBreakdowns(bool show)
{
    for (const auto& details : breakdowns) details->object.SetActive(show);
    // Without a table the flag isn't stored, so the next Fill applies the former one.
    if (!table) return;
    table->Reposition();
    if (std::exchange(showsBreakdowns, show) != show) CellList<UIAbilityBasicInfo>::ShowFromStart(*table);
    table->RequestReposition(); // again, after the breakdowns have laid out their lines
}

// The owner and the flag stay, so a later Fill for the same character doesn't scroll to the start.
void AbilityRows::Clear()
{
    rows.Clear();
    breakdowns.Clear();
}

} // namespace yondel
