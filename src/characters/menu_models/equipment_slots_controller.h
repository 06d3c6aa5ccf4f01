#pragma once
#include "core/ui_utility.h"
#include "core/yondel_behaviour.h"
#include "items/equipment/ui_equipment_slots.h"

namespace yondel {

class CharacterInventoryInfo;
class WeaponController;
class YondelObjectData;

/// Beside a hero's model: lets the player put his weapons away. The choice is remembered for the hero, and holds in
/// the field too.
class EquipmentSlotsController final : public YondelBehaviour {
public:
    /// For each model that is shown.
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
