#pragma once
#include "protocol/structs.h"

namespace yondel {

/// What Tove wears and could wear, and the facilities for equipment that stand on every yondel of the small world.
struct SampleEquipment {
    static constexpr std::uint64_t reedBlade = 1'000'550'001, riverSword = 1'000'550'002, stormEdge = 1'000'550'003,
                                   tempestBrand = 1'000'550'005, oakRing = 1'000'550'011, tideRing = 1'000'550'012,
                                   wardingSeal = 8'000'550'001;
    static constexpr std::uint32_t runeTable = 5501, trainingForge = 5502; // serials of facilities

    static std::vector<protocol::equip_item_struct> Worn()
    {
        return {{.itemcode = reedBlade, .aux_equipment = {{0}}}, {.itemcode = oakRing}};
    }
};

} // namespace yondel
