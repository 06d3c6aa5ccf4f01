#pragma once
#include "core/common.h"
#include "masterdata/item_data.h"
#include "masterdata/records.h"
#include "protocol/forward.h"

namespace yondel {

/// Asking the guild for an item, from a window that shows it.
namespace GuildItemOrder {

/// Whether guilds help with it at all.
bool ExistGuildRequestItem(const IYondelItemData& item);
/// The key of the text that says why the player can't ask now; empty when he can.
std::string_view Obstacle(const IYondelItemData& item);
/// As far as he has room.
std::uint32_t GetCanRequestCount(const IYondelItemData& item);
/// Tells the obstacle, or opens the window that asks.
void Begin(const IYondelItemData& item);
/// For the window to hear while it is seen.
void OnRecvRequestItemResult(const A2C_guild_response_item& reply);

} // namespace GuildItemOrder

} // namespace yondel
