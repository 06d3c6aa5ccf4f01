#pragma once
#include "items/equipment/equipment_inventory_info.h"
#include "items/equipment/runes/rune_refund_dialog.h"

namespace yondel {

/// Asks before one rune, or all runes, are removed from a board.
class UIRuneResetConfirmDialog : public RuneRefundDialog {
public:
    /// Opens nothing for an item that nobody wears.
    static void OpenFor(const EquipmentInventoryInfo& item, std::optional<std::uint32_t> boardSlot = {});
    /// Without a slot it asks about all runes.
    void SetUp(std::uint8_t wornSlot, std::uint32_t wearerSerial, std::optional<std::uint32_t> slotOfBoard);
    void OnClickConfirm();

private:
    Field<Ref<UILabel>> titleLabel{"titleLabel"};
    Field<std::string> titleResetKey{"titleResetKey"}, titleRemoveKey{"titleRemoveKey"};
    Field<Ref<UIButton>> confirmRemoveAllButton{"confirmRemoveAllButton"},
        confirmRemoveIndividuallyButton{"confirmRemoveIndividuallyButton"};
    Handlers<&UIRuneResetConfirmDialog::OnClickConfirm> handlers;

    std::uint32_t characterSerial = 0;
    std::uint8_t equipSlot = 0;
    std::optional<std::uint32_t> boardSlot;
};

} // namespace yondel
