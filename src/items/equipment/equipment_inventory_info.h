#pragma once
#include "items/inventory/item_inventory_info.h"

namespace yondel {

class CharacterInventoryInfo;
class EquipmentBoardInfo;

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
    /// Whether this character can wear it, in that slot or in any.
    bool IsEquippableItem(Row<CharacterData> characterData, std::uint8_t slot) const;
    bool IsEquippableItem(Row<CharacterData> characterData) const;

    /// Takes level, board and auxiliary equipment from what this character wears, if it wears this.
    void SetCharacterInfo(const CharacterInventoryInfo& characterInfo);
    void UpdateCharacterInfo();
    /// Its wearer, who owns this record; none once nobody else holds him.
    Shared<CharacterInventoryInfo> CharacterInfo() const { return wearer.lock(); }

    /// None until it has a wearer or is given one. Each change makes a new one.
    Shared<EquipmentBoardInfo> equipmentBoardInfo;
    void UpdateEquipmentBoardInfo(std::uint32_t baseBoradCode, std::uint32_t extraBoardCode,
        std::uint32_t recommendation, std::vector<std::uint64_t> openslot, std::vector<std::uint64_t> extraslot);
    /// The same board with other slots open.
    void UpdateEquipmentBoardInfo(const equipboardslot_struct& openSlots);

    std::uint32_t CurrentAwakeningValue() const;
    std::uint32_t MaxAwakeningValue() const;

    ArmorParam BaseArmorParam() const;
    ArmorParam AuxiliaryArmorsParam;
    /// The stats in effect: its own, those of its auxiliary equipment, and those of its board.
    ArmorParam NowArmorParam() const;

private:
    void TakeWornState(const CharacterInventoryInfo& character);

    std::weak_ptr<CharacterInventoryInfo> wearer;
};

} // namespace yondel
