#pragma once
#include "core/shared.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/item_data.h"
#include "protocol/structs_forward.h"

namespace yondel {

/// An entry of the player's inventory. It looks its master data up on each call, so it stays valid when they are
/// reloaded.
class ItemInventoryInfo {
public:
    ItemInventoryInfo() = default;
    ItemInventoryInfo(std::uint32_t serial, std::uint64_t itemCode) : Serial(serial), ItemCode(itemCode) {}
    virtual ~ItemInventoryInfo() = default;

    std::uint32_t Serial = 0; // 0 for stacked items, which have only a count
    std::uint64_t ItemCode = 0;
    std::uint64_t EvolutionExpirdAt = 0; // server time in milliseconds; 0 while the item isn't evolving

    /// The key of the item's row in the master data.
    std::uint64_t DataKey() const { return ItemCode; }
    DataUtility::ItemKind Kind() const { return DataUtility::ToCodeToken(ItemCode); }
    /// The kind under which the inventory lists the item.
    virtual DataUtility::ItemKind ItemCodeToken() const { return Kind(); }

protected:
    ItemInventoryInfo(const ItemInventoryInfo&) = default;
    ItemInventoryInfo& operator=(const ItemInventoryInfo&) = default;
};

/// Items without a serial that are only counted: materials, currencies, points, runes.
class StackItemInventoryInfo final : public ItemInventoryInfo {
public:
    explicit StackItemInventoryInfo(const stack_item_struct& item) { Set(item); }
    explicit StackItemInventoryInfo(const StackItem& data) : ItemInventoryInfo(0, data.id) {}
    void Set(const stack_item_struct& item);
    stack_item_struct ReturnStruct() const;

    std::uint32_t Count = 0; // an item that was used up stays in the inventory with count 0
    /// Never none: for an unknown item the row has its code as the name.
    Row<StackItem> Data() const;
};

/// Items with a serial that have no class of their own, such as facilities.
class OtherItemInventoryInfo final : public ItemInventoryInfo {
public:
    explicit OtherItemInventoryInfo(const item_struct& item) { Set(item); }
    void Set(const item_struct& item);

    std::uint32_t Count = 0;
    DataUtility::ItemKind Token() const { return Kind(); }
    IYondelItemData Data() const;
};

} // namespace yondel
