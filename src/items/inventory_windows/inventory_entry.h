#pragma once
#include "core/shared.h"
#include "items/inventory/item_inventory_info.h"

namespace yondel {

/// A record of whatever kind, as the inventory's windows list it.
class InventoryEntry : public Shared<ItemInventoryInfo> {
public:
    InventoryEntry() = default;
    template <std::derived_from<ItemInventoryInfo> Info> InventoryEntry(const Shared<Info>& info)
        : Shared(std::shared_ptr<ItemInventoryInfo>(info))
    {
    }

    /// None when it is of another kind.
    template <class Info> Shared<Info> As() const
    {
        return std::dynamic_pointer_cast<Info>(std::shared_ptr<ItemInventoryInfo>(*this));
    }

    /// Also of anima.
    std::uint64_t Code() const;
    IYondelItemData Data() const;
    /// None for what the player has one by one.
    std::optional<std::uint32_t> Count() const;
    /// None for what has no levels.
    std::optional<std::uint32_t> Level() const;
    bool IsFavorite() const;
    /// The yondel wears it.
    bool IsEquip() const;
    /// A part that the player hasn't looked at.
    bool IsNew() const;
    /// The same thing, though perhaps a newer record of it.
    bool IsSame(const InventoryEntry& other) const;
};

using InventoryEntries = std::vector<InventoryEntry>;

} // namespace yondel
