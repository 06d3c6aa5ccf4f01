#pragma once
#include "masterdata/records.h"
#include "ui/window/window_base.h"

namespace yondel {

/// The stories of a character.
class UIStoryWindow : public WindowBase {
public:
    enum class TabType { MainStory, ClossStory };
    static void OpenStoryWindow(const CharacterData& character, TabType tab, std::function<void()> onClose);
};

} // namespace yondel
