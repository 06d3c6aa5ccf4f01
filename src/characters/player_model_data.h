#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include <vector>

namespace yondel {

/// What a player's character looks like.
struct PlayerModelData {
    /// The kind of base model for a character with these avatar parts.
    static std::uint32_t ModelType(Row<CharacterData> data, const std::vector<std::uint64_t>& avatar);
};

} // namespace yondel
