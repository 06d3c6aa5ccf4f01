#pragma once
#include "engine/routine.h"

namespace yondel {

/// Leads to the title as soon as somebody can lead there.
engine::Routine ToTitleScene();

} // namespace yondel
