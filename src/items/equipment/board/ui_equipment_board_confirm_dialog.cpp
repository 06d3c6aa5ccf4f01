/*
 * Shows what opening one slot would cost or why it's refused, and passes the player's choice on.
 * SetUp stores the item, the slot and the campaign and then calls UpdateMaterialAndStatus, which
 * the board also calls for later replies about the same slot. The result kept in resultCode
 * decides which texts and buttons appear and what the confirm button does. The opening itself is
 * left to the board, which is reached through confirmCallback.
 */
#include "items/equipment/board/ui_equipment_board_confirm_dialog.h"

#include "items/equipment/equipment_board_info.h"
#include "items/equipment/limit_break/ui_equipment_limit_break_window.h"
#include "items/equipment/runes/rune_price.h"
#include "items/equipment/runes/ui_rune_reset_confirm_dialog.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/ui_sell_gold_item_window.h"
#include "masterdata/helpers/item_table_helper.h"
#include "menus/campaigns/ui_campaign_band.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {
namespace {

using ConfirmDialog = UIEquipmentBoardConfirmDialog;
using UIUtility::SetActive;

constexpr std::uint32_t success = enum_result_state::success,
                        isOpenAlready = enum_result_state::error_equipmentboard_opened,
                        lacksLevel = enum_result_state::error_equipmentboard_limited_level,
                        lacksRunes = enum_result_state::error_equipmentboard_notenough_material,
                        lacksGold = enum_result_state::error_equipmentboard_notenough_gold;

} // namespace

std::string ConfirmDialog::ResultKey(std::uint32_t result)
{
    // These results have the texts number 1 to 6; any other result has the text with its own number.
    constexpr std::uint32_t numbered[] = {isOpenAlready, lacksLevel, lacksRunes, lacksGold,
        enum_result_state::error_equipmentboard_parentslot_noopen, enum_result_state::error_campaign_code};
    const auto found = std::ranges::find(numbered, result);
    // lacksRunes is at index 2 and so gives the text number 3.
    return "DIC_EQUIP_BOARD_RESULT_MSG_" + std::to_string(found != std::end(numbered) ? found - numbered + 1 : result);
}

void ConfirmDialog::OnAppear()
{
    cost.Connect(RequiredGold);
    // The change may alter the answer, for example when gold was missing. The new reply comes back
    // through UpdateMaterialAndStatus.
    Hear(ItemInventoryModel::Get().OnInventoryUpdated,
        [this] { SafeInvoke(confirmCallback, slotCode, true, OrEmpty(campaignData).Code); });
}

void ConfirmDialog::SetUp(const Shared<EquipmentInventoryInfo>& equipment, std::uint32_t slot, SlotCodes openSlots,
    std::uint32_t result, bool isViewing, Row<CampaignData> campaign)
{
    inventoryInfo = equipment;
    slotCode = slot;
    isViewerMode = isViewing;
    campaignData = result != isOpenAlready ? campaign : nullptr;
    SetActive(campaignBand, bool(campaignData));
    campaignBand->SetUp(campaignData);
    UpdateMaterialAndStatus(result, openSlots);
}

void ConfirmDialog::UpdateMaterialAndStatus(std::uint32_t result, SlotCodes openSlots)
{
    // Comes first, as the three methods called at the end read it.
    resultCode = result;
    // A refusal may name no slots.
    const SlotCodes paidSlots = openSlots.empty() ? SlotCodes(&slotCode, 1) : openSlots;
    cost.Show(RunePrice(PriceOf(inventoryInfo->equipmentBoardInfo->SlotsOf(paidSlots)), campaignData));
    SetActive(GoldRoot, result != isOpenAlready);
    SetActive(MultipleOpenLabel, result == success && openSlots.size() > 1);
    SetMaterialCell();
    SetDescription();
    SetButonStatus();
}

