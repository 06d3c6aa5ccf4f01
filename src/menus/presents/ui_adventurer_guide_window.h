#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Tasks for adventurers.
class UIAdventurerGuideWindow : public WindowBase {
public:
    static void OpenAdventureGuideWindow();
    static void OpenAdventureGuideWindowForTutorial();
};

} // namespace yondel
