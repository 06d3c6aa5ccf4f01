#pragma once
#include <string>

namespace yondel {

/// The application: which world the player has chosen, and what lasts over all scenes.
class GameMainObject {
public:
    /// Where the chosen world keeps its content; empty before there is one.
    static std::string CdnUrl();
};

} // namespace yondel
