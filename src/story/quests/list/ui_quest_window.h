#pragma once
#include "story/quests/filters/quest_filter_model.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

class QuestSortButton;
class UIQuestListCell;
class UIQuestMemories;
class UIQuestStoryView;

/// Lists the player's quests of one group in tabs, including the heroes' stories and the memories of battles.
///     WindowManager::CreateAndOpen<&UIQuestWindow::Setup>(UIQuestWindow::CategoriesMission, false, false);
class UIQuestWindow : public FieldWindow {
public:
    static const QuestCategories CategoriesAllQuest, CategoriesMainQuest, CategoriesSubQuest, CategoriesMission,
        CategoriesDaily, CategoriesStory;
    enum class QuestViewType { ALL, MAIN, SUB, STORY, MEMORIES, EVENT, PREMIUM, STORY_QUEST, REPRODUCTION_EVENT };
    UIQuestWindow();
    static UIQuestWindow* IfOpen();

    /// The first category decides which tabs are shown. With `updateDisplay`, the list keeps its scroll position.
    void Setup(const QuestCategories& categories, bool updateDisplay, bool focusNewIcon);
    void Refresh() { UpdateQuestList(true); }
    static void OpenAtMemories();
    void SetUpAndOpenMemories();
    /// Opens the sub quests at the tab for events.
    void ShowEventQuests();
    // These methods can be called right after Setup.
    void ToggleToStory() { tabs.Select(QuestViewType::STORY); }
    void ToggleToEvent() { tabs.Select(QuestViewType::EVENT); }
    void ToggleToMemories() { tabs.Select(QuestViewType::MEMORIES); }
    void ToggleToReproduction() { tabs.Select(QuestViewType::REPRODUCTION_EVENT); }
    void SetVisible(bool visible);
    /// Usually closes the window, and then leads to the place where the quest is done.
    void CloseToStateFromQuestInfo(const Shared<QuestInfo>& questInfo);
    QuestCategory Category() const { return questCategories.front(); }
    QuestFilterModel::FilterType FilterCategory() const;

    void OnClickGrayMemories();
    void OnClickGrayReproduction();
    void OnClickOpenFilterWindow();
    void OnClickFilterReset();
    void OnClickSwitchViewButton();

private:
    void OnCreate() override;
    void OnAppear() override;
    void OnDisappear() override;
    void OnTab(QuestViewType tab);
    void ShowTab(QuestViewType tab);
    void UpdateTab();
    void UpdateQuestList(bool update, bool focusNewIcon = false);
    QuestInfos QuestsOfTab() const;
    void ShowQuests(bool update);
    void UpdateOrderLimitNum();

    Field<Ref<UILabel>> titleLabel{"titleLabel"};
    Field<Ref<UIToggle>> allTab{"allTab"}, subTab{"subTab"}, storyTab{"storyTab"}, memoriesTab{"memoriesTab"},
        eventTab{"eventTab"}, premiumTab{"premiumTab"}, reproductionEventTab{"reproductionEventTab"};
    Field<Ref<SceneObject>> memoriesGrayTab{"memoriesGrayTab"}, reproductionEventGrayTab{"reproductionEventGrayTab"};
    Field<Ref<QuestSortButton>> questSortButton{"questSortButton"};
    Field<Ref<SceneObject>> filterButtonArea{"filterButtonArea"}, useingfilterButtonGo{"useingfilterButtonGo"};
    Field<Ref<UIButton>> filterResetButton{"filterResetButton"};
    Field<Ref<UIButton>> switchViewButton{"switchViewButton"};
    Field<Ref<UILabel>> switchViewButtonLabel{"switchViewButtonLabel"};
    Field<Ref<SceneObject>> questOrderLimitRoot{"questOrderLimitRoot"};
    Field<Ref<UILabel>> questOrderLimitKindLabel{"questOrderLimitKindLabel"},
        questOrderLimitNumLabel{"questOrderLimitNumLabel"};
    // The window's three pages: quests, heroes' stories, and memories of battles.
    Field<Ref<SceneObject>> questList{"questList"};
    Field<Ref<UIQuestStoryView>> storyView{"storyView"};
    Field<Ref<UIQuestMemories>> memories{"memories"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<UIQuestListCell>> questCell{"questCell"};
    Field<Ref<UILabel>> noItemLabel{"noItemLabel"};
    using Window = UIQuestWindow;
    Handlers<&Window::OnClickGrayMemories, &Window::OnClickGrayReproduction, &Window::OnClickOpenFilterWindow,
        &Window::OnClickFilterReset, &Window::OnClickSwitchViewButton>
        handlers;

    Tabs<QuestViewType> tabs;
    QuestViewType currentTab = QuestViewType::ALL;
    QuestCategories questCategories = CategoriesAllQuest;
    CarouselList<UIQuestListCell, Shared<QuestInfo>> rows{&QuestInfo::Code};
};

} // namespace yondel
