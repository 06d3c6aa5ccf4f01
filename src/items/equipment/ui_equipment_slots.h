#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

class WeaponController;

/// The toggles that show and hide the weapons of a character's model: one for each weapon, and one for both.
class UIEquipmentSlots final : public YondelBehaviour {
public:
    Event<bool> OnClickMainSlot, OnClickSubSlot, OnClickAllSlot;

    void ShowSlotButtons(
        Row<CharacterData> charaData, const WeaponController* mainWeapon, const WeaponController* subWeapon);
    void ResetSlotToggles();
    bool IsAllSlotShown() const;
    void SetAllSlotState(bool state, bool eventNotify);
    void SetMainSlotState(bool state);
    void SetSubSlotState(bool state);

    void OnClickSlot1Toggle();
    void OnClickSlot2Toggle();
    void OnClickSlotAllToggle();

private:
    void EnableSingleSlots(bool enable);

    Field<Ref<UIToggle>> MainSlot{"MainSlot"}, SubSlot{"SubSlot"}, AllSlot{"AllSlot"};
    Handlers<&UIEquipmentSlots::OnClickSlot1Toggle, &UIEquipmentSlots::OnClickSlot2Toggle,
        &UIEquipmentSlots::OnClickSlotAllToggle>
        handlers;
};

} // namespace yondel
