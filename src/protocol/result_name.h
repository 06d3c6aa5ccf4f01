#pragma once
#include <cstdint>
#include <string_view>

namespace protocol {

/// What a server calls a result, as in "error_ngword"; empty for an unknown code.
std::string_view ResultName(std::uint32_t result);
/// The same for an enum_effecttype, as in "rate_hp".
std::string_view EffectTypeName(std::uint32_t effect);

} // namespace protocol
