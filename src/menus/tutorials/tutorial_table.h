#pragma once
#include "menus/tutorials/tutorial_type.h"
#include "ui/window/window_base.h"

namespace yondel {

/// What belongs to one tutorial. The lookups give an empty one for what they don't know.
struct Tutorial {
    /// When its window writes the flag. One that is written at the opening is not offered again after an interruption.
    enum class Written { Elsewhere, AtOpening, AtClosing };

    std::optional<WindowIndex> window{};
    std::optional<TutorialType> type{};
    std::string_view key{}; // of its flag
    int dramaId = 0;
    Written written = Written::Elsewhere;
    bool isOfMenu = false; // a menu can start it by its key

    static Tutorial OfKey(std::string_view key);
    static Tutorial OfType(TutorialType type);
    static Tutorial ShownBy(const WindowBase& window);
};

} // namespace yondel
