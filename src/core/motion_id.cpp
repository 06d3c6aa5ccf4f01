#include "core/motion_id.h"

namespace yondel {

bool MOTION_ID_Strings::TryGetString(MOTION_ID id, std::string_view& result)
{
    switch (id) {
#define X(name, number)                                                                                                \
    case name:                                                                                                         \
        result = #name;                                                                                                \
        return true;
        YONDEL_MOTION_IDS(X)
#undef X
    }
    return false;
}

std::string MOTION_ID_Strings::ToString(MOTION_ID id)
{
    std::string_view name;
    return TryGetString(id, name) ? std::string(name) : std::to_string(static_cast<int>(id));
}

} // namespace yondel
