#pragma once
#include <cstdint>

namespace yondel {

/// The workshops on the second floor of every yondel of the small world, and the materials for them.
struct SampleSmithing {
    static constexpr std::uint64_t tin = 2'000'560'001, steel = 2'000'560'002, goatHorn = 2'000'560'003,
                                   drakeHorn = 2'000'560'004, riverSand = 2'000'560'011, duneSand = 2'000'560'012,
                                   glassBead = 2'000'560'013, hammer = 8'000'560'021, hastePotion = 8'000'560'031,
                                   smithsBrew = 8'000'560'032;
    // serials of facilities
    static constexpr std::uint32_t smithy = 5601, mixingVat = 5602, meltingPot = 5603, spiritGate = 5604;
    static constexpr std::uint32_t facilities[] = {smithy, mixingVat, meltingPot, spiritGate};
};

} // namespace yondel
