#pragma once
#include <string>
#include <string_view>

namespace yondel {

/// Messages and master data use the numbers, animation states the names.
enum MOTION_ID : int {
#define MOTION(name, number) name = number,
#include "core/motion_ids.def"
#undef MOTION
};

namespace MOTION_ID_Strings {
/// The motion's name, or its number as text when it has none.
std::string ToString(MOTION_ID id);
bool TryGetString(MOTION_ID id, std::string_view& result);
} // namespace MOTION_ID_Strings

} // namespace yondel
