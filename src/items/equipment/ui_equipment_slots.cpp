#include "items/equipment/ui_equipment_slots.h"

#include "engine/log.h"

namespace yondel {

void UIEquipmentSlots::ShowSlotButtons(Row<CharacterData>, const WeaponController*, const WeaponController*)
{
    NOT_BUILT_YET();
}
void UIEquipmentSlots::ResetSlotToggles() { NOT_BUILT_YET(); }
bool UIEquipmentSlots::IsAllSlotShown() const { NOT_BUILT_YET(false); }
void UIEquipmentSlots::SetAllSlotState(bool, bool) { NOT_BUILT_YET(); }
void UIEquipmentSlots::SetMainSlotState(bool) { NOT_BUILT_YET(); }
void UIEquipmentSlots::SetSubSlotState(bool) { NOT_BUILT_YET(); }

} // namespace yondel
