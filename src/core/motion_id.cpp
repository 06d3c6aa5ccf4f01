/*
 * Turns motion numbers into names through a switch generated from the same list as the enum.
 */
#include "core/motion_id.h"

namespace yondel {

bool MOTION_ID_Strings::TryGetString(MOTION_ID id, std::string_view& result)
{
    switch (id) {
// Two entries with the same number would be duplicate cases and fail to compile here, though the
// enum would accept them.
#define MOTION(name, number)                                                                                           \
    case name:                                                                                                         \
        result = #name;                                                                                                \
        return true;
#include "core/motion_ids.def"
#undef MOTION
    }
    // `result` stays untouched.
    return false;
}

std::string MOTION_ID_Strings::ToString(MOTION_ID id)
{
    std::string_view name;
    return TryGetString(id, name) ? std::string(name) : std::to_string(static_cast<int>(id));
}

} // namespace yondel
