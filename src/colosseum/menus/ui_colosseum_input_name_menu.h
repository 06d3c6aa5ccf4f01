#pragma once
#include <functional>
#include <string>

namespace yondel {

/// Where the player names a deck or a team.
class UIColosseumInputNameMenu {
public:
    /// `closeAction` gets the name when he confirms it.
    static void Show(
        bool isColosseum, const std::string& teamName, std::function<void(const std::string&)> closeAction);
};

} // namespace yondel
