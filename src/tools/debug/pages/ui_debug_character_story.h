#pragma once
#include "tools/ui_prepro_debug.h"

namespace yondel {

/// A cell for a character who was found, or for one of their stories.
class UIDebugCharacterStoryCell final : public YondelBehaviour {
public:
    void Setup(const std::string& displayName, std::function<void()> onClickSelect);

private:
    void OnClickSelectButton() { SafeInvoke(OnClickSelect); }

    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Handlers<&UIDebugCharacterStoryCell::OnClickSelectButton> handlers;
    std::function<void()> OnClickSelect;
};

/// Moves the player to any point in a character's stories.
class UIDebugCharacterStory final : public UIDebugPageBase {
    void OnClickSearchButton();
    void OnCharacterSelected(std::uint64_t baseCharacterCode);

    Field<Ref<UIInput>> characterNameInput{"characterNameInput"};
    Field<Template<UIDebugCharacterStoryCell>> characterCellPrefab{"characterCellPrefab"},
        storyCellPrefab{"storyCellPrefab"};
    Field<Ref<UITable>> searchedCharacterCellTable{"searchedCharacterCellTable"},
        searchedStoryCellTable{"searchedStoryCellTable"};
    Handlers<&UIDebugCharacterStory::OnClickSearchButton> handlers;
    CellList<UIDebugCharacterStoryCell> characters, stories;
};

} // namespace yondel
