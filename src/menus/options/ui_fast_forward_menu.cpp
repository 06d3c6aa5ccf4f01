/*
 * Lets the player shorten a timed job with stones or with stacked items. Setup stores the job,
 * lists the usable items and fills one cell for stones followed by one for each item still in
 * stock. Each cell holds its own copy of the job and sends the shortening request itself, either
 * directly or after a dialog. The menu does not wait for an answer: it watches the job's expiry
 * time and the stack inventory, and refills the cells when either changes. Close drops the job,
 * which also stops the updates.
 */
#include "menus/options/ui_fast_forward_menu.h"

#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/smithing/forge/equip_smithing_model.h"
#include "items/spending/stones.h"
#include "masterdata/helpers/item_table_helper.h"
#include "shop/common_purchase_dialog.h"
#include "shop/item_use/ui_continuous_use_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/parts/feed_timer_info.h"

namespace yondel {
namespace {

ItemInventoryModel& Inventory() { return ItemInventoryModel::Get(); }

// Goes from the facility with this serial to the character whose serial it holds in jointserial.
// The result is null without an own player or a matching facility, and ShowJob then reports
// failure.
Shared<CharacterInventoryInfo> TraineeOf(std::uint32_t facilitySerial)
{
    auto* self = OwnPlayer();
    if (!self) return nullptr;
    const auto& facilities = self->Facilitys();
    const auto facility = std::ranges::find(facilities, facilitySerial, &yondel_facility_struct::serial);
    return facility == facilities.end() ? nullptr : Inventory().GetCharacterFromSerial(facility->jointserial);
}

std::vector<enum_stackeditem_effect_type::type> GetUsableEffectTypeList(enum_feed_type::type feedType)
{
    namespace Effect = enum_stackeditem_effect_type;
    // The order counts: CreateMenuTable lists the items effect by effect, so those made for
    // equipment come before the general ones.
    if (feedType == enum_feed_type::equip_product)
        return {Effect::reduction_time_equipment_product, Effect::reduction_time_all};
    return {Effect::reduction_time_all};
}

} // namespace

void TimedJob::SendShorteningRequest(const StackItemInventoryInfo& info, std::uint32_t count) const
{
    // A price of 0 stones ends here, for example when the work finishes while the purchase dialog
    // is still open.
    if (count == 0) return;
    if (feedType == enum_feed_type::equip_product)
        return EquipSmithingModel::Get().SendEquipmentProductShortening(info, count);
    if (feedType == enum_feed_type::educate_character)
        return ItemInventoryModel::SendStackedItemShorteningTraining(serial, info, count);
    // What remains is treated as evolution, which includes strengthening a facility or its parts.
    // This request needs both code and serial, while training needs only the serial and smithing
    // neither.
    ItemInventoryModel::SendStackedItemShorteningEvolution(code, serial, info, count);
}

UIFastForwardMenuCell::UIFastForwardMenuCell()
{
    // The callback ignores its argument because both branches read the time from
    // remainingTimeCtrl. A cell with an item updates the window for continuous use, a cell without
    // one updates the price in stones.
    remainingTimeCtrl.Init([this](TimeSpan) {
        if (stackItemInventoryInfo)
            UpdateContinuousUseWindow();
        else
            UpdateImmediatelyCompleteDisplay();
    });
}

std::uint64_t UIFastForwardMenuCell::ItemCode() const
{
    return stackItemInventoryInfo ? stackItemInventoryInfo->ItemCode : 0;
}

UIButton* UIFastForwardMenuCell::GetImmediatelyCompleteButton() const { return payImmediatelyCompleteButton.Get(); }

void UIFastForwardMenuCell::Show(const TimedJob& newJob, const Shared<StackItemInventoryInfo>& info)
{
    job = newJob;
    stackItemInventoryInfo = info;
    // The null item is what marks the stone cell, so exactly one of the two button groups is
    // active.
    UIUtility::SetActive(payImmediatelyCompleteButton, !info);
    UIUtility::SetActive(useItemButton, bool(info));
    remainingTimeCtrl.Set(job.timerInfo->ExpiredAt, job.timerInfo->RequiredAt / 1000);
}

void UIFastForwardMenuCell::SetupPay(const TimedJob& newJob)
{
    Show(newJob, nullptr);
    SetTextKey(titleLabel, "DIC_FAST_FORWARD_IMMEDIATELY_COMPLETE_TITLE");
    SetTextKey(descriptionLabel, "DIC_FAST_FORWARD_IMMEDIATELY_COMPLETE_DESCRIPTION");
    countLabel->SetText(std::to_string(Inventory().GetStoneCount()));
    uiIcon->Setup(ItemInventoryModel::GetStoneData());
}

void UIFastForwardMenuCell::SetupUseItem(const TimedJob& newJob, const Shared<StackItemInventoryInfo>& info)
{
    Show(newJob, info);
    const IYondelItemData item = info->Data();
    titleLabel->SetText(std::string(item.Name));
    descriptionLabel->SetText(std::string(item.Description));
    countLabel->SetText(std::to_string(info->Count));
    uiIcon->Setup(item);
}

void UIFastForwardMenuCell::SetEnableButton(bool enable)
{
    // The stone button also needs a price, so it stays disabled at 0 stones even when the menu
    // enables the cell. The item buttons follow the flag alone.
    UIUtility::EnableButton(payImmediatelyCompleteButton, enable && NeededStones() != 0);
    UIUtility::EnableButton(singleUseButton, enable);
    UIUtility::EnableButton(multipleUseButton, enable);
}

std::uint32_t UIFastForwardMenuCell::NeededStones() const
{
    return GameSettingsHelper::EvolutionShorteningTime == 0u
               ? 0
               : ItemInventoryModel::GetShorteningItemCount(remainingTimeCtrl);
}

void UIFastForwardMenuCell::UpdateImmediatelyCompleteDisplay()
{
    const std::uint32_t need = NeededStones();
    immediatelyCompleteCountLabel->SetText(need == 0 ? "" : std::to_string(need));
    // The reference is set only while the purchase dialog is open. During that time its text
    // follows the falling price, and OK is disabled once the price reaches 0.
    if (!commonPurchaseDialog) return;
    commonPurchaseDialog->UpdateDescription(TextOf("DIC_PURCHASE_DESCRIPTION_FORMAT", need));
    commonPurchaseDialog->SetIsEnableOkButton(need != 0);
}

void UIFastForwardMenuCell::OnClickUse()
{
    // An item is spent at once, one per click. Stones take more steps: a stone record must exist,
    // EnsureStones must agree to the price, and the player must confirm in the dialog.
    if (stackItemInventoryInfo) return job.SendShorteningRequest(*stackItemInventoryInfo, 1);
    if (!Inventory().GetStoneInventoryData()) return;
    if (EnsureStones(NeededStones())) AskForStones();
}

void UIFastForwardMenuCell::AskForStones()
{
    WindowManager::CreateAndOpen<CommonPurchaseDialog>(WhileAlive(*this, [this](CommonPurchaseDialog& dialog) {
        commonPurchaseDialog = &dialog;
        // Forgets the dialog when it closes, so that the timer callback no longer writes to it.
        dialog.ActionOnClose.SetOnly(*this, [this](WindowBase&) { commonPurchaseDialog = nullptr; });
        dialog.SetUp({.title = TextOf("DIC_CMN_CONFIRM"),
            .description = TextOf("DIC_PURCHASE_DESCRIPTION_FORMAT", NeededStones()),
            .subDescription = TextOf("DIC_PURCHASE_SUB_DESCRIPTION"),
            .buyText = TextOf("DIC_CMN_OK"),
            .cancelText = TextOf("DIC_CMN_CANCEL"),
            .onBuy = WhileAlive(*this, [this] { PayStones(); }),
            .resetsColors = true});
    }));
}

void UIFastForwardMenuCell::PayStones() const
{
    // The price is worked out again on confirmation. If it fell from 5 to 4 while the dialog was
    // open, 4 stones are sent.
    if (const auto stones = Inventory().GetStoneInventoryData()) job.SendShorteningRequest(*stones, NeededStones());
}

std::int32_t UIFastForwardMenuCell::RemainingSeconds() const
{
    // Whole seconds, rounded down: 59,999 ms gives 59. A time that has run out gives 0, and a very
    // long one is capped so that the cast cannot overflow.
    return static_cast<std::int32_t>(
        std::clamp<std::int64_t>(remainingTimeCtrl.GetRemainingTime().milliseconds / 1000, 0, INT32_MAX));
}

void UIFastForwardMenuCell::OnClickContinuousUse()
{
    // The cell may show another item by the time the player answers.
    WindowManager::CreateAndOpen<UIContinuousUseWindow>(
        WhileAlive(*this, [this, item = stackItemInventoryInfo](UIContinuousUseWindow& window) {
            continuousUseWindow = &window;
            window.Setup(item, item->Count, RemainingSeconds());
            window.ActionOnClose.SetOnly(*this, [this, item, &window](WindowBase&) {
                // The exchange clears the reference in any case, which ends the updates from the
                // timer callback. The request goes out only if the player confirmed, with the item
                // captured at the click.
                if (std::exchange(continuousUseWindow, nullptr) && window.Confirmed)
                    job.SendShorteningRequest(*item, window.UseCount);
            });
        }));
}

void UIFastForwardMenuCell::UpdateContinuousUseWindow()
{
    if (continuousUseWindow) continuousUseWindow->UpdateRemainingValue(stackItemInventoryInfo, RemainingSeconds());
}

UIFastForwardMenu::UIFastForwardMenu() = default;

UIButton* UIFastForwardMenu::GetCloseButton() const { return closeButton.Get(); }

void UIFastForwardMenu::OnAppear()
{
    HideWhileOpen({{WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar},
        {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::HideFieldUIElements}});
    if (const auto& windows = WindowManager::GetInstance()) Hear<&UIFastForwardMenu::Close>(windows->OnFieldMenuOpen);
    Hear<&UIFastForwardMenu::ShowCells>(Inventory().OnUpdateStackItemInventoryInfo);
}

void UIFastForwardMenu::Setup(
    const Shared<FeedTimerInfo>& info, std::uint64_t itemCode, std::uint32_t itemSerial, enum_feed_type::type type)
{
    job = {info, itemCode, itemSerial, type};
    // Fails for a feed type that ShowJob does not handle, or if the character in training cannot
    // be found.
    if (!ShowJob()) return Close();
    // Must be cleared before the cells are made, because ShowCells enables their buttons from it.
    // A job that is already over is caught by UpdateRemainingTimeLabel at the end.
    isComplite = false;
    UIUtility::SetActive(timeAnimProgressBar, true);
    CreateMenuTable();
    UpdateRemainingTimeLabel();
}

bool UIFastForwardMenu::ShowJob()
{
    const bool isSmithing = job.feedType == enum_feed_type::equip_product;
    UIUtility::SetActive(itemIcon, !isSmithing);
    UIUtility::SetActive(smithingIconRoot, isSmithing);
    if (isSmithing) {
        SetTextKey(nameLabel, "DIC_EQUIP_SMITHING_ON_PROCESSING");
        return true;
    }
    IYondelItemData subject;
    // Facilities and parts are looked up by code, a character in training by serial. Smithing has
    // returned above, as it shows a fixed text and icon.
    if (job.feedType == enum_feed_type::strength_yondel_facility ||
        job.feedType == enum_feed_type::strength_yondel_parts)
        subject = ItemTableHelper::GetItemData(job.code, true);
    else if (const auto trainee = job.feedType == enum_feed_type::educate_character ? TraineeOf(job.serial) : nullptr)
        subject = trainee->Data();
    else
        return false;
    nameLabel->SetText(std::string(subject.Name));
    itemIcon->Setup(subject);
    return true;
}

void UIFastForwardMenu::CreateMenuTable()
{
    itemCodes.clear();
    for (const auto effect : GetUsableEffectTypeList(job.feedType)) {
        const auto before = std::ssize(itemCodes);
        for (const auto& item : Inventory().GetStackItemInventoryInfoListByEffectType(effect))
            if (item->Count != 0) itemCodes.push_back(item->ItemCode);
        // Sorts only the codes added for this effect. If the first effect gives 9 and 4 and the
        // second 7 and 2, the list becomes 4, 9, 2, 7.
        std::sort(itemCodes.begin() + before, itemCodes.end());
    }
    cells.Clear();
    ShowCells();
}

void UIFastForwardMenu::ShowCells()
{
    // An inventory event can arrive when no job is set, and there is then nothing to show.
    if (!job.timerInfo) return;
    oldExpiredAt = job.timerInfo->ExpiredAt;
    StackItemInfos ways{nullptr}; // the null entry is the cell for paying with stones
    // Items that have been used up drop out, while kinds gained since Setup are not added, because
    // itemCodes stays as it was.
    for (const std::uint64_t code : itemCodes)
        if (Inventory().HasItem(code)) ways.push_back(Inventory().FindStackItem(code));
    cells.Refill(menuTable, fastForwardMenuCellPrefab, ways,
        [this](UIFastForwardMenuCell& cell, const Shared<StackItemInventoryInfo>& item) {
            if (item)
                cell.SetupUseItem(job, item);
            else
                cell.SetupPay(job);
            cell.SetEnableButton(!isComplite);
        });
}

void UIFastForwardMenu::SetEnableUseButtons(bool enable)
{
    for (const auto& cell : cells) cell->SetEnableButton(enable);
}

void UIFastForwardMenu::OnUpdate()
{
    if (!job.timerInfo) return;
    if (!isComplite) UpdateRemainingTimeLabel();
    // A successful shortening moves the expiry time. ShowCells records the new value, so one
    // change refills the cells once.
    if (job.timerInfo->ExpiredAt != oldExpiredAt) ShowCells();
}

void UIFastForwardMenu::UpdateRemainingTimeLabel()
{
    const std::uint64_t now = GameTime::Now().time;
    const float done = job.timerInfo->LerpTime(now);
    UIUtility::SetProgressBarValue(timeProgressBar, done);
    UIUtility::SetProgressBarValue(timeAnimProgressBar, done);
    isComplite = job.timerInfo->IsCompleted;
    completionTimeLabel->SetText(isComplite ? "00:00" : job.timerInfo->CreateComplateTimeLabel(now));
    // The rest runs once per job, since OnUpdate stops calling this method when isComplite is set.
    // Cells refilled later read the same flag and stay disabled.
    if (!isComplite) return;
    UIUtility::SetActive(timeAnimProgressBar, false);
    SetEnableUseButtons(false);
}

void UIFastForwardMenu::Close()
{
    cells.Clear();
    // Without timerInfo, OnUpdate and ShowCells return early, so a late event cannot fill the
    // table again.
    job = {};
    FieldWindow::Close();
}

} // namespace yondel
