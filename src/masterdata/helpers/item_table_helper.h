/*
 * Offers lookups for items of many kinds: equipment, stackable items, their conversions and
 * boosts, and avatar looks. A caller with just a code starts at GetItemData, which returns a
 * common wrapper for rows of different types; a caller that knows the kind can use the typed
 * getters. Single-row getters tend to give null for an unknown code, while those that return one
 * field read it from an empty row instead.
 */
#pragma once
#include "masterdata/helpers/group_conversions.h"
#include "masterdata/item_data.h"

#include "protocol/enums.h"

namespace yondel {

struct ItemTableHelper {
    /// The row for an item code; the kind in the code tells the table. With `returnDummy` an unknown stackable item
    /// becomes a placeholder whose name shows its code.
    static IYondelItemData GetItemData(std::uint64_t code, bool returnDummy = false);
    // For callers that already know the kind. The token is not checked against the code, and a
    // wrong one searches the wrong table.
    static IYondelItemData GetItemData(std::uint64_t code, enum_item_code_token::type token, bool returnDummy = false);
    // Asks without a placeholder, since a placeholder would make unknown stackable items seem to
    // exist.
    static bool ExistItemData(std::uint64_t code) { return static_cast<bool>(GetItemData(code)); }

    static Row<ItemData> GetItem(std::uint64_t code) { return Find(Master().ItemTable, code); }
    // Unlike StackedItemTableHelper::GetStackItem, this has no placeholder option and gives null
    // for an unknown code.
    static Row<StackItem> GetStackItem(std::uint64_t code) { return Find(Master().StackedItemTable, code); }
    static std::vector<Row<ItemData>> GetItemByGroupId(std::uint64_t groupId)
    {
        return All(Master().ItemTable, Is(&ItemData::groupId, groupId));
    }

    // Each piece of equipment is made for one base character and one of its two slots.
    static const std::vector<Row<ItemData>>& GetCharacterEquippableItems(std::uint64_t baseCharacterCode);
    // Returns a new list filtered by slot, while the overload without a slot refers to a shared
    // one.
    static std::vector<Row<ItemData>> GetCharacterEquippableItems(std::uint64_t baseCharacterCode, std::uint32_t slot);
    // The character's equipment without the items marked notProducible.
    static std::vector<Row<ItemData>> GetCharacterProducibleItems(std::uint64_t baseCharacterCode);
    static bool IsEquippableItem(Row<ItemData> item, std::uint64_t baseCharacterCode)
    {
        // A null item is allowed and counts as not equippable.
        return item && item->equipBaseCharacterCode == baseCharacterCode;
    }
    static bool IsEquippableItem(Row<ItemData> item, std::uint64_t baseCharacterCode, std::uint8_t slot)
    {
        return IsEquippableItem(item, baseCharacterCode) && item->equipSlot == slot;
    }
    // The groups of equipment that can be synthesized, without duplicates.
    static std::vector<std::uint64_t> GetEquipmentsGroupID();

