#pragma once
#include "engine/date_time.h"

#include <string>

namespace yondel {

/// Day and time by the device's clock, as they are written in the game's country.
std::string DateText(engine::DateTime date);

} // namespace yondel
