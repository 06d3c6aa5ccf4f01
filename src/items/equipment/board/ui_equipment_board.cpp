/*
 * Runs the rune board window: it turns taps on slots into requests to the server, and the replies
 * into a dialog, a message or an animation. A tap that passes TakesTaps goes through Send as a
 * trial, which opens nothing, or as an opening, and OnAnswered handles the reply. inventoryInfo
 * holds the item shown and is emptied when the window disappears, so a reply that arrives later
 * finds no wearer and changes nothing. The line animation that follows an opening blocks further
 * taps until it ends.
 */
#include "items/equipment/board/ui_equipment_board.h"

#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "items/equipment/board/ui_equipment_board_confirm_dialog.h"
#include "items/equipment/board/ui_equipment_board_effect_dialog.h"
#include "items/equipment/runes/ui_rune_easy_set_window.h"
#include "items/equipment/runes/ui_rune_list_view.h"
#include "items/equipment/runes/ui_rune_reset_confirm_dialog.h"
#include "items/equipment/worn_equipment.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/tutorials/tutorial_manager.h"
#include "menus/tutorials/ui_tutorial_control.h"
#include "player/user_flag_keys.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using ConfirmDialog = UIEquipmentBoardConfirmDialog;

// A reference into the game config, so OnClickCheckbox can assign through it and the next tap
// follows the new setting.
auto& AsksBeforeSetting() { return Config::GetGameConfig().ShowSetRuneConfirmDialog; }

void OfferHighRarityTutorial(const ItemData& item)
{
    // Nothing is offered while a tutorial window is active or once this tutorial has ended.
    // cmp_less compares the values correctly even if only one of the types is signed.
    if (WindowManager::IsActiveWindow(WindowIndex::TutorialControl) ||
        std::cmp_less(item.rarity, std::uint32_t{GameSettingsHelper::TutorialHighRarityCheck}) ||
        TutorialManager::IsTutorialEnd(UserFlagKey::IndexTutorialHighRarityEquipStrengthening) ||
        WindowManager::IsActiveWindow(WindowIndex::TutorialHighRarityEquipStrengthening))
        return;
    WindowManager::PerformedToCreateAndWindow<&UITutorialControl::RequestTutorialType>(
        UITutorialControl::TutorialType::HighRarityEquipStrengthening, nullptr);
}

} // namespace

void UIEquipmentBoard::OpenWorn(const Equipment& equipment, const Shared<CharacterInventoryInfo>& wearer)
{
    WindowManager::CreateAndOpen<UIEquipmentBoard>([equipment, wearer](UIEquipmentBoard& board) {
        // Comes before Set, which looks at the item's wearer to decide whether the board can only
        // be viewed.
        equipment->SetCharacterInfo(*wearer);
        board.Set(equipment);
        const auto& tutorials = TutorialManager::GetInstance();
        if (tutorials && !WindowManager::IsActiveWindow(WindowIndex::TutorialControl))
            tutorials->StartMenuTutorial(UserFlagKey::IndexTutorialMenuCharaEquipmentBoard);
    });
}

void UIEquipmentBoard::OnCreate() { requests.OnAnswered.Add<&UIEquipmentBoard::OnAnswered>(*this); }

void UIEquipmentBoard::OnAppear()
{
    using enum WindowIndex;
    using Menu = FieldMenuTemporarilyHideInfo;
    BlurWhileOpen();
    HideWhileOpen(
        {{FieldMenu, Menu::HideFieldUIElements}, {FieldMenu, Menu::ForceCloseFieldMenuBar}, GameMenu, CharacterWindow,
            CharacterLibraryWindow, CharacterLibraryDetailWindow, EquipmentLibraryDetailWindow, ShopWindow});
    showConfirmDialogToggle->SetValue(AsksBeforeSetting(), false);
    FollowInventory();
    BeginPanAndZoom(WhileOpen(), centerSlot->transform.LocalPosition());
}

void UIEquipmentBoard::OnDisappear()
{
    StopDrawing();
    effects.clear();
    inventoryInfo = {};
    WindowManager::Close(WindowIndex::EquipmentBoardConfirmDialog);
}

void UIEquipmentBoard::OnUpdate()
{
    UpdatePosition();
    requests.DropOverdue();
}

