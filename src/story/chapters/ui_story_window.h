#pragma once
#include "core/ui_utility.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

class UICrossStory;
class UIMainStoryContent;

/// The stories of a hero: the hero's own ones, and those shared with others.
class UIStoryWindow final : public FieldWindow {
public:
    enum class TabType { MainStory, ClossStory };

    UIStoryWindow(); // defined where the classes of its widgets are complete
    /// Closes immediately if the hero has no stories of this kind. `onClose` is called in any case when the window
    /// closes; `back` leads the player back to where they came from.
    static void OpenStoryWindow(
        const CharacterData& character, TabType tab, std::function<void()> onClose, std::function<void()> back = {});
    UIMainStoryContent* MainStoryContent() const { return mainStoryContent.Get(); }
    void OnClickUnknownDialogCloseButton() { UIUtility::SetActive(unknownDialogObj, false); }

private:
    void OnCreate() override;
    void OnAppear() override;
    void OnDisappear() override;
    void SetUp(Row<CharacterData> data, TabType selectTab);
    void ShowTab(TabType tab);
    void OnChangeSelectCrossStoryCharacter(Row<CharacterData> hero);
    void OnUpdateStoryProgress(std::uint64_t index, std::int64_t value);
    bool HasStories(StoryType type) const;

    Field<Ref<UIToggle>> mainStoryTab{"mainStoryTab"}, clossStoryTab{"clossStoryTab"};
    /// Cover the tabs that can't be selected.
    Field<Ref<SceneObject>> mainStoryTabCover{"mainStoryTabCover"}, crossStoryTabCover{"crossStoryTabCover"};
    Field<Ref<UIMainStoryContent>> mainStoryContent{"mainStoryContent"};
    Field<Ref<UICrossStory>> crossStoryRoot{"crossStoryRoot"};
    Field<Ref<SceneObject>> unknownDialogObj{"unknownDialogObj"};
    Handlers<&UIStoryWindow::OnClickUnknownDialogCloseButton> handlers;

    Tabs<TabType> tabs;
    Row<CharacterData> charaData;
    std::function<void()> actionOnClose;
};

} // namespace yondel
