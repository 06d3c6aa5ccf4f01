#pragma once
#include "menus/tutorials/tutorial_type.h"
#include "ui/window/window_base.h"

namespace yondel {

/// The data of one tutorial. The lookups return an empty one if they find none.
struct Tutorial {
    /// When the tutorial's window sets the flag. If set at the opening, an interrupted tutorial is not offered again.
    enum class Written { Elsewhere, AtOpening, AtClosing };

    std::optional<WindowIndex> window{};
    std::optional<TutorialType> type{};
    std::string_view key{}; // the key of the tutorial's flag
    int dramaId = 0;
    Written written = Written::Elsewhere;
    bool isOfMenu = false; // a menu can start the tutorial by its key

    static Tutorial OfKey(std::string_view key);
    static Tutorial OfType(TutorialType type);
    static Tutorial ShownBy(const WindowBase& window);
};

} // namespace yondel
