#pragma once
#include "core/shared.h"
#include "items/inventory/item_inventory_info.h"

namespace yondel {

/// A record of any kind of item, as the inventory windows list it.
class InventoryEntry : public Shared<ItemInventoryInfo> {
public:
    InventoryEntry() = default;
    template <std::derived_from<ItemInventoryInfo> Info> InventoryEntry(const Shared<Info>& info)
        : Shared(std::shared_ptr<ItemInventoryInfo>(info))
    {
    }

    /// None if the record is of another class.
    template <class Info> Shared<Info> As() const
    {
        return std::dynamic_pointer_cast<Info>(std::shared_ptr<ItemInventoryInfo>(*this));
    }

    /// The item code, or the anima code.
    std::uint64_t Code() const;
    IYondelItemData Data() const;
    /// None for items that are listed one by one.
    std::optional<std::uint32_t> Count() const;
    /// None for items without levels.
    std::optional<std::uint32_t> Level() const;
    bool IsFavorite() const;
    /// Whether the yondel wears the part, body or cover.
    bool IsEquip() const;
    /// Whether the entry is a yondel part that the player hasn't looked at yet.
    bool IsNew() const;
    /// Whether both refer to the same item, even if one of the records is outdated.
    bool IsSame(const InventoryEntry& other) const;
};

using InventoryEntries = std::vector<InventoryEntry>;

} // namespace yondel
