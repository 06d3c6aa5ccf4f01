/*
 * Fills one of the sliding menus with the data of a facility and passes its button clicks on. Show
 * sets the name, locks, badge and buttons in one go, using FacilityUses for the use buttons. The
 * click handlers decide nothing themselves; they forward to the editor's FacilitySelection, which
 * checks whether a button may act.
 */
#include "yondel/facilities/menus/selected_menu.h"

#include "core/settings/game_settings_helper.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "ui/widget/badge.h"
#include "ui/widgets.h"
#include "yondel/facilities/menus/facility_selection.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"

namespace yondel {

SelectedMenu::SelectedMenu() = default;

void SelectedMenu::Show(const FacilityObjectData& facility, const std::string& name, std::uint32_t yondelLevel)
{
    const YondelFacilityData& data = OrEmpty(facility.MasterData);
    const bool evolves = data.evolutionCode != 0;
    const auto next = YondelFacilityTableHelper::GetItem(data.evolutionCode);
    // Needed because closing the menu disabled these buttons.
    SwitchButtonStatus(true);
    UIUtility::SetLabelText(SelectedFacilityNameLabel, name);
    UIUtility::SetActive(SelectedMenuBuildUpButton, evolves);
    // The same comparison as in OnSelectedMenuClickBuildUp: a stage that unlocks at 5 shows the
    // lock at level 4 but not at level 5.
    UIUtility::SetActive(SelectedMenuBuildUpLockObject, next && next->evolitionUnlockYondelLevel > yondelLevel);
    buildUpBadge->SetVisible(evolves && ItemInventoryModel::Get().IsCanEvolutionYondelParts(data.evolutionCostCode, 0));
    // Visits all the buttons, so that those left from the previously shown facility are hidden.
    for (std::size_t index = 0; index < useButtons.size(); ++index) ShowUseButton(facility, index);
    UIUtility::SetActive(SelectedMenuWarehouseButton, facility.EffectType() == FacilityEffect::core);
    UIUtility::SetActive(SelectedMenuStoreButton, data.storeable);
}

void SelectedMenu::ShowUseButton(const FacilityObjectData& facility, std::size_t index)
{
    const auto button = index < GameSettingsHelper::YondelFacilityUseButtonMaxNum
                            ? FacilityUses::ButtonOf(facility, index)
                            : std::nullopt;
    UIUtility::SetActive(useButtons[index], button.has_value());
    if (!button) return;
    // The lock, sprite and label lists may be shorter than useButtons, so each is checked by
    // itself.
    if (index < useLocks.size()) UIUtility::SetActive(useLocks[index], button->isLocked);
    if (index < useSprites.size()) UIUtility::SetSprite(useSprites[index], button->spriteName);
    if (index < useLabels.size())
        SetTextKey(
            useLabels[index], button->labelKey.empty() ? "DIC_YONDEL_FACILITY_BUTTON_NAME_USE" : button->labelKey);
}

// Leaves the build-up button alone; its visibility and lock are set by Show.
void SelectedMenu::SwitchButtonStatus(bool isEnabled)
{
    for (const auto& button : useButtons) UIUtility::EnableButton(button, isEnabled);
    UIUtility::EnableButton(SelectedMenuStoreButton, isEnabled);
    UIUtility::EnableButton(SelectedMenuMoveButton, isEnabled);
    UIUtility::EnableButton(SelectedMenuWarehouseButton, isEnabled);
}

UIButton* SelectedMenu::GetSelectedMenuUseButton(std::size_t index) const
{
    return index < useButtons.size() ? useButtons[index].Get() : nullptr;
}

// Searches upwards on each call, so the menu must sit below a UIYondelFacilityEdit in the object
// tree.
FacilitySelection& SelectedMenu::Selection() const
{
    return *Ref<UIYondelFacilityEdit>(object.Above<UIYondelFacilityEdit>())->selection;
}
void SelectedMenu::OnSelectedMenuClickBuildUp() { Selection().OnSelectedMenuClickBuildUp(); }
void SelectedMenu::OnSelectedMenuClickInfo() { Selection().OnSelectedMenuClickInfo(); }
// The index has to be the button's position in useButtons, because ButtonOf and Use share that
// numbering.
void SelectedMenu::OnSelectedMenuClickUse(int index)
{
    Selection().OnSelectedMenuClickUse(static_cast<std::size_t>(index));
}
void SelectedMenu::OnSelectedMenuClickWarehouse() { Selection().OnSelectedMenuClickWarehouse(); }
void SelectedMenu::OnSelectedMenuClickMove() { Selection().OnSelectedMenuClickMove(); }
void SelectedMenu::OnSelectedMenuClickStore() { Selection().OnSelectedMenuClickStore(); }
void SelectedMenu::OnSelectedMenuClickReplace() { Selection().OnSelectedMenuClickReplace(); }

} // namespace yondel
