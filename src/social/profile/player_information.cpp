#include "social/profile/player_information.h"

#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/string_table_helper.h"
#include "net/messages.h"
#include "net/network_manager.h"
#include "protocol/field.h"
#include "ui/dialog/notices.h"

namespace yondel {

void PlayerInformation::Request(std::uint32_t accountId, Answer answer)
{
    if (!NetworkManager::ExistSender()) return;
    if (!connection) Receiver().On<A2C_response_field_player_information, &PlayerInformation::OnAnswer>(*this);
    // Drops requests of an earlier connection, and those that have timed out: they won't get a reply any more.
    const int present = NetworkManager::GetInstance()->ConnectionNumber();
    if (std::exchange(connection, present) != present || !pending.IsWaiting()) waiting.clear();
    waiting.push_back({accountId, std::move(answer)});
    pending.Send(C2A_request_field_player_information{.account_id = accountId, .field_only = false});
}

void PlayerInformation::OnAnswer(const A2C_response_field_player_information& reply)
{
    // If false, the request has timed out, or the player is elsewhere by now.
    const bool isAwaited = pending.IsWaiting(), isFound = reply.result != enum_result_state::error_player_not_found;
    if (!isFound && isAwaited) Tell("DIC_ERROR_FIELD_PLAYER_NOT_FOUND");
    const auto question =
        isFound ? std::ranges::find(waiting, reply.target_info.player_info.account_id, &Question::accountId)
                : waiting.begin();
    if (question == waiting.end()) return;
    const Answer answer = std::move(question->answer);
    waiting.erase(waiting.begin(), question + 1);
    if (waiting.empty()) pending.End();
    if (!isFound || !isAwaited) return;
    target_field_player_information_struct player = reply.target_info;
    ItemInventoryModel::ConvertCharacterInfoNames(player.player_info.characters_info);
    answer(player);
}

} // namespace yondel
