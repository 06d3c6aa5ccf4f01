#pragma once
#include "core/common.h"

namespace yondel {

class WindowBase;

/// To be called when a tap has opened a question or answered it: who taps twice there means the same both times,
/// neither what lies beneath nor what comes next.
void CatchSecondTap(const WindowBase& window);

} // namespace yondel
