#pragma once
#include "masterdata/records.h"
#include "ui/window/window_base.h"

namespace yondel {

/// The chapters of a character's story.
class UIStoryWindow : public WindowBase {
public:
    enum class TabType { MainStory };
    static void OpenStoryWindow(const CharacterData& character, TabType tab, std::function<void()> onClose);
};

} // namespace yondel
