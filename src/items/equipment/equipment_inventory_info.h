#pragma once
#include "items/inventory/item_inventory_info.h"

namespace yondel {

class CharacterInventoryInfo;
class EquipmentBoardInfo;

/// Equipment with one item code: either the stock that the player holds, or one item that a character wears.
class EquipmentInventoryInfo final : public ItemInventoryInfo {
public:
    EquipmentInventoryInfo(std::uint64_t itemCode, std::uint32_t count) { Set(itemCode, count); }
    explicit EquipmentInventoryInfo(const stack_item_struct& item) { Set(item); }
    void Set(std::uint64_t itemCode, std::uint32_t count);
    void Set(const stack_item_struct& item);

    std::uint32_t Count = 0;
    std::uint32_t Level = 0; // limit breaks; only a worn item has them
    void SetLevel(std::uint32_t updateLevel) { Level = updateLevel; }

    DataUtility::ItemKind ItemCodeToken() const override { return enum_item_code_token::equipment; }
    Row<ItemData> Data() const;
    /// Whether this character can wear the item in that slot, or in any slot.
    bool IsEquippableItem(Row<CharacterData> characterData, std::uint8_t slot) const;
    bool IsEquippableItem(Row<CharacterData> characterData) const;

    /// Makes this character the wearer, and copies the item's level, board and auxiliary equipment from the character.
    void SetCharacterInfo(const CharacterInventoryInfo& characterInfo);
    void UpdateCharacterInfo();
    /// The character who wears the item; none if nobody does, or if that character no longer exists.
    Shared<CharacterInventoryInfo> CharacterInfo() const { return wearer.lock(); }

    /// None until the item has a wearer or UpdateEquipmentBoardInfo is called. Each change makes a new board.
    Shared<EquipmentBoardInfo> equipmentBoardInfo;
    void UpdateEquipmentBoardInfo(std::uint32_t baseBoradCode, std::uint32_t extraBoardCode,
        std::uint32_t recommendation, std::vector<std::uint64_t> openslot, std::vector<std::uint64_t> extraslot);
    /// Keeps the board's slots and replaces the list of open ones.
    void UpdateEquipmentBoardInfo(const equipboardslot_struct& openSlots);

    std::uint32_t CurrentAwakeningValue() const;
    std::uint32_t MaxAwakeningValue() const;

    ArmorParam BaseArmorParam() const;
    ArmorParam AuxiliaryArmorsParam;
    /// The effective stats: those of the item itself, its auxiliary equipment and its board.
    ArmorParam NowArmorParam() const;

private:
    void TakeWornState(const CharacterInventoryInfo& character);

    std::weak_ptr<CharacterInventoryInfo> wearer;
};

} // namespace yondel
