#pragma once

namespace yondel {

/// Makes the windows of chat, mail, friends and profiles known, with their cells.
void RegisterSocialWindows();

} // namespace yondel
