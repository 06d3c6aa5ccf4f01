/*
 * Chooses which weapon toggles a character gets and passes their clicks on as events. The toggle
 * for both weapons governs the single ones: a click copies its value to them and leaves them
 * enabled only while it is on.
 */
#include "items/equipment/ui_equipment_slots.h"

#include "core/ui_utility.h"
#include "ui/widgets.h"

namespace yondel {

void UIEquipmentSlots::ShowSlotButtons(
    Row<CharacterData> charaData, const WeaponController* mainWeapon, const WeaponController* subWeapon)
{
    // A main value of 1 with a sub value of 2 shows MainSlot, if there is a main weapon, and
    // AllSlot, but not SubSlot.
    constexpr std::uint8_t alone = 1, together = 2;
    const auto& person = OrEmpty(OrEmpty(charaData).personData);
    UIUtility::SetActive(MainSlot, person.showsMainModel == alone && mainWeapon);
    UIUtility::SetActive(SubSlot, person.showsSubModel == alone && subWeapon);
    UIUtility::SetActive(AllSlot, person.showsMainModel == together || person.showsSubModel == together);
}

void UIEquipmentSlots::ResetSlotToggles()
{
    EnableSingleSlots(true);
    AllSlot->SetEnabled(true);
}

bool UIEquipmentSlots::IsAllSlotShown() const { return AllSlot->object.ActiveSelf(); }

// Without eventNotify the single toggles keep their values, and only their enabled state follows.
void UIEquipmentSlots::SetAllSlotState(bool state, bool eventNotify)
{
    AllSlot->SetValue(state, eventNotify);
    EnableSingleSlots(state);
}

void UIEquipmentSlots::SetMainSlotState(bool state) { MainSlot->SetValue(state, false); }
void UIEquipmentSlots::SetSubSlotState(bool state) { SubSlot->SetValue(state, false); }

void UIEquipmentSlots::EnableSingleSlots(bool enable)
{
    MainSlot->SetEnabled(enable);
    SubSlot->SetEnabled(enable);
}

void UIEquipmentSlots::OnClickSlot1Toggle() { OnClickMainSlot(MainSlot->Value()); }
void UIEquipmentSlots::OnClickSlot2Toggle() { OnClickSubSlot(SubSlot->Value()); }

void UIEquipmentSlots::OnClickSlotAllToggle()
{
    const bool state = AllSlot->Value();
    EnableSingleSlots(state);
    // Both are set without notification, so listeners hear of the change once, through
    // OnClickAllSlot.
    SetMainSlotState(state);
    SetSubSlotState(state);
    OnClickAllSlot(state);
}

} // namespace yondel
