#pragma once

namespace yondel {

/// The menu that the player has in the field.
class UIFieldMenu {
public:
    /// There was no room for the gold of what should have been sold by itself. Nothing while there is no menu.
    static void CreateFailureAutoSellNotification();
};

} // namespace yondel
