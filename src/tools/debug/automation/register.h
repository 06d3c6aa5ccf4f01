#pragma once

namespace yondel {

/// Registers the debug login, the automations of the title, and the developers' test scenes.
void RegisterDebugAutomation();

} // namespace yondel
