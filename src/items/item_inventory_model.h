#pragma once
#include "characters/character_inventory_info.h"
#include "core/common.h"

#include <optional>

namespace yondel {

/// What the player owns.
class ItemInventoryModel : public Model {
public:
    static ItemInventoryModel& GetInstance() { return GetModel<ItemInventoryModel>(); }
    /// The player's own figure, of one species or the first.
    const CharacterInventoryInfo* GetAvatar(std::optional<std::int32_t> species = {}) const;
};

} // namespace yondel