void ConfirmDialog::SetMaterialCell()
{
    // Only the runes of the slot itself are looked at, even if the price covers further slots, and
    // the first with a count other than zero is shown.
    const auto materials = MaterialsOf(inventoryInfo->equipmentBoardInfo->SlotsOf({&slotCode, 1}));
    const auto first = std::ranges::find_if(materials, [](const ItemCountData& item) { return item.count != 0; });
    SetActive(MaterialRoot, first != materials.end());
    if (first == materials.end()) return;

    const auto rune = StackedItemTableHelper::GetStackItem(first->code, true);
    MaterialIcon->Show(rune, {.isAcquirable = true});
    NameLabel->SetText(std::string(rune->name));
    DescriptionLabel->SetText(std::string(rune->description));
    OwnedItemLabel->SetText(std::to_string(ItemInventoryModel::Get().GetPossessionCount(first->code)));
    if (!badgeController) return;
    badgeController->SetVisible(resultCode == lacksRunes && !StackedItemTableHelper::IsUniqueItem(first->code));
    if (auto* badge = badgeController->Badge()) badge->SetType(UINotificationBadge::BadgeType::Special);
}

void ConfirmDialog::SetDescription()
{
    const std::string text = isViewerMode            ? TextOf("DIC_EQUIP_BOARD_RESULT_VIEWER_MODE")
                             : resultCode != success ? TextOf(ResultKey(resultCode))
                                                     : "";
    const bool isAboutRemoval = !isViewerMode && resultCode == isOpenAlready;
    auto removal = isAboutRemoval ? Split(text, "\n") : std::vector<std::string_view>();
    // The text for an open slot is split at its line break into a message and a warning. Resizing
    // gives exactly two entries, so a text of one line leaves the warning empty, and for other
    // results both labels are cleared.
    removal.resize(2);
    ResultLabel->SetText(isAboutRemoval ? "" : text);
    RemoveLabel->SetText(std::string(removal[0]));
    RemoveAlertLabel->SetText(std::string(removal[1]));
}

void ConfirmDialog::SetButonStatus()
{
    // Exactly one of these three buttons is visible: lacksLevel leads to the limit break, an open
    // slot to the removal, and every other result to the confirm button.
    SetActive(ConfirmButton, resultCode != lacksLevel && resultCode != isOpenAlready);
    SetActive(EquipLimitBreakButton, resultCode == lacksLevel);
    SetActive(RemoveButton, resultCode == isOpenAlready);
    // lacksGold keeps the button usable, as a click then opens the sale of items for gold.
    ConfirmButton->SetEnabled(!isViewerMode && (resultCode == success || resultCode == lacksGold));
    SetTextKey(ConfirmButtonLabel, resultCode == lacksGold ? "DIC_CMN_GOLD" : "DIC_EQUIP_BOARD_ATTACH");
}

void ConfirmDialog::OnClickConfirm()
{
    // The dialog stays open here, so a sale that changes the inventory triggers a new dry run.
    if (resultCode == lacksGold) return UISellGoldItemWindow::OpenSellGoldItemWindow(cost.Shortfall());
    // Has to come before Close, since OnDisappear clears confirmCallback.
    if (!campaignBand->RefusesRequest()) SafeInvoke(confirmCallback, slotCode, false, OrEmpty(campaignData).Code);
    Close();
}

void ConfirmDialog::OnClickRemove()
{
    UIRuneResetConfirmDialog::OpenFor(*inventoryInfo, slotCode);
    Close();
}

void ConfirmDialog::OnClickEquipLimitBreak()
{
    // An unknown state counts as not available, and the dialog then stays open.
    if (!YondelFacilityInstallModel::Get().EquipmentLimitBreak().value_or(false))
        return Tell("DIC_EQUIP_BOARD_TRAINING_FACILITY_ERROR_MSG");
    UIEquipmentLimitBreakWindow::OpenFor(inventoryInfo->CharacterInfo(), *inventoryInfo);
    Close();
}

} // namespace yondel
