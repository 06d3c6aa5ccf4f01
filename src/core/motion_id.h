#pragma once
#include <string>
#include <string_view>

namespace yondel {

/// The numbers stand in messages and data, the names are those of the animation states.
enum MOTION_ID : int {
#define MOTION(name, number) name = number,
#include "core/motion_ids.def"
#undef MOTION
};

namespace MOTION_ID_Strings {
/// The name, or the number when it has none.
std::string ToString(MOTION_ID id);
bool TryGetString(MOTION_ID id, std::string_view& result);
} // namespace MOTION_ID_Strings

} // namespace yondel
