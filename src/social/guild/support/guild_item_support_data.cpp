/*
 * Joins the guild request table with the item data, so that the support windows get a list of
 * items the player may ask the guild for. Whether an item is unlocked is fixed when the list is
 * built, while the number that fits is worked out from the inventory at each call. A tap on a cell
 * leads to the request window, or to a notice for a locked item.
 */
#include "social/guild/support/guild_item_support_data.h"

#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/character_library_manager.h"
#include "masterdata/helpers/guild_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "protocol/enums.h"
#include "social/guild/support/ui_guild_item_support_detail_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

std::uint32_t GuildItemSupportData::OwnUnlockLevel()
{
    // Without a player object, the yondel level counts as 0.
    auto* self = OwnPlayer();
    return YondelLevelTableHelper::GetGuildRequestUnlockLevel(self ? self->YondelLevel() : 0);
}

GuildItemList GuildItemSupportData::All()
{
    const std::uint32_t unlockLevel = OwnUnlockLevel();
    GuildItemList items;
    for (const GuildItemRequestData& row : GuildItemRequestTableHelper::GuildItemRequestTable())
        if (const IYondelItemData item = ItemTableHelper::GetItemData(row.stackedItemCode))
            items.push_back({item, &row, unlockLevel >= row.unlockLevel});
    return items;
}

std::uint32_t GuildItemSupportData::MaxItemRequest() const
{
    const GuildItemRequestData& row = OrEmpty(RequestData);
    if (row.groupId == enum_guild_item_request_type::rune || row.groupId == enum_guild_item_request_type::anima)
        return row.maxRequest;
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    const bool isCrystal =
        row.stackedItemCode == ItemInventoryModel::GetCurrencyCode(ItemInventoryModel::CurrencyType::Crystal);
    const std::uint32_t limit = isCrystal ? ItemInventoryModel::CrystalLimit() : ItemInventoryModel::MaterialLimit();
    const std::uint32_t owned = isCrystal ? inventory.GetCrystalCount() : inventory.MaterialItemCount();
    // The inner `min` keeps the unsigned subtraction from wrapping: with a limit of 10 and 12
    // owned, the room is 0.
    return std::min(row.maxRequest, limit - std::min(limit, owned));
}

void GuildItemSupportData::Request(std::uint32_t count) const
{
    if (IsUnlocked)
        return WindowManager::CreateAndOpen<&UIGuildItemSupportDetailWindow::SetUpRequest>(
            RequestData->stackedItemCode, count);
    // The row holds an unlock level, but players know their yondel level, so it is converted for
    // the text.
    Tell("DIC_GUILD_ITEM_ORDER_REQUIRED_YONDEL_LEVEL",
        YondelLevelTableHelper::GetRequiredYondelLevelForGuildRequestUnlockLevel(RequestData->unlockLevel));
}

void UIGuildItemSupportCell::Setup(const GuildItemSupportData& data)
{
    const std::uint32_t count = data.RequestData->maxRequest;
    icon->Show(data.ItemData, {.receiveCount = count});
    icon->ShowCollider(count != 0);
    // The handler keeps its own copy of the item, since `data` is only a reference. Locked items
    // stay clickable, because `Request` then names the level.
    icon->onClick.SetOnly(*this, [data, count] { data.Request(count); });
    disabledMask->SetActive(count == 0);
    lockedSprite->SetActive(!data.IsUnlocked);
}

std::set<std::uint64_t> LibraryCodesOf(bool areBeasts, std::uint32_t species)
{
    using enum CharacterLibraryModel::LibraryCategory;
    std::set<std::uint64_t> codes;
    // A species of 0 has no special meaning here, so callers that want all species must handle it
    // themselves.
    for (const CharacterLibraryData& entry : CharacterLibraryManager::EntriesOf(areBeasts ? Beast : Hero))
        if (entry.Data && entry.Data.LibrarySectionCode == species) codes.insert(entry.Data.LibraryCode);
    return codes;
}

} // namespace yondel
