#pragma once
#include <string>

namespace yondel {

/// The game's news, which pass over the screen.
class UINewsWindow {
public:
    static void PushMessage(const std::string& message);
};

} // namespace yondel
