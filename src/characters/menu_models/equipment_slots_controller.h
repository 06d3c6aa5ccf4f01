#pragma once
#include "core/ui_utility.h"
#include "core/yondel_behaviour.h"
#include "items/equipment/ui_equipment_slots.h"

namespace yondel {

class CharacterInventoryInfo;
class WeaponController;
class YondelObjectData;

/// Buttons beside a hero's model that hide its weapons. The choice is stored per hero and also applies in the field.
class EquipmentSlotsController final : public YondelBehaviour {
public:
    /// Call this for each new model.
    void Initialize(const CharacterInventoryInfo& charaInfo, const YondelObjectData& shownFigure);
    void ShowWeapon(SlotSwitchType slotType, bool isShow);

    void OnClickSlot1Toggle(bool on) { ShowWeapon(SlotSwitchType::Main, on); }
    void OnClickSlot2Toggle(bool on) { ShowWeapon(SlotSwitchType::Sub, on); }
    void OnClickSlotAllToggle(bool on);

private:
    WeaponController* GetWeapon(SlotSwitchType type) const;
    void SetUpToggles(const CharacterInventoryInfo& charaInfo, bool showsMain, bool showsSub);

    Field<Ref<UIEquipmentSlots>> equipmentSlotsView{"equipmentSlotsView"};
    std::uint64_t baseCharacterCode = 0;
    Ref<const YondelObjectData> figure;
};

} // namespace yondel
