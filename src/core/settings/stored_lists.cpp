#include "core/settings/stored_lists.h"

#include "engine/log.h"

namespace yondel {

Json ParseStored(std::string_view text)
{
    if (text.empty()) return {};
    try {
        return Json::Parse(text, "stored setting");
    } catch (const Error&) { // the error isn't logged: its text may quote what a player wrote
        Log(LogKind::Warning, "a stored list can't be read");
        return {};
    }
}

} // namespace yondel
