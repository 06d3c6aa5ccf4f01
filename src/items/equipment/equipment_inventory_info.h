#pragma once
#include "items/inventory/item_inventory_info.h"

namespace yondel {

class CharacterInventoryInfo;

/// Equipment of one code: so many that the player holds, or the one that a character wears.
class EquipmentInventoryInfo final : public ItemInventoryInfo {
public:
    EquipmentInventoryInfo(std::uint64_t itemCode, std::uint32_t count) { Set(itemCode, count); }
    explicit EquipmentInventoryInfo(const stack_item_struct& item) { Set(item); }
    void Set(std::uint64_t itemCode, std::uint32_t count);
    void Set(const stack_item_struct& item);

    std::uint32_t Count = 0;
    std::uint32_t Level = 0; // limit breaks of a worn one
    void SetLevel(std::uint32_t updateLevel) { Level = updateLevel; }

    DataUtility::ItemKind ItemCodeToken() const override { return enum_item_code_token::equipment; }
    Row<ItemData> Data() const;
    /// Its wearer, whose board and auxiliary equipment add to its stats.
    void SetCharacterInfo(const CharacterInventoryInfo& characterInfo);
    /// The stats in effect.
    ArmorParam NowArmorParam() const;
    /// Whether this character can wear it, in that slot or in any.
    bool IsEquippableItem(Row<CharacterData> characterData, std::uint8_t slot) const;
    bool IsEquippableItem(Row<CharacterData> characterData) const;
};

} // namespace yondel
