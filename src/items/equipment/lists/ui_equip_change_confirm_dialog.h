/*
 * Declares the question shown before a worn item is exchanged, built on the dialog that displays
 * the rune refund.
 */
#pragma once
#include "items/equipment/equipment_inventory_info.h"
#include "items/equipment/runes/rune_refund_dialog.h"

namespace yondel {

/// Asks before a worn item is replaced, which removes its runes.
class UIEquipChangeConfirmDialog : public RuneRefundDialog {
public:
    using Equipment = Shared<EquipmentInventoryInfo>;
    void SetUp(const Equipment& oldInfo, const Equipment& newInfo, std::uint8_t equipSlot,
        const Shared<CharacterInventoryInfo>& wearer);
    // Runs on confirmation, before the request and even if the item turns out to be gone, so it
    // doesn't signal a successful change.
    std::function<void()> confirmCallback;

    void OnClickConfirm();
    UIButton* GetConfirmButton() const { return confirmButton.Get(); }

private:
    Field<Ref<UIItemDataIcon>> oldEquipIcon{"oldEquipIcon"}, newEquipIcon{"newEquipIcon"};
    Field<Ref<UILabel>> oldEquipNameLabel{"oldEquipNameLabel"}, newEquipNameLabel{"newEquipNameLabel"};
    Field<Ref<UIButton>> confirmButton{"confirmButton"};
    Handlers<&UIEquipChangeConfirmDialog::OnClickConfirm> handlers;

    // Only the code is kept, not the item, so that ownership is looked up afresh on confirmation.
    std::uint64_t newItemCode = 0;
    std::uint8_t slot = 0;
    Shared<CharacterInventoryInfo> characterInfo;
};

} // namespace yondel
