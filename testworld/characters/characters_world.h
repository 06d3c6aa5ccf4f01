#pragma once
#include <cstdint>

namespace yondel {

/// The heroes and monsters with which every player of the small world begins, by serial.
enum SampleCharacter : std::uint32_t {
    firstOfCompany = 60, // the first of many others, who only make the lists long
    firstOfPack = 91,
    traveller = 100, // the player's own traveller, once they have become a character
    brenna,
    corin,
    ilse,
    maro,
    petra,
    sayid,
    tove,
    wren,
    imp,
    secondImp,
    ember,
    puddle
};

} // namespace yondel
