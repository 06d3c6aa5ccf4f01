#pragma once
#include "engine/date_time.h"

#include <string>

namespace yondel {

/// Date and time in the device's time zone, in the format of the game's region.
std::string DateText(engine::DateTime date);

} // namespace yondel
