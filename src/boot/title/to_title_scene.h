#pragma once
#include "engine/routine.h"

namespace yondel {

/// Goes to the title as soon as the scene manager is ready.
engine::Routine ToTitleScene();

} // namespace yondel
