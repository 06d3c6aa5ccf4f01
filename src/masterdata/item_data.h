#pragma once
#include "masterdata/records.h"

namespace masterdata {

/// A hero's anima as an item; it is built from the hero's row and is in no table.
struct CharacterAnimaData {
    Row<CharacterData> characterTableData;
    std::uint64_t animaCode = 0;
};

/// A row of any table, which knows its type.
class AnyRow {
public:
    explicit operator bool() const { return row != nullptr; }
    /// The row when it has this type, otherwise none.
    template <class T> Row<T> As() const { return AsKind<T, T>(); }

protected:
    template <class Kind> void Set(const void* its)
    {
        row = its;
        kind = &kindOf<Kind>;
    }
    template <class Kind, class T> Row<T> AsKind() const
    {
        return kind == &kindOf<Kind> ? static_cast<const T*>(row) : nullptr;
    }

private:
    template <class T> static constexpr char kindOf = 0;
    const void* row = nullptr;
    const char* kind = nullptr; // identifies the type of the row: the address of that type's kindOf
};

/// A row of any of these tables, as shown in an inventory, a reward list or a shop; or none.
struct IYondelItemData : AnyRow {
    std::uint64_t Code = 0;
    std::string_view Name;
    IconData Icon;
    std::int32_t SalePrice = 0;
    std::int32_t Rarity = 0;
    bool Sellable = false;
    std::string_view Description;

    IYondelItemData() = default;
    template <class T> IYondelItemData(Row<T> row) : IYondelItemData(row ? IYondelItemData(*row) : IYondelItemData()) {}
    IYondelItemData(const ItemData& row);
    IYondelItemData(const StackItem& row);
    IYondelItemData(const AccessoryEquipmentData& row);
    IYondelItemData(const CharacterAnimaData& anima);
    IYondelItemData(const ShopData& row);
    IYondelItemData(const ShopTabLineUpItemData& row);
    IYondelItemData(const YondelTableData& row);
    IYondelItemData(const YondelPartsData& row);
    IYondelItemData(const YondelFacilityData& row);
    IYondelItemData(const YondelCoverData& row);
    IYondelItemData(const CharacterData& row);
    IYondelItemData(const CostumeTableData& row);
    IYondelItemData(const TitleTableData& row);
    IYondelItemData(const FishRodTableData& row);
    IYondelItemData(const FishBaitTableData& row);
    IYondelItemData(const FishAchievementData& row);
    IYondelItemData(const FishBaseData& row);

    std::optional<CharacterAnimaData> AsAnima() const;

private:
    template <class T> IYondelItemData(const T* row, std::uint64_t code, std::string_view name, Row<IconData> icon,
        std::int64_t salePrice, std::int64_t rarity, bool sellable, std::string_view description);
};

/// A row of any of these tables, as listed in the library.
struct ILibraryData : AnyRow {
    std::uint64_t LibraryCode = 0;
    std::uint32_t LibrarySectionCode = 0;
    IconData Icon;

    ILibraryData() = default;
    template <class T> ILibraryData(Row<T> row) : ILibraryData(row ? ILibraryData(*row) : ILibraryData()) {}
    ILibraryData(const ItemData& row);
    ILibraryData(const StackItem& row);
    ILibraryData(const YondelTableData& row);
    ILibraryData(const CharacterData& row);
    ILibraryData(const FieldNpcData& row);

private:
    template <class T> ILibraryData(const T* row, std::uint64_t code, std::uint32_t section, Row<IconData> icon);
};

} // namespace masterdata
