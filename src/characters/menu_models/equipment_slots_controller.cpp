/*
 * Shows or hides the weapons of a hero's model and keeps the toggle buttons in line with the
 * stored choice. Initialize reads the stored state for both slots, applies it to the new model and
 * then sets up the buttons. Each later click goes through ShowWeapon, which changes the model,
 * stores the choice and informs the field.
 */
#include "characters/menu_models/equipment_slots_controller.h"

#include "characters/character_inventory_info.h"
#include "field/objects/field_manager.h"
#include "field/objects/yondel_object_data.h"
#include "field/presentation/weapon_controller.h"
#include "items/equipment/ui_equipment_slots.h"

#include "engine/scene_object.h"

namespace yondel {

void EquipmentSlotsController::Initialize(const CharacterInventoryInfo& charaInfo, const YondelObjectData& shownFigure)
{
    baseCharacterCode = charaInfo.BaseCharacterCode();
    figure = &shownFigure;
    const bool showsMain = Utility::GetCharacterSlotShowState(baseCharacterCode, SlotSwitchType::Main);
    const bool showsSub = Utility::GetCharacterSlotShowState(baseCharacterCode, SlotSwitchType::Sub);
    ShowWeapon(SlotSwitchType::Main, showsMain);
    ShowWeapon(SlotSwitchType::Sub, showsSub);
    if (equipmentSlotsView) SetUpToggles(charaInfo, showsMain, showsSub);
}

void EquipmentSlotsController::SetUpToggles(const CharacterInventoryInfo& charaInfo, bool showsMain, bool showsSub)
{
    UIEquipmentSlots& view = *equipmentSlotsView;
    // Initialize runs for each new model, so old handlers must go first or one click would be
    // handled twice. They are added again only after the toggles are set, so setting them can't
    // act as a click.
    for (auto* event : {&view.OnClickMainSlot, &view.OnClickSubSlot, &view.OnClickAllSlot}) event->RemoveAll(*this);
    view.ShowSlotButtons(charaInfo.Data(), GetWeapon(SlotSwitchType::Main), GetWeapon(SlotSwitchType::Sub));
    view.ResetSlotToggles();
    // The common toggle is on if at least one weapon is shown, for example with main hidden and
    // sub visible.
    if (view.IsAllSlotShown()) view.SetAllSlotState(showsMain || showsSub, false);
    view.SetMainSlotState(showsMain);
    view.SetSubSlotState(showsSub);
    view.OnClickMainSlot.Add<&EquipmentSlotsController::OnClickSlot1Toggle>(*this);
    view.OnClickSubSlot.Add<&EquipmentSlotsController::OnClickSlot2Toggle>(*this);
    view.OnClickAllSlot.Add<&EquipmentSlotsController::OnClickSlotAllToggle>(*this);
}

WeaponController* EquipmentSlotsController::GetWeapon(SlotSwitchType type) const
{
    if (!figure) return nullptr;
    const auto [main, sub] = figure->GetWeapons();
    return (type == SlotSwitchType::Main ? main : sub).Get();
}

void EquipmentSlotsController::ShowWeapon(SlotSwitchType slotType, bool isShow)
{
    WeaponController* weapon = GetWeapon(slotType);
    // With no weapon in the slot, or one already in the wanted state, nothing is stored and the
    // field isn't updated.
    if (!weapon || weapon->object.ActiveSelf() == isShow) return;
    figure->ShowWeapon(*weapon, isShow);
    Utility::SetCharacterSlotShowState(baseCharacterCode, slotType, isShow);
    if (const auto& field = FieldManager::GetInstance()) field->UpdateSlotShowState();
}

void EquipmentSlotsController::OnClickSlotAllToggle(bool on)
{
    ShowWeapon(SlotSwitchType::Main, on);
    ShowWeapon(SlotSwitchType::Sub, on);
}

} // namespace yondel
