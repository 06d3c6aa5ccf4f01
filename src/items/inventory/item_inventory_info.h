#pragma once
#include "core/shared.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/item_data.h"
#include "protocol/forward.h"

namespace yondel {

/// One thing that a player owns. Master data is looked up at each call, so that a record outlives a change of it.
class ItemInventoryInfo {
public:
    ItemInventoryInfo() = default;
    ItemInventoryInfo(std::uint32_t serial, std::uint64_t itemCode) : Serial(serial), ItemCode(itemCode) {}
    virtual ~ItemInventoryInfo() = default;

    std::uint32_t Serial = 0; // 0 for things that are only counted
    std::uint64_t ItemCode = 0;
    std::uint64_t EvolutionExpirdAt = 0; // on the servers' clock; 0 while it doesn't evolve

    /// What the master data are looked up by.
    std::uint64_t DataKey() const { return ItemCode; }
    DataUtility::ItemKind Kind() const { return DataUtility::ToCodeToken(ItemCode); }
    /// The kind as the inventory treats it.
    virtual DataUtility::ItemKind ItemCodeToken() const { return Kind(); }

protected:
    ItemInventoryInfo(const ItemInventoryInfo&) = default;
    ItemInventoryInfo& operator=(const ItemInventoryInfo&) = default;
};

/// Things that are only counted: materials, currencies, points, runes.
class StackItemInventoryInfo final : public ItemInventoryInfo {
public:
    explicit StackItemInventoryInfo(const stack_item_struct& item) { Set(item); }
    explicit StackItemInventoryInfo(const StackItem& data) : ItemInventoryInfo(0, data.id) {}
    void Set(const stack_item_struct& item);
    stack_item_struct ReturnStruct() const;

    std::uint32_t Count = 0; // 0 also for what was used up
    /// Never none: an unknown item is named after its code.
    Row<StackItem> Data() const;
};

/// Things with a serial and without a record of their own, such as facilities.
class OtherItemInventoryInfo final : public ItemInventoryInfo {
public:
    explicit OtherItemInventoryInfo(const item_struct& item) { Set(item); }
    void Set(const item_struct& item);

    std::uint32_t Count = 0;
    DataUtility::ItemKind Token() const { return Kind(); }
    IYondelItemData Data() const;
};

} // namespace yondel
