/*
 * Sends the player's item and character requests to the server and turns the answers into events,
 * dialogs and windows. The static senders build a message and pass it to SendAndWait together with
 * the change to wait for, or just to Sender().Send. The answers come back separately in the
 * OnResponse and OnResponce handlers, which run on the inventory model and raise its events. Owned
 * items are not altered when a request is sent. A finished evolution is the case where a handler
 * itself passes received items to the inventory, before it announces the new one.
 */
#include "items/inventory/item_requests.h"

#include "battle/formations/battle_power_notification_model.h"
#include "boot/common_dialog_template.h"
#include "characters/auto_training_model.h"
#include "core/platform/network_quality.h"
#include "core/settings/game_settings_helper.h"
#include "items/equipment/runes/ui_rune_reduction_window.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "menus/badges/badge_manager.h"
#include "menus/tutorials/tutorial_manager.h"
#include "player/user_flag_model.h"
#include "protocol/items.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/facilities/yondel_facility_install_model.h"
#include "yondel/parts/windows/ui_evoluted_yondel_parts_info.h"

namespace yondel {
namespace {

// Both ways to pay for an evolution get the same answer type, so they share this path. Without a
// network the `||` stops before anything is sent, and a failed send ends in the same message, so
// the player isn't left without a reaction.
template <class M> void SendEvolution(const M& request)
{
    if (!NetworkQualityComponent::CheckNetworkReachability() ||
        !SendAndWait<A2C_response_evolution>(request, HasSpentAnything()))
        Tell("DIC_ERROR_COMMUNICATION");
}

// Shows what came back to the player; an empty list opens no window.
void OpenRuneReductionWindow(const std::vector<stack_item_struct>& returned)
{
    if (returned.empty()) return;
    std::map<std::uint64_t, std::uint32_t> counts;
    // The same code can occur in several entries, and the window gets one total per code: {A, 1},
    // {B, 2}, {A, 3} becomes A 4 and B 2.
    for (const stack_item_struct& item : returned) counts[item.itemcode] += item.count;
    WindowManager::CreateAndOpen<&UIRuneReductionWindow::Setup>(counts);
}

/// When the warp facility has reached a level that opens something new, starts the tutorial about that.
void ExplainWarpFacility()
{
    constexpr auto warp = enum_yondelfacility_effect_type::world_map;
    auto* editor = WindowManager::GetWindow<UIYondelFacilityEdit>(WindowIndex::YondelFacilityEdit);
    const auto& tutorials = TutorialManager::GetInstance();
    // This runs when the player has closed a dialog, so the editor may be gone or may not contain
    // the facility by then. In these cases the tutorial is skipped.
    if (!editor || !editor->HasFacility(warp) || !tutorials) return;
    const std::uint32_t level = YondelFacilityInstallModel::Get().WarpFacilityLevel();
    // The comparison is for equality, so the tutorial starts at exactly the level that opens the
    // feature and not again at higher ones. The level is read now, not carried over from the
    // evolution.
    if (level == GameSettingsHelper::EnableEliteDungeonWarpLv) {
        editor->SelectFacility(warp);
        tutorials->StartMenuTutorial(UserFlagKey::IndexTutorialWarpFaclityLevelUp);
    } else if (level == GameSettingsHelper::EnableAutopilotWarpLv) {
        tutorials->StartMenuTutorial(UserFlagKey::IndexTutorialAutopilot);
    }
}

// The same window also shows parts, for which the facility table has no row, so a missing row is
// normal and ends here. A warp facility of level 3 uses the text DIC_YONDEL_FACILITY_WARP_LV_3, so
// each level that can be reached needs its own text.
void OnEvolvedInfoClosed(std::uint64_t itemCode)
{
    const auto facility = YondelFacilityTableHelper::GetItem(itemCode);
    if (facility && facility->effectType == enum_yondelfacility_effect_type::world_map)
        Tell("DIC_YONDEL_FACILITY_WARP_LV_" + std::to_string(facility->level), {.then = ExplainWarpFacility});
}

void ShowEvolved(std::uint64_t itemCode)
{
    WindowManager::CreateAndOpen<UIEvolutedYondelPartsInfo>([itemCode](UIEvolutedYondelPartsInfo& window) {
        window.Set(itemCode);
        // The code is captured by value because the window closes long after ShowEvolved has
        // returned; a reference to the parameter would then be dangling.
        window.ActionOnClosed.SetOnly(window, [itemCode](WindowBase&) { OnEvolvedInfoClosed(itemCode); });
    });
}

// The code and the serial may belong to different stages of a part: after a check for finished
// evolutions the window gets the code of the source part, while the badge needs the serial of the
// new one.
void ShowEvolvedPart(std::uint64_t itemCode, std::uint32_t serial)
{
    ShowEvolved(itemCode);
    BadgeManager::CheckYondelPart(serial);
    BattlePowerNotificationModel::Instance().NotifyYondelDelayed();
}

} // namespace

void ItemRequests::SendEquipmentRequest(std::uint32_t characterSerial, std::uint32_t slot, std::uint64_t itemCode)
{
    SendAndWait<A2C_response_character_equipment>(
        C2A_request_character_equipment{characterSerial, slot, itemCode}, AnyUpdate);
}

void ItemRequests::SendEquipmentBoardRequest(std::uint32_t characterSerial, std::uint32_t equipSlot,
    std::uint32_t boardSlot, bool dryRun, std::uint32_t campaignCode)
{
    // The values are matched by position. Three of them in a row are 32-bit numbers, so swapping
    // two would still compile and address the wrong slot.
    Sender().Send(C2A_request_equipment_board_new{characterSerial, equipSlot, boardSlot, dryRun, campaignCode});
}

void ItemRequests::SendEquipmentBoardRequest(std::uint32_t characterSerial, std::uint32_t equipSlot,
    const std::vector<std::uint32_t>& boardSlots, bool dryRun, std::uint32_t campaignCode)
{
    Sender().Send(C2A_request_equipment_board_multiple{characterSerial, equipSlot, boardSlots, dryRun, campaignCode});
}

void ItemRequests::SendRemoveRuneRequest(
    std::uint32_t characterSerial, std::uint32_t equipSlot, std::uint32_t boardSlot)
{
    SendAndWait<A2C_response_equipment_board_remove>(
        C2A_request_equipment_board_remove{characterSerial, equipSlot, boardSlot}, AnyUpdate);
}

void ItemRequests::SendRemoveRuneRequest(std::uint32_t characterSerial, std::uint32_t equipSlot)
{
    // A2C_request_remove_rune is the server's answer in spite of its name; the C2A_ type is what
    // gets sent. Removing a single rune has a different answer type and so a handler of its own.
    SendAndWait<A2C_request_remove_rune>(C2A_request_remove_rune{characterSerial, equipSlot}, AnyUpdate);
}

void ItemRequests::SendLevelUpRequest(
    const std::map<std::uint64_t, std::uint32_t>& useItems, std::uint32_t targetSerial)
{
    C2A_request_use_character_experience_item request{.serial = targetSerial};
    // The map holds each code once, so the message can't list the same item twice.
    for (const auto& [code, count] : useItems) request.experienceitems.push_back({code, count});
    Sender().Send(request);
}

void ItemRequests::SendCharacterEvolutionRequest(
    std::uint64_t itemCode, std::uint32_t serial, std::uint32_t campaignCode)
{
    SendEvolution(C2A_request_evolution{itemCode, serial, campaignCode});
}

void ItemRequests::SendEvolutionUseStoneRequest(
    std::uint64_t itemCode, std::uint32_t itemSerial, std::uint32_t campaignCode)
{
    SendEvolution(C2A_request_evolution_usestone{itemCode, itemSerial, campaignCode});
}

void ItemRequests::SendEvolutionCancelRequest(std::uint64_t itemCode, std::uint32_t serial)
{
    SendAndWait<A2C_response_cancel_evolution>(C2A_request_cancel_evolution{itemCode, serial}, AnyUpdate);
}

void ItemRequests::SendCheckEvolutionRequest(std::uint64_t itemCode, std::uint32_t serial)
{
    C2A_request_check_evolution request;
    // With serial 0 the list stays empty, which is how the message asks for all evolutions, and
    // `itemCode` is ignored.
    if (serial != 0) request.items.push_back({itemCode, serial});
    SendAndWait<A2C_response_check_evolution>(request, AnyUpdate);
}

void ItemRequests::SendStackedItemShorteningEvolution(
    std::uint64_t code, std::uint32_t serial, const StackItemInventoryInfo& info, std::uint32_t useCount)
{
    // The wait is for the item that gets used up, not for `code`, which names the thing that
    // evolves.
    SendAndWait<A2C_response_stackeditem_shortening_evolution>(
        C2A_request_stackeditem_shortening_evolution{code, serial, {{info.ItemCode, useCount}}},
        HasSpent(info.ItemCode));
}

void ItemRequests::SendStackedItemShorteningTraining(
    std::uint32_t facilitySerial, const StackItemInventoryInfo& info, std::uint32_t count)
{
    AutoTrainingModel::SendRequestTrainingShortening(facilitySerial, info, count);
}

// These requests show no waiting indicator.
void ItemRequests::SendCharacterMutationRequest(std::uint64_t itemCode, std::uint32_t characterSerial)
{
    Sender().Send(C2A_request_mutation{itemCode, characterSerial});
}

void ItemRequests::SendCharacterCancelMutationRequest(std::uint64_t itemCode, std::uint32_t characterSerial)
{
    Sender().Send(C2A_request_cancel_mutation{itemCode, characterSerial});
}

void ItemRequests::SendCharacterLimitBreakRequest(std::uint32_t characterSerial, std::uint32_t campaignCode)
{
    Sender().Send(C2A_request_character_limitbreak{characterSerial, campaignCode});
}

void ItemRequests::SendSellItem(const ItemInventoryInfo& info, std::uint32_t count)
{
    C2A_request_sellitem request{.state = enum_request_sell_state::sell};
    // A serial stands for one single item, so `count` is ignored for it: serial 7 with count 3
    // sells one item. Without a serial the item is a stack, and `count` says how much of it goes.
    if (info.Serial != 0)
        request.serialitems.push_back({info.ItemCode, info.Serial});
    else
        request.stacklitems.push_back({info.ItemCode, count});
    // Listeners of OnRecvSellItem can be called from two places, this callback with a success and
    // OnResponseSellItem with the result of the answer.
    SendAndWait<A2C_response_sellitem>(
        request, HasSpent(info.ItemCode), [] { ItemInventoryModel::Get().OnRecvSellItem(enum_result_state::success); });
}

void ItemRequests::SendUseOneStackItemRequest(std::uint64_t itemCode, std::uint32_t count, std::uint32_t targetSerial)
{
    SendAndWait<A2C_response_use_stackeditem>(
        C2A_request_use_stackeditem{itemCode, count, targetSerial}, HasSpent(itemCode));
}

void ItemRequests::UseItemStaminaRecovery(std::uint64_t itemCode, std::uint32_t serial, std::uint32_t count)
{
    // Count and serial change places between the two functions. Both are 32-bit numbers, so the
    // compiler wouldn't notice a wrong order.
    SendUseOneStackItemRequest(itemCode, count, serial);
}

void ItemRequests::UseStoneStaminaRecovery(std::uint32_t serial)
{
    SendAndWait<A2C_response_recovery_stamina>(C2A_request_recovery_stamina{.serial = serial}, HasSpentStones());
}

void ItemRequests::UseStoneManaRecovery(std::uint32_t count)
{
    SendAndWait<A2C_response_recovery_mana>(C2A_request_recovery_mana{count}, HasSpentStones());
}

void ItemRequests::OnResponseCharacterEquipment(const A2C_response_character_equipment& reply)
{
    if (reply.result == enum_result_state::success) OpenRuneReductionWindow(reply.returnitem);
}

void ItemRequests::OnResponseEquipmentBoard(const A2C_response_equipment_board_new& reply)
{
    const auto character = ItemInventoryModel::Get().GetCharacterFromSerial(reply.characterserial);
    // The character keeps computed parameters, and a change on the rune board makes them outdated;
    // without this the old values would still be shown. The character may no longer be in the
    // inventory when the answer arrives.
    if (reply.result == enum_result_state::success && character) character->ClearParameterInfoCache();
}

void ItemRequests::OnResponseRemoveRune(const A2C_request_remove_rune& reply)
{
    // Raised before the result is tested, so listeners also hear of a refusal and can't take the
    // event as proof of a removal. The handler for a single rune raises its event after a success
    // only.
    OnRecvRemoveRune();
    if (reply.result == enum_result_state::success) OpenRuneReductionWindow(reply.runes);
}

void ItemRequests::OnResponseRemoveRuneIndividually(const A2C_response_equipment_board_remove& reply)
{
    if (reply.result != enum_result_state::success) return; // a refusal doesn't contain the open slots
    OnRecvRemoveRuneIndividually(reply.open_slot);
    OpenRuneReductionWindow(reply.runes);
}

// A part counts as finished at once if its end isn't after the later of its start and the client's
// time. With start and end both at 1'700'000'000'000 and a client clock 100 ms behind, the
// client's time alone would make it look unfinished; the start settles it. An end one minute later
// is after both, so no window opens. Other kinds of items succeed here without any window.
void ItemRequests::OnResponceEvolution(const A2C_response_evolution& reply)
{
    if (reply.result != enum_result_state::success) {
        const bool isTooDear =
            reply.result == enum_result_state::error_less_item || reply.result == enum_result_state::error_less_cost;
        // Missing items and missing money share one text, and other failures get the general one.
        // The inventory is fetched again after the dialog, since a refusal can mean that the
        // client's amounts differ from the server's.
        Tell(isTooDear ? "DIC_YONDEL_PARTS_UPGRADE_ERROR_LESS_COST" : "DIC_YONDEL_PARTS_UPGRADE_ERROR_SYSTEM",
            {.then = [] { ItemInventoryModel::Get().Refresh(); }});
    } else if (DataUtility::ToCodeToken(reply.itemcode) == enum_item_code_token::yondel_parts &&
               reply.evolutionexpired <= std::max(reply.evolutionstarted, GameTime::Now().time)) {
        // An evolution that takes time is shown when the player collects the part.
        ShowEvolvedPart(reply.itemcode, reply.serialcode);
    }
}

void ItemRequests::OnResponceCheckEvoluation(const A2C_response_check_evolution& reply)
{
    // The items enter the inventory first, so listeners can already find the new one there. If
    // nothing new results, nothing is announced.
    if (const auto newItem = ItemInventoryModel::Get().OnUpdateInventory(reply.evolutionitems, {}))
        OnResponceCheckEvoluationNewItem(*newItem);
}

// Parts and facilities get a window and a badge check. Other kinds, such as characters, have
// neither here, but the event and the refresh of the facilities follow for them too.
void ItemRequests::OnResponceCheckEvoluationNewItem(const ItemInventoryInfo& newItem)
{
    if (newItem.Kind() == enum_item_code_token::yondel_parts) {
        // The window is given the code from before the evolution. If the table names no source,
        // the new code has to do.
        const auto source = YondelPartsTableHelper::GetEvolutionSourceData(newItem.ItemCode);
        ShowEvolvedPart(source ? source->code : newItem.ItemCode, newItem.Serial);
    } else if (newItem.Kind() == enum_item_code_token::yondel_facilities) {
        ShowEvolved(newItem.ItemCode);
        BadgeManager::CheckYondelFacility(newItem.Serial);
    }
    OnEvoluationNewItem(newItem);
    YondelFacilityInstallModel::Get().Refresh();
}

void ItemRequests::OnResponceCancelEvolution(const A2C_response_cancel_evolution& reply)
{
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    Tell("DIC_CMN_CANCELED");
}

void ItemRequests::OnResponseLimitBreak(const A2C_response_character_limitbreak& reply)
{
    // Passed on for refusals too, so listeners have to test the result themselves.
    OnCharacterLimitBreak(reply.result);
}

void ItemRequests::OnResponseSellItem(const A2C_response_sellitem& reply) { OnRecvSellItem(reply.result); }

} // namespace yondel
