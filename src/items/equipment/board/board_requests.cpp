/*
 * Keeps the requests to open board slots in a queue until each is answered, then passes the
 * request and its reply to OnAnswered. Send appends an entry, Take finds the oldest one that fits
 * the type of the incoming message, and Answer removes it. If the inventory shows the slots as
 * open but no answer comes, OnInventoryUpdated notes the time and DropOverdue later builds a
 * successful reply from the worn item. The time limits are checked nowhere else, so DropOverdue
 * has to run regularly.
 */
#include "items/equipment/board/board_requests.h"

#include "battle/formations/battle_power_notification_model.h"
#include "items/equipment/equipment_board_info.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory/item_requests.h"
#include "items/spending/awaited_change.h"
#include "protocol/items.h"
#include "ui/dialog/notices.h"

#include "engine/scene.h"

namespace yondel {
namespace {

double Now() { return Scene::Current().time.realNow; }

/// The worn item that the request is about, as the inventory has it now.
const equip_item_struct* Worn(const BoardRequests::Request& request)
{
    const auto wearer = ItemInventoryModel::Get().GetCharacterFromSerial(request.characterSerial);
    return wearer && request.equipSlot < wearer->Equipments.size() ? &wearer->Equipments[request.equipSlot] : nullptr;
}

} // namespace

void BoardRequests::Listen()
{
    Receiver().On<A2C_response_equipment_board_new>(*this, [this](const auto& reply) { Take(reply, false); });
    Receiver().On<A2C_response_equipment_board_multiple>(*this, [this](const auto& reply) { Take(reply, true); });
    ItemInventoryModel::Get().OnInventoryUpdated.Add<&BoardRequests::OnInventoryUpdated>(*this);
}

template <class Message> void BoardRequests::Take(const Message& message, bool isEasySet)
{
    // An easy set is answered by its own message type, so the oldest request of that kind is
    // taken, not simply the front. With a trial and then an easy set in the queue, a multiple
    // answer takes the second entry and the trial goes on waiting.
    const auto found = std::ranges::find_if(
        open, [&](const Open& one) { return (one.request.purpose == Purpose::EasySet) == isEasySet; });
    if (found != open.end())
        Answer(found, {message.result, message.update_level, message.update_slots, message.open_slot});
}

void BoardRequests::Answer(std::deque<Open>::iterator asked, const Reply& reply)
{
    // The request is moved out and its entry erased before the event, because a handler may call
    // Send, and the push would invalidate the iterator.
    const Request request = std::move(asked->request);
    open.erase(asked);
    OnAnswered(request, reply);
}

void BoardRequests::OnInventoryUpdated()
{
    // Later updates must not restart the waiting time, so a request that already has a time is
    // left alone.
    if (open.empty() || open.front().request.IsTrial() || open.front().changedAt) return;
    const equip_item_struct* worn = Worn(open.front().request);
    if (worn && std::ranges::all_of(open.front().request.slotCodes,
                    [board = EquipmentBoardInfo(*worn)](std::uint32_t slot) { return board.IsSlotOpen(slot); }))
        open.front().changedAt = Now();
}

void BoardRequests::Send(const Request& request, std::uint32_t campaignCode)
{
    if (!NetworkManager::ExistSender()) return;
    // The answers are received even while the window is closed: otherwise the answer to a later request would be
    // matched with an earlier request.
    if (!std::exchange(isListening, true)) Listen();
    open.push_back({request, Now()});
    const auto& [purpose, serial, equipSlot, slotCodes] = request;
    if (purpose == Purpose::EasySet)
        ItemRequests::SendEquipmentBoardRequest(serial, equipSlot, slotCodes, false, campaignCode);
    else
        ItemRequests::SendEquipmentBoardRequest(serial, equipSlot, slotCodes.at(0), request.IsTrial(), campaignCode);
    if (!request.IsTrial()) BattlePowerNotificationModel::Instance().NotifyCharacterDelayed(serial);
}

bool BoardRequests::IsOpening() const
{
    return std::ranges::any_of(open, [](const Open& one) { return !one.request.IsTrial(); });
}

void BoardRequests::DropOverdue()
{
    // The network layer itself tells the player about a lost connection.
    if (!NetworkManager::ExistSender()) open.clear();
    if (open.empty()) return;
    // Some servers send only the inventory update and no answer.
    const auto& [request, sentAt, changedAt] = open.front();
    const equip_item_struct* worn = changedAt ? Worn(request) : nullptr;
    // The reply copies the slot codes before Answer moves the request out of the queue.
    if (worn && Now() - *changedAt >= AwaitedChange::answerAfterUpdateTimeLimit)
        return Answer(
            open.begin(), {enum_result_state::success, worn->limitbreakcount, request.slotCodes, worn->openslot});
    if (Now() - sentAt < answerTimeLimit) return;
    // Answers are matched by their order, so once one is missing, the later entries can't be
    // relied on either and the whole queue goes.
    open.clear();
    Tell("DIC_ERROR_COMMUNICATION");
}

} // namespace yondel
