#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

#include "engine/event.h"

namespace yondel {

class WeaponController;

/// The toggles that show and hide the weapons of a character's model.
class UIEquipmentSlots final : public YondelBehaviour {
public:
    Event<bool> OnClickMainSlot, OnClickSubSlot, OnClickAllSlot;

    void ShowSlotButtons(
        Row<CharacterData> charaData, const WeaponController* mainWeapon, const WeaponController* subWeapon);
    void ResetSlotToggles();
    /// Whether the object of AllSlot is active.
    bool IsAllSlotShown() const;
    void SetAllSlotState(bool state, bool eventNotify);
    void SetMainSlotState(bool state);
    void SetSubSlotState(bool state);
};

} // namespace yondel
