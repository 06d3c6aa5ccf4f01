#pragma once
#include <string>
#include <string_view>

namespace masterdata::StringTableHelper {

/// The text that the player reads for a key ("DIC_..."); empty when there is none, or a note of it where that helps.
std::string Get(std::string_view key, bool errorIndication = true);

} // namespace masterdata::StringTableHelper
