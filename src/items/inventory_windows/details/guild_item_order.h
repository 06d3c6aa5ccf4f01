#pragma once
#include "core/common.h"
#include "masterdata/item_data.h"
#include "masterdata/records.h"
#include "protocol/social_forward.h"

namespace yondel {

/// Lets the player ask the guild for an item, from windows that show the item.
namespace GuildItemOrder {

/// Whether the item can be requested from guilds at all.
bool ExistGuildRequestItem(const IYondelItemData& item);
/// The text key of the reason why the player can't ask now; empty when it is possible.
std::string_view Obstacle(const IYondelItemData& item);
/// How many the player can ask for, as far as the inventory has room.
std::uint32_t GetCanRequestCount(const IYondelItemData& item);
/// Tells the player the obstacle, or opens the request window.
void Begin(const IYondelItemData& item);
/// Shows the result of a request. Windows that offer requests listen for this message while they are visible.
void OnRecvRequestItemResult(const A2C_guild_response_item& reply);

} // namespace GuildItemOrder

} // namespace yondel
