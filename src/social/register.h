#pragma once

namespace yondel {

/// Registers the windows and cells of chat, mail, friends and profiles.
void RegisterSocialWindows();

} // namespace yondel
