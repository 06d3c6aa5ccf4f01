#pragma once
#include "engine/routine.h"

#include <functional>

namespace yondel {

/// Whether content is being downloaded. That can take minutes, so time limits don't count it.
bool IsContentComing();

/// Returns whether the condition was met within this much real time after the last download.
engine::RoutineOf<bool> WaitForContent(float seconds, std::function<bool()> condition);

} // namespace yondel
