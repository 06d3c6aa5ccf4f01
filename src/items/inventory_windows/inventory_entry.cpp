/*
 * Answers common questions about an inventory record of any kind by trying the concrete record
 * classes with As(), and by looking up master data where the record doesn't hold the value.
 * Code(), Data() and Level() need a non-empty entry; the other queries also accept an empty one,
 * for which they give none or false.
 */
#include "items/inventory_windows/inventory_entry.h"

#include "items/anima_accessories/accessory_inventory_info.h"
#include "items/anima_accessories/anima_inventory_info.h"
#include "items/equipment/equipment_inventory_info.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "masterdata/item_data.h"
#include "menus/badges/badge_manager.h"
#include "yondel/parts/yondel_inventory_info.h"

namespace yondel {

std::uint64_t InventoryEntry::Code() const
{
    // Anima records are identified by their own code instead of ItemCode.
    const auto anima = As<AnimaInventoryInfo>();
    return anima ? anima->AnimaCode : (*this)->ItemCode;
}

IYondelItemData InventoryEntry::Data() const { return ItemTableHelper::GetItemData(Code(), true); }

std::optional<std::uint32_t> InventoryEntry::Count() const
{
    if (const auto item = As<StackItemInventoryInfo>()) return item->Count;
    if (const auto equipment = As<EquipmentInventoryInfo>()) return equipment->Count;
    if (const auto anima = As<AnimaInventoryInfo>()) return anima->Count;
    return {};
}

std::optional<std::uint32_t> InventoryEntry::Level() const
{
    if (const auto accessory = As<AccessoryInventoryInfo>()) return accessory->Level();
    if (const auto part = YondelPartsTableHelper::GetItem(Code())) return part->level;
    // A facility that can't go beyond level 1 counts as having no levels, so None is returned
    // instead of 1.
    if (const auto facility = YondelFacilityTableHelper::GetItem(Code()); facility && facility->maxLevel != 1)
        return facility->level;
    return {};
}

bool InventoryEntry::IsFavorite() const
{
    if (const auto accessory = As<AccessoryInventoryInfo>()) return accessory->favorite;
    const auto part = As<YondelPartsInventoryInfo>();
    return part && part->IsFavorite;
}

bool InventoryEntry::IsEquip() const
{
    if (const auto part = As<YondelPartsInventoryInfo>()) return part->IsEquip;
    if (const auto body = As<YondelBodyInventoryInfo>()) return body->IsEquip;
    const auto cover = As<YondelCoverInventoryInfo>();
    return cover && cover->IsEquip;
}

bool InventoryEntry::IsNew() const
{
    // Without a badge manager nothing is new. The class is tested before Serial is read, which
    // keeps an empty entry from being dereferenced.
    const auto& badges = BadgeManager::GetInstance();
    return badges && As<YondelPartsInventoryInfo>() && !badges->ContainsCheckedYondelPart((*this)->Serial);
}

bool InventoryEntry::IsSame(const InventoryEntry& other) const
{
    // Two empty entries are not the same.
    if (!*this || !other || (*this)->Kind() != other->Kind()) return false;
    // Records with a serial are compared by it, so two copies of one item differ. A serial of 0
    // leaves only the code to compare.
    return other->Serial != 0 ? (*this)->Serial == other->Serial : Code() == other.Code();
}

} // namespace yondel
