/*
 * Lets sliders change the level, rarity and equipment of a set of character clones and shows the
 * stats that result. SetCheckStatsScreen stores the clones, picks the lowest form as the current
 * one and connects the sliders. A level or equipment change is written to the whole set, while a
 * rarity change just picks another clone as current. Each of these paths ends in
 * ResetCheckStatsScreen, which redraws from the current clone, so the clones must be stored before
 * any slider is connected.
 */
#include "characters/panels/check_stats_screen.h"

#include "battle/formations/battle_power_utility.h"
#include "characters/character_display.h"
#include "characters/character_inventory_info.h"
#include "characters/panels/ui_character_stats_cell.h"
#include "characters/stats/ability_info.h"
#include "core/containers.h"
#include "input_sound/input/press_gestures.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

using enum UICharacterStatsCell::LabelType;

/// The best choice up to the given rarity, or else the lowest one. `choices` are sorted by rarity.
template <class T, class RarityOf> const T& AtRarity(const std::vector<T>& choices, int rarity, RarityOf rarityOf)
{
    // The element before the first one above `rarity` is the highest that doesn't exceed it. With
    // rarities 3 and 5, asking for 4 gives 3, asking for 5 gives 5, and asking for 2 falls back to
    // 3. The list must not be empty, as the fallback dereferences its first element.
    const auto above = std::ranges::upper_bound(choices, rarity, {}, rarityOf);
    return above == choices.begin() ? *above : *(above - 1);
}

// A form without master data takes its rarity from an empty record instead of dereferencing null.
int RarityOfForm(const Shared<CharacterInventoryInfo>& form) { return OrEmpty(form->Data()).rarity; }
int RarityOfItem(const Row<ItemData>& item) { return item->rarity; }

} // namespace

CheckStatsScreen::CheckStatsScreen() = default;

void CheckStatsScreen::SetCheckStatsScreen(std::vector<Shared<CharacterInventoryInfo>> newForms)
{
    forms = std::move(newForms);
    current = forms.front();
    // Read once from the lowest form. The level slider keeps this range whichever form is picked
    // later.
    const auto highest = static_cast<int>(OrEmpty(current->MaxLimitBreakData()).maxLevel);
    SetTextKey(checkStatsMaxLevel, "DIC_CMN_MAX_FORMAT", highest);
    if (levelSliderCell) {
        levelSliderCell->SetUp(1, highest, DEFAULT);
        levelSliderCell->onUpdateSliderPoint = [this](int point) { OnUpdateLevelSliderValue(point); };
    }
    if (characterRaritySliderCell) {
        characterRaritySliderCell->SetUp(RarityOfForm(current), RarityOfForm(forms.back()), RARITY_FORMAT);
        characterRaritySliderCell->onUpdateSliderPoint = [this](int rarity) { OnUpdateRaritySliderValue(rarity); };
    }
    OfferEquipment(0, mainEquipmentSliderCell, mainEquipmentDataIcon);
    OfferEquipment(1, subEquipmentSliderCell, subEquipmentDataIcon);
    // Comes last and doesn't depend on a slider being present: it puts the clones at level 1, the
    // slider's lower end, and redraws with the equipment chosen above.
    OnUpdateLevelSliderValue(1);
}

void CheckStatsScreen::OfferEquipment(
    std::uint32_t slot, const Ref<UICharacterStatsCell>& slider, const Ref<UIItemDataIcon>& icon)
{
    // The slider selects by rarity alone, so one item per rarity is kept. The base character code
    // is looked up, which makes the choice independent of the form on display.
    auto choices =
        Distinct(ItemTableHelper::GetCharacterEquippableItems(current->BaseCharacterCode(), slot), &RarityOfItem);
    UIUtility::SetActive(slider, !choices.empty());
    UIUtility::SetActive(icon, !choices.empty());
    if (choices.empty()) return;
    std::ranges::sort(choices, {}, &RarityOfItem);
    // This outlives the call as the slider's callback, so it holds its own copies of the choices
    // and the icon. For items of rarity 3 and 5 the slider runs from 3 to 5, and at 4 the item of
    // rarity 3 stays on.
    const auto equip = [this, slot, icon, choices](int rarity) {
        const ItemData& item = *AtRarity(choices, rarity, &RarityOfItem);
        for (const auto& form : forms) form->SetEquipment(item, slot);
        if (icon) icon->Setup(item);
        ResetCheckStatsScreen();
    };
    // Puts on the lowest item at once, so the slot is filled even when there is no slider.
    equip(choices.front()->rarity);
    if (!slider) return;
    slider->SetUp(choices.front()->rarity, choices.back()->rarity, RARITY_FORMAT);
    slider->onUpdateSliderPoint = equip;
}

void CheckStatsScreen::OnUpdateLevelSliderValue(int point)
{
    for (const auto& form : forms) form->SetLevel(point);
    UIUtility::SetLabelText(checkStatsLevel, std::to_string(point));
    ResetCheckStatsScreen();
}

void CheckStatsScreen::OnUpdateRaritySliderValue(int rarity)
{
    // Changing the pointer is enough, because level and equipment were already given to the other
    // forms too.
    current = AtRarity(forms, rarity, &RarityOfForm);
    ResetCheckStatsScreen();
}

void CheckStatsScreen::ResetCheckStatsScreen()
{
    using enum AbilityItems;
    if (characterDataIcon) {
        characterDataIcon->IsShowQuestionMark = IsUnknownToLibrary(OrEmpty(current->Data()));
        characterDataIcon->Setup(current->Data());
    }
    rows.Fill({checkStatsTable, abilityBasicInfo}, *current,
        {HP, PhysicalAttack, MagicAttack, PhysicalDefense, MagicDefense});
    UIUtility::SetLabelText(
        checkStatsBattlePowerLabel, std::to_string(BattlePowerUtility::GetCharacterBattlePower(*current)));
}

} // namespace yondel
