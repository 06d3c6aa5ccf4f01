#pragma once

namespace yondel {

/// Registers the windows and cells of this folder.
void RegisterSocialWindows();

} // namespace yondel
