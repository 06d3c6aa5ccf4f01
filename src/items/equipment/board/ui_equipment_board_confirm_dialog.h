#pragma once
#include "items/equipment/equipment_inventory_info.h"
#include "items/spending/gold_cost.h"
#include "ui/window/field_window.h"

#include <span>

namespace yondel {

class UICampaignBand;

/// Shows what opening a slot would cost, or why it can't be opened, as the server's reply to a dry run says. For an
/// open slot it offers to remove the rune.
class UIEquipmentBoardConfirmDialog : public FieldWindow {
public:
    using SlotCodes = std::span<const std::uint32_t>;
    /// The key of the text that explains a refusal.
    static std::string ResultKey(std::uint32_t result);

    /// Called to open the slot, and for another dry run whenever the inventory changes.
    std::function<void(std::uint32_t slotCode, bool dryRun, std::uint32_t campaignCode)> confirmCallback;
    void SetUp(const Shared<EquipmentInventoryInfo>& equipment, std::uint32_t slot, SlotCodes openSlots,
        std::uint32_t result, bool isViewing, Row<CampaignData> campaign);
    /// Shows the reply to another dry run.
    void UpdateMaterialAndStatus(std::uint32_t result, SlotCodes openSlots);
    std::uint32_t SlotCode() const { return slotCode; }

    void OnClickConfirm();
    void OnClickRemove();
    void OnClickEquipLimitBreak();
    void OnClickCancel() { Close(); }
    UIButton* GetConfirmButton() const { return ConfirmButton.Get(); }
    UIButton* GetCancelButton() const { return CancelButton.Get(); }

private:
    void OnAppear() override;
    void OnDisappear() override { confirmCallback = nullptr; }
    void SetMaterialCell();
    void SetDescription();
    void SetButonStatus();

    Field<Ref<UILabel>> ResultLabel{"ResultLabel"}, RemoveLabel{"RemoveLabel"}, RemoveAlertLabel{"RemoveAlertLabel"},
        MultipleOpenLabel{"MultipleOpenLabel"}, NameLabel{"NameLabel"}, DescriptionLabel{"DescriptionLabel"},
        OwnedItemLabel{"OwnedItemLabel"}, RequiredGold{"RequiredGold"}, ConfirmButtonLabel{"ConfirmButtonLabel"};
    Field<Ref<SceneObject>> GoldRoot{"GoldRoot"}, MaterialRoot{"MaterialRoot"};
    Field<Ref<UIButton>> ConfirmButton{"ConfirmButton"}, EquipLimitBreakButton{"EquipLimitBreakButton"},
        CancelButton{"CancelButton"}, RemoveButton{"RemoveButton"};
    Field<Ref<UIItemDataIcon>> MaterialIcon{"MaterialIcon"};
    Field<Ref<UINotificationBadgeController>> badgeController{"badgeController"};
    Field<Ref<UICampaignBand>> campaignBand{"campaignBand"};
    Handlers<&UIEquipmentBoardConfirmDialog::OnClickConfirm, &UIEquipmentBoardConfirmDialog::OnClickRemove,
        &UIEquipmentBoardConfirmDialog::OnClickEquipLimitBreak, &UIEquipmentBoardConfirmDialog::OnClickCancel>
        handlers;

    Shared<EquipmentInventoryInfo> inventoryInfo;
    Row<CampaignData> campaignData;
    GoldCost cost;
    std::uint32_t slotCode = 0, resultCode = 0;
    bool isViewerMode = false;
};

} // namespace yondel
