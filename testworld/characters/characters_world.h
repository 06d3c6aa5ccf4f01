#pragma once
#include <cstdint>

namespace yondel {

/// The heroes and monsters with which every player of the small world begins, by serial.
enum SampleCharacter : std::uint32_t {
    brenna = 101,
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
