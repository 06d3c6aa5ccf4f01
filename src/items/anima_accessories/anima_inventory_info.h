#pragma once
#include "items/inventory/item_inventory_info.h"

namespace yondel {

/// The player's anima of one character.
class AnimaInventoryInfo final : public ItemInventoryInfo {
public:
    explicit AnimaInventoryInfo(const stack_item_struct& item) { Set(item); }
    void Set(const stack_item_struct& item);

    std::uint64_t AnimaCode = 0; // replaces ItemCode, which stays 0
    std::uint32_t Count = 0;
    /// None for an unknown anima code; Rarity and Species are 0 then.
    Row<CharacterData> Character() const;
    std::int32_t Rarity() const { return OrEmpty(Character()).rarity; }
    std::int32_t Species() const { return OrEmpty(Character()).species; }
    bool IsMonster() const;
};

} // namespace yondel
