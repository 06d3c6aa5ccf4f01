#include "testworld/items/purse.h"

namespace yondel {
namespace {

constexpr std::uint64_t larder = 22'000'610'101, strongbox = 22'000'610'201, sieve = 22'000'610'301,
                        rainBarrel = 22'000'610'401, shingle = 21'000'610'101, barn = 20'000'610'001;

/// Further facilities, parts and bodies that the player owns: more than a list shows at once.
const Purse::Stock stock([](Purse& purse) {
    std::uint32_t serial = 400; // below the serials of all other facilities, parts and bodies
    for (const std::uint64_t facility : {larder, strongbox, sieve, rainBarrel, larder, strongbox, sieve, rainBarrel})
        purse.Put(item_struct{.serial = serial++, .itemcode = facility, .count = 1});
    for (std::uint64_t kind = 0; kind < 7; ++kind)
        purse.Put(yondel_parts_struct{.serial = serial++, .code = shingle + 100 * kind});
    for (std::uint64_t kind = 0; kind < 6; ++kind)
        purse.Put(item_struct{.serial = serial++, .itemcode = barn + 100 * kind, .count = 1});
});

} // namespace
} // namespace yondel
