#pragma once

namespace yondel {

/// The items whose effects the player has now.
class UIShowUsingItemWindow {
public:
    static void Show();
};

} // namespace yondel
