#include "characters/menu_models/equipment_slots_controller.h"

#include "characters/character_inventory_info.h"
#include "field/effects/attached/effect_transform_controller.h"
#include "field/effects/effect_controller.h"
#include "field/objects/field_manager.h"
#include "field/presentation/weapon_controller.h"
#include "items/equipment/ui_equipment_slots.h"

#include "engine/scene_object.h"

namespace yondel {

void EquipmentSlotsController::Initialize(const CharacterInventoryInfo& charaInfo,
    std::vector<Ref<WeaponController>> shownWeapons, std::vector<EquipmentAttachedEffect> shownWeaponEffects)
{
    baseCharacterCode = charaInfo.BaseCharacterCode();
    weapons = std::move(shownWeapons);
    weaponEffects = std::move(shownWeaponEffects);
    const bool showsMain = Utility::GetCharacterSlotShowState(baseCharacterCode, SlotSwitchType::Main);
    const bool showsSub = Utility::GetCharacterSlotShowState(baseCharacterCode, SlotSwitchType::Sub);
    ShowWeapon(SlotSwitchType::Main, showsMain);
    ShowWeapon(SlotSwitchType::Sub, showsSub);
    if (equipmentSlotsView) SetUpToggles(charaInfo, showsMain, showsSub);
}

void EquipmentSlotsController::SetUpToggles(const CharacterInventoryInfo& charaInfo, bool showsMain, bool showsSub)
{
    UIEquipmentSlots& view = *equipmentSlotsView;
    for (auto* event : {&view.OnClickMainSlot, &view.OnClickSubSlot, &view.OnClickAllSlot}) event->RemoveAll(*this);
    view.ShowSlotButtons(charaInfo.Data(), GetWeapon(SlotSwitchType::Main), GetWeapon(SlotSwitchType::Sub));
    view.ResetSlotToggles();
    if (view.IsAllSlotShown()) view.SetAllSlotState(showsMain || showsSub, false);
    view.SetMainSlotState(showsMain);
    view.SetSubSlotState(showsSub);
    view.OnClickMainSlot.Add<&EquipmentSlotsController::OnClickSlot1Toggle>(*this);
    view.OnClickSubSlot.Add<&EquipmentSlotsController::OnClickSlot2Toggle>(*this);
    view.OnClickAllSlot.Add<&EquipmentSlotsController::OnClickSlotAllToggle>(*this);
}

WeaponController* EquipmentSlotsController::GetWeapon(SlotSwitchType type) const
{
    const auto found =
        std::ranges::find_if(weapons, [&](const auto& weapon) { return weapon && weapon->SwitchType == type; });
    return found == weapons.end() ? nullptr : found->Get();
}

void EquipmentSlotsController::ShowWeapon(SlotSwitchType slotType, bool isShow)
{
    WeaponController* weapon = GetWeapon(slotType);
    if (!weapon || weapon->object.ActiveSelf() == isShow) return;
    weapon->object.SetActive(isShow);
    for (const auto& [effect, modelId] : weaponEffects)
        if (modelId == weapon->ModelId && effect && effect->myEffectCtrl && !effect->myEffectCtrl->IsDormancy())
            effect->SetTemporaryHide(!isShow);
    Utility::SetCharacterSlotShowState(baseCharacterCode, slotType, isShow);
    if (const auto& field = FieldManager::GetInstance()) field->UpdateSlotShowState();
}

void EquipmentSlotsController::OnClickSlotAllToggle(bool on)
{
    ShowWeapon(SlotSwitchType::Main, on);
    ShowWeapon(SlotSwitchType::Sub, on);
}

} // namespace yondel
