#pragma once
#include <cstdint>
#include <string_view>

namespace protocol {

/// The servers' name for a result, such as "error_ngword"; empty for an unknown code.
std::string_view ResultName(std::uint32_t result);
/// The servers' name for an enum_effecttype, such as "rate_hp".
std::string_view EffectTypeName(std::uint32_t effect);

} // namespace protocol