void UIEquipmentBoard::FollowInventory()
{
    auto& inventory = ItemInventoryModel::Get();
    Hear(inventory.OnUpdateStackItemInventoryInfo, [this] { runeListView->UpdateCount(); });
    Hear<&UIEquipmentBoard::OnWearerUpdated>(inventory.OnUpdateEquipmentInventoryInfo);
    Hear<&UIEquipmentBoard::OnWearerUpdated>(inventory.OnUpdateCharacterInventoryInfo);
    Hear<&UIEquipmentBoard::Redraw>(inventory.OnRecvRemoveRune);
    Hear(inventory.OnRecvRemoveRuneIndividually, [this](const equipboardslot_struct& openSlots) {
        if (inventoryInfo) inventoryInfo->UpdateEquipmentBoardInfo(openSlots);
        Redraw();
    });
}

// Doesn't redraw the slots while they are being opened: the line animation does that, whether this update or the answer
// comes first.
void UIEquipmentBoard::OnWearerUpdated()
{
    if (!inventoryInfo || isViewerMode) return;
    inventoryInfo->UpdateCharacterInfo();
    if (!requests.IsOpening() && !IsDrowLineing()) Redraw();
}

void UIEquipmentBoard::Set(Equipment equipment)
{
    inventoryInfo = std::move(equipment);
    const auto wearer = inventoryInfo->CharacterInfo();
    // The board can be changed only if the item has a wearer whose equipment contains it: with
    // EquipmentIds 4 and 9, item 9 can be changed and item 7 is only viewed.
    isViewerMode = !wearer || std::ranges::count(wearer->EquipmentIds, inventoryInfo->ItemCode) == 0;
    Redraw();
    runeListView->Setup();
    UIUtility::SetActiveObjects(disableViewModeObjects, !isViewerMode);
    // the tutorial asks the player to tap slots
    if (!isViewerMode) OfferHighRarityTutorial(OrEmpty(inventoryInfo->Data()));
}

Row<CampaignData> UIEquipmentBoard::RunningCampaign() const
{
    const auto wearer = inventoryInfo->CharacterInfo();
    return wearer ? EquipmentCampaignFor(*wearer, CampaignType::RuneBoard) : nullptr;
}

bool UIEquipmentBoard::TakesTaps() const
{
    return inventoryInfo && !isViewerMode && !IsDrowLineing() && !requests.IsOpening();
}

void UIEquipmentBoard::OnSlotClick(std::uint32_t slotCode)
{
    const auto* slot = TakesTaps() ? Board().GetEquipmentBoardSlotInfo(slotCode) : nullptr;
    if (!slot) return;
    if (!slot->open) {
        const bool isParentSlotOpen =
            std::ranges::any_of(slot->Parents(), [this](std::uint32_t parent) { return Board().IsSlotOpen(parent); });
        // A trial is sent if the player wants to be asked or if no parent is open, as the slot may
        // then need others to be opened on the way. With the setting off and one parent open,
        // dryRun is false and the slot is opened at once.
        SendEquipmentBoardRequest(slotCode, AsksBeforeSetting() || !isParentSlotOpen, OrEmpty(RunningCampaign()).Code);
    } else if (AsksBeforeSetting()) {
        // An open slot needs no request: the dialog gets this result directly and offers to remove
        // the rune.
        OpenConfirmDialog(slotCode, {}, enum_result_state::error_equipmentboard_opened);
    } else {
        UIRuneResetConfirmDialog::OpenFor(*inventoryInfo, slotCode);
    }
}

void UIEquipmentBoard::SendEquipmentBoardRequest(std::uint32_t slotCode, bool dryRun, std::uint32_t campaignCode)
{
    // A trial sent while the dialog is open is a repeat. Its reply may update that dialog, but
    // ShowTrial won't open a new one for it if the player has closed it meanwhile.
    const Purpose trial = IfOpen<ConfirmDialog>() ? Purpose::RepeatedTrial : Purpose::Trial;
    Send(dryRun ? trial : Purpose::Opening, {slotCode}, campaignCode);
}

void UIEquipmentBoard::StartAutoEquipment(std::vector<std::uint32_t> targetSlotCodes)
{
    if (inventoryInfo) Send(Purpose::EasySet, std::move(targetSlotCodes), OrEmpty(RunningCampaign()).Code);
}

