#pragma once

namespace yondel {

/// The way in with other accounts, what plays the title by itself, and the scenes in which developers try things out.
void RegisterDebugAutomation();

} // namespace yondel
