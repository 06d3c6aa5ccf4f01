#pragma once
#include <cstdint>

namespace yondel {

/// The accessories of every player of the small world, and the facilities for accessories and anima on the yondel's
/// second floor.
struct SampleAnima {
    /// By inventory slot id. The last one is a favourite.
    enum Ring : std::uint32_t { emberRing = 5711, secondEmberRing, mossRing, secondMossRing, shellRing, keepsake };
    static constexpr std::uint64_t keepingOil = 8'000'570'081, solder = 8'000'570'082, quill = 4'000'009'001,
                                   humanAnima = 8'000'570'101;
    // serials of facilities
    static constexpr std::uint32_t bench = 5701, altar = 5702, converter = 5703, cauldron = 5704;
    static constexpr std::uint32_t facilities[] = {bench, altar, converter, cauldron};
};

} // namespace yondel
