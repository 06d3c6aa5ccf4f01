#pragma once

namespace yondel {

/// Registers the debug login, the components that operate the title screen automatically, the account kit's test screen
/// and the developers' test scenes.
void RegisterDebugAutomation();

} // namespace yondel
