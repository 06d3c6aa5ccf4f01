/*
 * Turns rows of many tables into two common shapes, one for items and one for library entries.
 * Each public constructor picks the matching fields of its table and passes them to a private
 * template, which fills the shape and records the row with its type. Through that record, As can
 * later return the original row. An anima has no table of its own, so it is built on its hero's
 * row and read back with AsAnima.
 */
#include "masterdata/item_data.h"

namespace masterdata {

// Price and rarity arrive as 64-bit numbers, whatever their type in the table, and are narrowed to
// 32 bits. The icon is copied, but name and description are views, so the texts they refer to must
// outlive the item.
template <class T> IYondelItemData::IYondelItemData(const T* row, std::uint64_t code, std::string_view name,
    Row<IconData> icon, std::int64_t salePrice, std::int64_t rarity, bool sellable, std::string_view description)
    : Code(code), Name(name), Icon(OrEmpty(icon)), SalePrice(static_cast<std::int32_t>(salePrice)),
      Rarity(static_cast<std::int32_t>(rarity)), Sellable(sellable), Description(description)
{
    Set<T>(row);
}

IYondelItemData::IYondelItemData(const ItemData& row)
    : IYondelItemData(&row, row.code, row.name, row.icon, row.salePrice, row.rarity, row.sellable, row.description)
{
}
IYondelItemData::IYondelItemData(const StackItem& row)
    : IYondelItemData(&row, row.id, row.name, row.icon, row.salePrice, row.rarity, row.sellable, row.description)
{
}
IYondelItemData::IYondelItemData(const AccessoryEquipmentData& row)
    : IYondelItemData(&row, row.code, row.name, row.icon, row.salePrice, row.rarity, row.isSellable, row.description)
{
}
// The sale price is the price count of the shop entry, and the code is that of the shop item.
IYondelItemData::IYondelItemData(const ShopData& row)
    : IYondelItemData(&row, row.shopItemCode, row.name, row.icon, row.priceCount, row.rarity, true, row.description)
{
}
// The table stores the opposite flag, so it is inverted here.
IYondelItemData::IYondelItemData(const ShopTabLineUpItemData& row)
    : IYondelItemData(
          &row, row.shopItemCode, row.name, row.icon, row.priceCount, row.rarity, !row.unsellable, row.description)
{
}
// A body cannot be sold and carries a price of -1, where other unsellable kinds use 0. Its icon
// comes from the person data, which may be missing.
IYondelItemData::IYondelItemData(const YondelTableData& row)
    : IYondelItemData(&row, row.code, row.name, OrEmpty(row.personData).icon, -1, row.rarity, false, row.description)
{
}
IYondelItemData::IYondelItemData(const YondelPartsData& row)
    : IYondelItemData(&row, row.code, row.name, row.icon, row.sellingPrice, row.rarity, row.sellable, row.description)
{
}
IYondelItemData::IYondelItemData(const YondelFacilityData& row)
    : IYondelItemData(&row, row.code, row.name, row.icon, row.sellingPrice, row.rarity, row.sellable, row.description)
{
}
// Covers pass no price or rarity, so both are 0, as for costumes and titles.
IYondelItemData::IYondelItemData(const YondelCoverData& row)
    : IYondelItemData(&row, row.code, row.name, row.icon, 0, 0, false, row.description)
{
}
IYondelItemData::IYondelItemData(const CharacterData& row)
    : IYondelItemData(&row, row.code, row.name, OrEmpty(row.personData).icon, 0, row.rarity, false, "")
{
}
IYondelItemData::IYondelItemData(const CostumeTableData& row)
    : IYondelItemData(&row, row.code, row.name, row.icon, 0, 0, false, row.description)
{
}
IYondelItemData::IYondelItemData(const TitleTableData& row)
    : IYondelItemData(&row, row.code, row.name, row.iconData, 0, 0, false, row.description)
{
}
IYondelItemData::IYondelItemData(const FishRodTableData& row)
    : IYondelItemData(&row, row.code, row.name, row.icon, 0, row.rarity, false, row.description)
{
}
IYondelItemData::IYondelItemData(const FishBaitTableData& row)
    : IYondelItemData(&row, row.code, row.name, row.icon, 0, row.rarity, false, row.description)
{
}
// The item stands for the reward, so its code is the reward's target, while the name is that of
// the fish.
IYondelItemData::IYondelItemData(const FishAchievementData& row)
    : IYondelItemData(&row, row.rewardTargetCode, row.fishName, row.icon, 0, 0, false, "")
{
}
IYondelItemData::IYondelItemData(const FishBaseData& row)
    : IYondelItemData(&row, row.code, row.name, row.icon, 0, 0, false, "")
{
}

// Starts as the hero's own item, which supplies name and rarity, and then overwrites what differs.
// Without a hero row the item converts to false, though its code is still set.
IYondelItemData::IYondelItemData(const CharacterAnimaData& anima) : IYondelItemData(anima.characterTableData)
{
    // Marks the item as an anima, so As no longer returns it as a plain hero. The pointer still
    // leads to the hero's row.
    Set<CharacterAnimaData>(anima.characterTableData.Get());
    // Both the hero and its person data may be missing; each step then continues with an empty
    // row.
    const PersonTableData& person = OrEmpty(OrEmpty(anima.characterTableData).personData);
    Code = anima.animaCode;
    Icon = OrEmpty(person.animaIcon);
    Description = person.animaDescription;
}

std::optional<CharacterAnimaData> IYondelItemData::AsAnima() const
{
    // The kind says anima but the row is a CharacterData, hence the two types. The anima code is
    // taken back from Code, so changing that field changes the result.
    if (const auto character = AsKind<CharacterAnimaData, CharacterData>()) return CharacterAnimaData{character, Code};
    return std::nullopt;
}

template <class T>
ILibraryData::ILibraryData(const T* row, std::uint64_t code, std::uint32_t section, Row<IconData> icon)
    : LibraryCode(code), LibrarySectionCode(section), Icon(OrEmpty(icon))
{
    // Records the row under its table's type, so that As can return it.
    Set<T>(row);
}

ILibraryData::ILibraryData(const ItemData& row) : ILibraryData(&row, row.code, row.sectionCode, row.icon) {}
ILibraryData::ILibraryData(const StackItem& row) : ILibraryData(&row, row.id, row.sectionCode, row.icon) {}
ILibraryData::ILibraryData(const YondelTableData& row)
    : ILibraryData(&row, row.code, OrEmpty(row.personData).sectionCode, OrEmpty(row.personData).icon)
{
}
// Uses the base character code, so heroes with the same base share one library code. The section
// is the number of the species and not a section code from the person data.
ILibraryData::ILibraryData(const CharacterData& row)
    : ILibraryData(&row, row.baseCharacterCode, static_cast<std::uint32_t>(row.species), OrEmpty(row.personData).icon)
{
}
ILibraryData::ILibraryData(const FieldNpcData& row)
    : ILibraryData(&row, row.code, OrEmpty(row.personData).sectionCode, OrEmpty(row.personData).icon)
{
}

} // namespace masterdata
