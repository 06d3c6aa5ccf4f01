#pragma once
#include <cstdint>

namespace yondel {

/// The skills with which the heroes of the small world begin, and the facility that lets them be upgraded.
struct SampleSkills {
    static constexpr std::uint64_t swiftCut = 4'600'101, brambleCall = 4'600'201;
    static constexpr std::uint32_t keenEye = 4601; // a skill that only Wren has
    static constexpr std::uint32_t study = 5801;   // the facility's serial
};

} // namespace yondel