    // The item's whole-number base stats, without its rates; GetAuxiliaryArmorParam starts from
    // this result.
    static ArmorParam GetTotalArmorParam(Row<ItemData> item);
    /// The stats that the item adds in an auxiliary slot; the share depends on its rarity.
    static ArmorParam GetAuxiliaryArmorParam(Row<ItemData> item);
    // Combines two sets of stats. Rates that act as multipliers are multiplied, not added, so a
    // neutral partner has 1 there and 0 elsewhere.
    static ArmorParam AddArmorParam(const ArmorParam& p1, const ArmorParam& p2);
    // Takes p2 out of a sum made by AddArmorParam; p1 is the sum, so the order of the arguments
    // matters.
    static ArmorParam SubtractArmorParam(const ArmorParam& p1, const ArmorParam& p2);
};

struct StackedItemTableHelper {
    // With `returnDummy` the result is never null: an unknown id yields a placeholder that is kept
    // and returned again for the same id.
    static Row<StackItem> GetStackItem(std::uint64_t id, bool returnDummy = false);
    static std::vector<Row<StackItem>> GetStackItemsByRarity(std::uint32_t rarity)
    {
        return All(Master().StackedItemTable, Is(&StackItem::rarity, rarity));
    }
    static std::vector<Row<StackItem>> GetStackItems(std::uint64_t materialType)
    {
        // Matches the same materialType field from which the list of characters by material is
        // built.
        return All(Master().StackedItemTable, Is(&StackItem::materialType, materialType));
    }
    static std::vector<Row<StackItem>> GetRuneItems()
    {
        return All(Master().StackedItemTable, Is(&StackItem::category, StackItem::Category::Rune));
    }
    /// Whether no shop, facility or guild request offers the item.
    static bool IsUniqueItem(std::uint64_t code);
    // An unknown code does not fail here; the price is then that of an empty row.
    static float GetItemStonePrice(std::uint64_t code) { return OrEmpty(GetStackItem(code)).stonePrice; }
    static Row<StackItem> GetCrystalData();
};

/// Looks up conversions between groups of stackable items.
struct StackedItemConvertTableHelper : GroupConversions<&YondelDatabase::StackedItemConvertTable> {
    static Row<StackedItemConvertData> GetStackedItemConvertData(std::uint64_t inGroupId)
    {
        // Gives the whole rule, or null if the group has none. The inherited getters read single
        // fields and use an empty rule in that case.
        return Find(Master().StackedItemConvertTable, inGroupId);
    }
    static bool IsUseCatalystItem(std::uint64_t groupId)
    {
        const StackedItemConvertData& row = Rule(groupId);
        // A catalyst counts only if both its id and its amount are set; an id with an amount of 0
        // means that none is used.
        return row.catalystId != 0 && row.catalystAmount != 0;
    }
    static std::uint32_t GetGreateSuccessRate(std::uint64_t groupid) { return Rule(groupid).greatSuccessRate; }
    // Gives the group to pass to the other functions here, or 0 for an item that is neither
    // stackable by its token nor equipment.
    static std::uint64_t GetGroupId(const IYondelItemData& itemData);
};

// Conversions from one item to another by item code, where StackedItemConvertTableHelper works
// with groups. One source can have several destinations, so a rule is identified by the pair of
// codes.
struct ItemConvertTableHelper {
    static std::vector<std::uint64_t> GetDestItemCodes(std::uint64_t srcCode)
    {
        // A destination that appears in several rows of the same source is listed once.
        return Distinct(Master().PartialData->ItemConvertTable, &ItemConvertData::destItemCode,
            Is(&ItemConvertData::srcItemCode, srcCode));
    }
    static Row<ItemConvertData> GetItemConvertData(std::uint64_t srcCode, std::uint64_t destCode)
    {
        return First(Master().PartialData->ItemConvertTable, Is(&ItemConvertData::srcItemCode, srcCode),
            Is(&ItemConvertData::destItemCode, destCode));
    }
    static std::uint32_t GetRequiredNumber(std::uint64_t srcCode, std::uint64_t destCode)
    {
        // Without a rule for the pair, the number comes from an empty row, so check the pair with
        // GetItemConvertData if the difference matters.
        return OrEmpty(GetItemConvertData(srcCode, destCode)).requiredNumber;
    }
    static bool CanConvertedItemCode(std::uint64_t srcCode)
    {
        // One row with this source is enough; the destination plays no part.
        return Any(Master().PartialData->ItemConvertTable, Is(&ItemConvertData::srcItemCode, srcCode));
    }
};

struct StackedItemBoostTableHelper {
    static Row<StackBoostItem> GetStackBoostItem(std::uint64_t stackItemCode)
    {
        return Find(Master().StackedBoostItemTable, stackItemCode);
    }
};

/// Hair, faces, eye colours and genders that the player's avatar can have.
struct AvatarItemTableHelper {
    static Row<AvatarItemData> GetAvatarItemData(std::uint64_t code) { return Find(Master().AvatarItemTable, code); }
    static std::uint32_t GetColorCode(std::uint64_t code) { return OrEmpty(GetAvatarItemData(code)).colorCode; }
    static Row<AvatarItemData> GetAvatarGenderChangeItem(GENDER gender, std::uint32_t species)
    {
        // Rows of the GENDER part describe a gender itself; `gender` is the one the row stands
        // for, together with the species.
        return First(Master().AvatarItemTable, Is(&AvatarItemData::gender, gender),
            Is(&AvatarItemData::species, species), Is(&AvatarItemData::part, AVATAR_PART::GENDER));
    }
    static Row<AvatarItemData> GetAvatarItemDataWithFlagIndex(
        GENDER gender, std::uint64_t flagIndex, std::int32_t bitCount)
    {
        // Finds a look by its position in the flags. Index and bit count are both needed to match,
        // while species and part are not compared.
        return First(Master().AvatarItemTable, Is(&AvatarItemData::gender, gender),
            Is(&AvatarItemData::flagIndex, flagIndex), Is(&AvatarItemData::flagBitCount, bitCount));
    }
    /// The looks to choose from; with `initial`, only those that are offered when the account is created.
    static std::vector<Row<AvatarItemData>> GetAvatarItemData(
        AVATAR_PART part, GENDER gender, std::uint32_t species, bool initial)
    {
        return All(Master().AvatarItemTable, Is(&AvatarItemData::gender, gender), Is(&AvatarItemData::species, species),
            Is(&AvatarItemData::part, part),
            [&](const AvatarItemData& row) { return !initial || row.isInitialSelectable; });
    }
    // This and the next three functions fix the part and leave the filtering to GetAvatarItemData,
    // so a change there affects all four.
    static std::vector<Row<AvatarItemData>> GetHairStyles(GENDER gender, std::uint32_t species, bool initilal)
    {
        return GetAvatarItemData(AVATAR_PART::HAIRSTYLE, gender, species, initilal);
    }
    static std::vector<Row<AvatarItemData>> GetHairColors(GENDER gender, std::uint32_t species, bool initilal)
    {
        return GetAvatarItemData(AVATAR_PART::HAIRCOLOR, gender, species, initilal);
    }
    static std::vector<Row<AvatarItemData>> GetFaces(GENDER gender, std::uint32_t species, bool initilal)
    {
        return GetAvatarItemData(AVATAR_PART::FACE, gender, species, initilal);
    }
    static std::vector<Row<AvatarItemData>> GetEyeColors(GENDER gender, std::uint32_t species, bool initilal)
    {
        return GetAvatarItemData(AVATAR_PART::EYECOLOR, gender, species, initilal);
    }
};

// Reads the kind of an item from the code in its wrapper; GetGroupId relies on it before it asks
// for a typed row.
struct IYondelItemDataExtention {
    static enum_item_code_token::type GetToken(const IYondelItemData& data);
};

} // namespace yondel
