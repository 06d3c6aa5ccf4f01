#include "items/equipment/board/board_requests.h"

#include "battle/formations/battle_power_notification_model.h"
#include "items/inventory/item_requests.h"
#include "items/spending/awaited_change.h"
#include "protocol/items.h"
#include "ui/dialog/notices.h"

#include "engine/scene.h"

namespace yondel {
namespace {

double Now() { return Scene::Current().time.realNow; }

} // namespace

template <class Message> void BoardRequests::Take(const Message& message, bool isEasySet)
{
    const auto found = std::ranges::find_if(
        open, [&](const Open& one) { return (one.request.purpose == Purpose::EasySet) == isEasySet; });
    if (found == open.end()) return;
    const Request request = std::move(found->request);
    open.erase(found);
    OnAnswered(request, {message.result, message.update_level, message.update_slots, message.open_slot});
}

void BoardRequests::Send(const Request& request, std::uint32_t campaignCode)
{
    if (!NetworkManager::ExistSender()) return;
    // Also while the window is closed: an answer that it missed would be taken for that of a later request.
    if (!std::exchange(isListening, true)) {
        Receiver().On<A2C_response_equipment_board_new>(*this, [this](const auto& reply) { Take(reply, false); });
        Receiver().On<A2C_response_equipment_board_multiple>(*this, [this](const auto& reply) { Take(reply, true); });
    }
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
    // Of a lost connection the network tells the player itself.
    if (!NetworkManager::ExistSender()) open.clear();
    if (open.empty() || Now() - open.front().sentAt < AwaitedChange::answerTimeLimit) return;
    open.clear();
    Tell("DIC_ERROR_COMMUNICATION");
}

} // namespace yondel
