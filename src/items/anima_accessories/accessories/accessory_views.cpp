/*
 * Fills the widgets that show accessories: ability rows, the common info panel, inventory tiles
 * and the list of effect totals. The panel passes each of its ability rows the set of abilities
 * against which limits are counted, so the same accessory can be marked differently when worn and
 * when viewed alone. Panel and tile both lead to the detail dialog.
 */
#include "items/anima_accessories/accessories/accessory_views.h"

#include "characters/character_inventory_info.h"
#include "input_sound/input/press_gestures.h"
#include "items/anima_accessories/accessories/accessory_rules.h"
#include "items/anima_accessories/accessories/ui_accessory_detail_window.h"
#include "items/icons/ui_item_data_icon.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive, UIUtility::SetLabelText;

void UIAccessoryAbilityListCell::Setup(
    const AccessoryInventoryAbilityModel& ability, const AccessoryAbilities& population)
{
    const AccessoryAbilityData& data = OrEmpty(ability.Data());
    // The threshold itself counts as high: with a minimum of 5, a value of 5 is emphasized and 4
    // is not. The name's emphasis depends on isEmphasis alone.
    const bool isHigh = data.emphasisValueMin <= double{ability.EffectValue};
    SetTextKey(nameLabel,
        data.isEmphasis ? "DIC_ACCESSORIES_ABILITY_NAME_FORMAT_EMPHASIS"
                        : "DIC_ACCESSORIES_ABILITY_NAME_FORMAT_DEFAULT",
        data.name);
    SetLabelText(
        valueLabel, AddSuffixValueLabel(ability, TextOf(isHigh ? "DIC_ACCESSORIES_ABILITY_VALUE_FORMAT_EMPHASIS"
                                                               : "DIC_ACCESSORIES_ABILITY_VALUE_FORMAT_DEFAULT",
                                                     ability.EffectValue)));
    SetLabelText(descriptionLabel, std::string(data.description));
    SetTextKey(unlockLevel, "DIC_ACCESSORIES_ABILITY_UNLOCK_LEVEL_FORMAT", ability.UnlockLevel());
    SetActive(unlockLevel, !ability.IsUnlocked());
    // A locked ability gets no mark, even if unlocked ones in the population already exceed the
    // limit of its effect.
    SetActive(overLimitSymbol,
        ability.IsUnlocked() && AccessoryInventoryAbilityModel::IsOverLimit(population, ability.EffectType()));
}

// Sets every part that Setup sets, so a cell that showed a known ability before keeps nothing of
// it.
void UIAccessoryAbilityListCell::SetupAbilityEmpty()
{
    SetTextKey(nameLabel, "DIC_ACCESSORIES_ABILITY_SECRET_NAME");
    SetTextKey(valueLabel, "DIC_ACCESSORIES_ABILITY_SECRET_VALUE");
    SetLabelText(descriptionLabel, "");
    SetActive(unlockLevel, false);
    SetActive(overLimitSymbol, false);
}

void UIAccessoryCommonInfo::Setup(const Shared<AccessoryInventoryInfo>& accessory, const CharacterInventoryInfo* wearer)
{
    accessoryInventoryInfo = accessory;
    isWorn = wearer != nullptr;
    icon->Show(accessory->Data(), {.level = accessory->Level()});
    // Removes a number left by an earlier SetupWithNumber.
    icon->SetSelectNumber({});
    SetLabelText(nameLabel, std::string(OrEmpty(accessory->Data()).name));
    const AccessoryAbilities population =
        wearer ? wearer->AccessoryUnlockedAbilities() : accessory->UnlockedAbilities();
    // Cells beyond the abilities are hidden: with four cells and two abilities, places 2 and 3 go.
    // Abilities beyond the cells are not shown.
    for (std::size_t place = 0; place < abilityCells.size(); ++place) {
        SetActive(abilityCells[place], place < accessory->Abilities.size());
        if (place < accessory->Abilities.size()) abilityCells[place]->Setup(accessory->Abilities[place], population);
    }
}

void UIAccessoryCommonInfo::SetupWithNumber(const Shared<AccessoryInventoryInfo>& accessory, int number)
{
    // Has to come before the number is set, because Setup clears it.
    Setup(accessory);
    icon->SetSelectNumber(number);
}

void UIAccessoryCommonInfo::ShowDetail()
{
    // Does nothing until Setup has supplied an accessory.
    if (accessoryInventoryInfo) UIAccessoryDetailDialog::Create(accessoryInventoryInfo, isWorn);
}

void UIAccessorySelectCell::OnCreate()
{
    // The button is optional in the layout.
    if (!holdPressButton) return;
    holdPressButton->SetActionHoldPress(*this, [this] {
        // The item is read at the time of the press, so a tile that has been given another item
        // opens the right one. Items of other kinds give null and open nothing.
        if (const auto accessory = Item().As<AccessoryInventoryInfo>())
            UIAccessoryDetailDialog::Create(accessory, false);
    });
}

void UIAccessoryAbilityLimitListCell::Setup(const AccessoryAbilityTotalEffectModel& total)
{
    nameLabel->SetText(total.AbilityName());
    SetTextKey(ratioLabel, "DIC_ACCESSORIES_ABILITY_LIMIT_PERCENTAGE", total.Value, total.LimitValue());
    SetActive(overLimitSymbol, total.IsOverLimit());
}

// Makes one row for each total, in the order of the list.
void UIAccessoryAbilityLimitConfirmationWindow::Setup(const std::vector<AccessoryAbilityTotalEffectModel>& totals)
{
    cells.Fill(table, cellPrefab, totals, &UIAccessoryAbilityLimitListCell::Setup);
}

} // namespace yondel
