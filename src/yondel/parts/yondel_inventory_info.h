/*
 * Defines the inventory entries for parts, bodies and covers, which share a base with serial and
 * item code and differ in the table their Data() reads.
 */
#pragma once
#include "items/inventory/item_inventory_info.h"

namespace yondel {

class YondelPartsInventoryInfo final : public ItemInventoryInfo {
public:
    explicit YondelPartsInventoryInfo(const yondel_parts_struct& parts) { Set(parts); }
    void Set(const yondel_parts_struct& parts);

    bool IsFavorite = false;
    bool IsEquip = false;    // set by UpdateAllYondelEquipmentStatuses
    std::uint32_t Count = 1; // number of owned parts with the same model
    DataUtility::ItemKind ItemCodeToken() const override { return enum_item_code_token::yondel_parts; }
    /// For an unknown code, an empty row.
    Row<YondelPartsData> Data() const;
    // Needs a code that has a row, because the result of Data() is dereferenced directly.
    std::uint32_t PartModel() const { return Data()->partModel; }
};

class YondelBodyInventoryInfo final : public ItemInventoryInfo {
public:
    explicit YondelBodyInventoryInfo(const item_struct& item);
    bool IsEquip = false;
    Row<YondelTableData> Data() const;
};

class YondelCoverInventoryInfo final : public ItemInventoryInfo {
public:
    // Covers are made from master data and have serial 0, so only the code tells them apart.
    explicit YondelCoverInventoryInfo(const YondelCoverData& data) : ItemInventoryInfo(0, data.code) {}
    bool IsEquip = false;
    Row<YondelCoverData> Data() const;
};

} // namespace yondel