void UIEquipmentBoard::Send(Purpose purpose, std::vector<std::uint32_t> slotCodes, std::uint32_t campaignCode)
{
    const auto wearer = inventoryInfo ? inventoryInfo->CharacterInfo() : nullptr;
    // Requests name the item by its wearer and equip slot, so none can be sent without a wearer.
    // While an opening is under way, further requests are dropped, trials included.
    if (!wearer || requests.IsOpening()) return;
    // ShakeEffect shows the price with this campaign after the reply, when RunningCampaign might
    // already give another result.
    paidCampaign = campaignCode != 0 ? RunningCampaign() : nullptr;
    requests.Send({purpose, wearer->Serial, inventoryInfo->Data()->equipSlot, std::move(slotCodes)}, campaignCode);
}

void UIEquipmentBoard::OnAnswered(const BoardRequests::Request& request, const BoardRequests::Reply& reply)
{
    const auto wearer = inventoryInfo ? inventoryInfo->CharacterInfo() : nullptr;
    // The window may show another item by now; a reply for a different wearer or equip slot must
    // not change it.
    if (!wearer || wearer->Serial != request.characterSerial || inventoryInfo->Data()->equipSlot != request.equipSlot)
        return;
    if (request.IsTrial()) return ShowTrial(request, reply);
    if (reply.result == enum_result_state::success) {
        // The item is updated before the animation starts, because DrawLine asks the board which
        // parents are open.
        inventoryInfo->UpdateEquipmentBoardInfo(reply.openSlots);
        inventoryInfo->SetLevel(reply.level);
        UpdateAwakeLabel();
        StopDrawing();
        lineDrawing = StartRoutine(DrawLine(reply.openedSlots, request.purpose == Purpose::EasySet));
    } else if (request.purpose == Purpose::EasySet) {
        Tell(ConfirmDialog::ResultKey(reply.result));
    } else if (!AsksBeforeSetting()) {
        // With the setting off, no dialog had to come before this opening, so the refusal is
        // explained in one now.
        ShowTrial(request, reply);
    }
}

void UIEquipmentBoard::ShowTrial(const BoardRequests::Request& request, const BoardRequests::Reply& reply)
{
    const std::uint32_t slotCode = request.slotCodes.front();
    if (ConfirmDialog* dialog = IfOpen<ConfirmDialog>()) {
        if (dialog->SlotCode() == slotCode) dialog->UpdateMaterialAndStatus(reply.result, reply.openedSlots);
    } else if (request.purpose != Purpose::RepeatedTrial && !requests.IsOpening()) {
        OpenConfirmDialog(slotCode, reply.openedSlots, reply.result);
    }
}

void UIEquipmentBoard::OpenConfirmDialog(
    std::uint32_t slotCode, std::vector<std::uint32_t> openSlots, std::uint32_t result)
{
    // Captures copies of the codes and the result, so they stay valid even if the dialog is filled
    // after this method has returned.
    const auto fill = [=, this](ConfirmDialog& dialog) {
        OpenWnd(&dialog);
        dialog.confirmCallback = nullptr;
        // An open slot gets no callback, so an inventory change while its dialog is shown doesn't
        // send a dry run.
        if (result != enum_result_state::error_equipmentboard_opened)
            dialog.confirmCallback = [this](std::uint32_t slot, bool dryRun, std::uint32_t campaignCode) {
                SendEquipmentBoardRequest(slot, dryRun, campaignCode);
            };
        dialog.SetUp(inventoryInfo, slotCode, openSlots, result, isViewerMode, RunningCampaign());
        // Raised after SetUp, so that listeners get a filled dialog.
        onOpenConfirmDialog(dialog);
    };
    WindowManager::PerformedToCreateAndWindow<ConfirmDialog>(WhileAlive(WhileOpen(), fill));
}

void UIEquipmentBoard::OnClickButtonRuneEffect()
{
    if (inventoryInfo) WindowManager::CreateAndOpen<&UIEquipmentBoardEffectDialog::SetUp>(inventoryInfo);
}

void UIEquipmentBoard::OnClickCheckbox() { AsksBeforeSetting() = showConfirmDialogToggle->Value(); }

void UIEquipmentBoard::OpenRuneEasySetWindow()
{
    // Also makes sure that there is an item, which the next lines dereference.
    if (!TakesTaps()) return;
    WindowManager::CreateAndOpen<&UIRuneEasySetWindow::Setup>(
        Ref<UIEquipmentBoard>(this), inventoryInfo->equipmentBoardInfo, RunningCampaign());
}

} // namespace yondel
