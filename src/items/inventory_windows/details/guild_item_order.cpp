/*
 * Decides whether and how many of an item the player can ask the guild for, and runs the request
 * from the first tap to the reply. `Begin` either tells the first obstacle or opens the request
 * window with the highest possible count. The reply handler sets the `IsInItemRequest` flag of the
 * shared `GuildModel`, which `Obstacle` then reports as the waiting time.
 */
#include "items/inventory_windows/details/guild_item_order.h"

#include "boot/avatar/character_avatar.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/guild_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "masterdata/item_data.h"
#include "masterdata/types.h"
#include "protocol/enums.h"
#include "protocol/social.h"
#include "social/guild/guild_model.h"
#include "social/guild/support/ui_guild_item_support_detail_window.h"
#include "ui/dialog/notices.h"
#include "ui/window/if_open.h"

#include <algorithm>

namespace yondel {
namespace {

bool IsUnlocked(const IYondelItemData& item)
{
    const auto row = GuildItemRequestTableHelper::Get(item.Code);
    // Without an own player the level counts as 0. An item without a request row is never
    // unlocked.
    auto* self = OwnPlayer();
    const std::uint32_t level = self ? self->YondelLevel() : 0;
    return row && YondelLevelTableHelper::GetGuildRequestUnlockLevel(level) >= row->unlockLevel;
}

// For these kinds both the check for free space and the cut of the count by free space are
// skipped.
bool NeedsNoRoom(const IYondelItemData& item)
{
    const auto kind = DataUtility::ToCodeToken(item.Code);
    return kind == enum_item_code_token::evolution || kind == enum_item_code_token::rune ||
           kind == enum_item_code_token::anima;
}

// The smaller value is subtracted because the numbers are unsigned: limit 100 with 30 owned leaves
// 70, and with 120 owned it leaves 0 instead of wrapping round to a huge number.
std::uint32_t Room(std::uint32_t limit, std::uint32_t owned) { return limit - std::min(limit, owned); }
std::uint32_t MaterialRoom()
{
    return Room(ItemInventoryModel::MaterialLimit(), ItemInventoryModel::Get().MaterialItemCount());
}

} // namespace

bool GuildItemOrder::ExistGuildRequestItem(const IYondelItemData& item)
{
    return bool(GuildItemRequestTableHelper::Get(item.Code));
}

std::string_view GuildItemOrder::Obstacle(const IYondelItemData& item)
{
    // The order decides which reason the player reads when several apply: guild, level, waiting
    // time, then space.
    if (!GuildModel::Get().IsBelongingGuild()) return "DIC_GUILD_ITEM_ORDER_NOT_JOIN_GUILD";
    if (!IsUnlocked(item)) return "DIC_GUILD_ITEM_ORDER_NOT_ENOUGH_YONDEL_LEVEL";
    if (GuildModel::Get().IsInItemRequest) return "DIC_GUILD_ITEM_ORDER_NOW_COOLTIME";
    if (!NeedsNoRoom(item) && MaterialRoom() == 0) return "DIC_GUILD_ITEM_ORDER_INVENTORY_NO_SPACE";
    return {};
}

std::uint32_t GuildItemOrder::GetCanRequestCount(const IYondelItemData& item)
{
    const std::uint32_t most = OrEmpty(GuildItemRequestTableHelper::Get(item.Code)).maxRequest;
    if (NeedsNoRoom(item)) return most;
    const bool isCrystal = DataUtility::ToCodeToken(item.Code) == enum_item_code_token::crystal;
    // The item's own maximum is cut to the free space: at most 10 with room for 4 gives 4.
    // Crystals have a separate limit from materials.
    return std::min(most, isCrystal
                              ? Room(ItemInventoryModel::CrystalLimit(), ItemInventoryModel::Get().GetCrystalCount())
                              : MaterialRoom());
}

void GuildItemOrder::Begin(const IYondelItemData& item)
{
    if (const std::string_view obstacle = Obstacle(item); !obstacle.empty()) return Tell(obstacle);
    WindowManager::CreateAndOpen<&UIGuildItemSupportDetailWindow::SetUpRequest>(item.Code, GetCanRequestCount(item));
}

void GuildItemOrder::OnRecvRequestItemResult(const A2C_guild_response_item& reply)
{
    if (IfOpen(WindowIndex::GuildItemSupportWindow)) return; // that window shows the result itself
    if (reply.result != enum_result_state::success) return Tell("DIC_GUILD_ITEM_DETAIL_REQUEST_MASSAGE_NG");
    // Set at once on success, so that the next `Begin` reports the waiting time.
    GuildModel::Get().IsInItemRequest = true;
    Tell("DIC_GUILD_ITEM_DETAIL_REQUEST_MASSAGE_OK");
}

} // namespace yondel
