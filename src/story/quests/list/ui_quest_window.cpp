/*
 * Runs the quest window: it turns a group of categories and a selected tab into one of three
 * pages, which are quest rows, heroes' stories or battle memories. Setup stores the categories,
 * and their first entry determines the title and the visible tabs. Tab changes, filter changes and
 * model events all end in UpdateQuestList, which reads currentTab and questCategories, so both
 * must be set before it runs. Its update flag separates a refresh in place from a fresh fill.
 * CloseToStateFromQuestInfo ends the window's work by closing it and leading on to the quest's
 * goal.
 */
#include "story/quests/list/ui_quest_window.h"

#include "core/object_helpers.h"
#include "core/once_per_frame.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "menus/tutorials/tutorial_manager.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "story/quests/filters/filter_windows.h"
#include "story/quests/filters/quest_sort_button.h"
#include "story/quests/list/ui_quest_list_cell.h"
#include "story/quests/list/ui_quest_memories.h"
#include "story/quests/list/ui_quest_story_view.h"
#include "story/quests/quest_model.h"
#include "ui/dialog/message_windows.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"
#include "ui/window/once_closed.h"
#include "ui/window/temporarily_hide.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;
using View = UIQuestWindow::QuestViewType;
using Kind = QuestCategory;

// The order matters, because Category() returns the first entry. The sub quest group also holds
// story quests and reproductions, yet counts as sub_quest for the title, the tabs and the filter.
const QuestCategories UIQuestWindow::CategoriesAllQuest{
    Kind::main_quest, Kind::sub_quest, Kind::story_quest, Kind::reproduction},
    UIQuestWindow::CategoriesMainQuest{Kind::main_quest},
    UIQuestWindow::CategoriesSubQuest{Kind::sub_quest, Kind::story_quest, Kind::reproduction},
    UIQuestWindow::CategoriesMission{Kind::mission}, UIQuestWindow::CategoriesDaily{Kind::daily},
    UIQuestWindow::CategoriesStory{Kind::story_quest};

namespace {

/// The category for tabs that show the quests of a single category.
std::optional<QuestCategory> CategoryOf(View tab)
{
    switch (tab) {
    case View::MAIN:
        return Kind::main_quest;
    case View::SUB:
        return Kind::sub_quest;
    case View::STORY:
    case View::STORY_QUEST:
        return Kind::story_quest;
    case View::REPRODUCTION_EVENT:
        return Kind::reproduction;
    // ALL, MEMORIES, EVENT and PREMIUM have no single category, so callers supply their own
    // fallback with value_or.
    default:
        return std::nullopt;
    }
}

// EVENT and PREMIUM go by the subcategory, the other tabs by the category. On ALL, CategoryOf
// gives nothing, so the quest's category is compared with itself and each quest matches.
bool IsOnTab(const QuestInfo& info, View tab)
{
    constexpr std::uint32_t event = 1, premium = 2;
    if (tab == View::EVENT) return info.QuestData->subCategory == event;
    if (tab == View::PREMIUM) return info.QuestData->subCategory == premium;
    return CategoryOf(tab).value_or(info.Category()) == info.Category();
}

/// The dungeon's daily mission is hidden until the player has received the first ticket.
bool IsHeldBack(const QuestInfo& info)
{
    return info.Code() == GameSettingsHelper::InstanceDungeonDailyQuestCode.Value() &&
           !UserFlagModel::GetCategory(UserFlagKey::CategoryGameSetting)
                .GetFlag(UserFlagKey::IndexGameSettingLoginbonusDungeonTicket);
}

} // namespace

// Defaulted here, where the cell and page types that the header only forward-declares are
// complete.
UIQuestWindow::UIQuestWindow() = default;

UIQuestWindow* UIQuestWindow::IfOpen() { return yondel::IfOpen<UIQuestWindow>(WindowIndex::QuestList); }

void UIQuestWindow::OnCreate()
{
    // The toggles stand in the order of QuestViewType, with null for MAIN and STORY_QUEST, which
    // have no toggle of their own. A new view type needs an entry at the same position here.
    tabs.Connect(*this,
        {allTab, nullptr, subTab, storyTab, memoriesTab, eventTab, premiumTab, nullptr, reproductionEventTab},
        [this](View tab) { OnTab(tab); });
    questSortButton->OnChange.Add(*this, [this] { UpdateQuestList(false); });
}

void UIQuestWindow::OnAppear()
{
    using Menu = FieldMenuTemporarilyHideInfo;
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    SetVisible(true);
    BlurWhileOpen();
    HideWhileOpen({{WindowIndex::FieldMenu, Menu::SwitchHomeButton},
        {WindowIndex::FieldMenu, Menu::HideFieldUIElements}, {WindowIndex::FieldMenu, Menu::ForceCloseFieldMenuBar},
        WindowIndex::ChatWindow, WindowIndex::JoinEliteDungeonWindow});
    QuestModel& model = QuestModel::Get();
    // The three model events share one callback. It goes through Refresh, so a change in the
    // quests updates the rows without moving the scroll position.
    const auto refresh = OncePerFrame(WhileHearing(), [this] { Refresh(); });
    Hear(model.OnUpdateQuestInfos, refresh);
    Hear(model.OnUpdateAchievedQuest, refresh);
    Hear(model.OnResponseQuestClear, refresh);
    Hear(model.OnRcvOverflowReward,
        [this] { UIOverflowPopup::CreateOverflowPopup(object, UIOverflowPopup::Type::ITEM_GET); });
    Hear(WindowManager::GetInstance()->OnFieldMenuOpen, [this] { Close(); });
    questSortButton->Initialize();
    UpdateTab();
    // Each appearance starts from the ALL tab, whichever tab was current before.
    tabs.Select(View::ALL);
}

void UIQuestWindow::OnDisappear() { SoundManager::OneShotSE(Sound::SEID::WindowClose); }
// Changes only the alpha, so the hidden window stays open and keeps its tab and its rows.
// QuestGuidance::OpenLibraryWindow relies on this to bring it back as it was.
void UIQuestWindow::SetVisible(bool visible) { Ref(uiPanel())->SetAlpha(visible ? 1 : 0); }

void UIQuestWindow::Setup(const QuestCategories& categories, bool updateDisplay, bool focusNewIcon)
{
    // Category() calls front(), so the list must never be empty. An empty argument therefore
    // stands for all quests.
    questCategories = categories.empty() ? CategoriesAllQuest : categories;
    UpdateTab();
    UpdateQuestList(updateDisplay, focusNewIcon);
}

void UIQuestWindow::OpenAtMemories() { WindowManager::CreateAndOpen<&UIQuestWindow::SetUpAndOpenMemories>(); }

void UIQuestWindow::SetUpAndOpenMemories()
{
    // The memories tab is shown only for a group that starts with sub quests or reproductions, so
    // the categories have to be set before the tab is selected.
    Setup(CategoriesSubQuest, false, false);
    ToggleToMemories();
}

void UIQuestWindow::ShowEventQuests()
{
    Setup(CategoriesSubQuest, false, false);
    ToggleToEvent();
}

void UIQuestWindow::UpdateTab()
{
    // Examples: a group starting with mission shows the tabs ALL and EVENT, daily shows ALL and
    // PREMIUM, story_quest shows only the story tab, and main_quest shows only ALL.
    const Kind kind = Category();
    titleLabel->SetText(QuestModel::GetQuestClearString(kind));
    const bool isSide = kind == Kind::sub_quest || kind == Kind::reproduction;
    // Memories and reproductions each have a normal and a gray tab. In a side group exactly one of
    // each pair is visible, and in other groups neither is.
    const bool hasMemories =
        UserFlagModel::GetCategory(UserFlagKey::CategoryTutorial).GetValue(UserFlagKey::IndexTutorialMulti) == 0;
    const bool hasReproductions = isSide && QuestTableHelper::HasReproductionEvents(GameTime::DateTimeNow());
    SetActive(allTab, kind != Kind::story_quest);
    SetActive(subTab, isSide);
    SetActive(storyTab, isSide || kind == Kind::story_quest);
    SetActive(eventTab, isSide || kind == Kind::mission);
    SetActive(premiumTab, kind == Kind::daily);
    SetActive(memoriesTab, isSide && hasMemories);
    SetActive(memoriesGrayTab, isSide && !hasMemories);
    SetActive(reproductionEventTab, hasReproductions);
    SetActive(reproductionEventGrayTab, isSide && !hasReproductions);
}

// Shows the tab at once, except for reproductions while their tutorial is unfinished. In that case
// currentTab stays as it was, and a new window opens at the reproductions after the tutorial.
void UIQuestWindow::OnTab(View tab)
{
    const auto& tutorials = TutorialManager::GetInstance();
    if (tab != View::REPRODUCTION_EVENT || !tutorials ||
        TutorialManager::IsTutorialEnd(UserFlagKey::IndexTutorialReproductionEvent))
        return ShowTab(tab);
    // The categories are copied into the callback, because it must not depend on this window,
    // which is closed by then.
    tutorials->PlayTutorialReproductionEvent([categories = questCategories] { // the drama closes this window
        WindowManager::CreateAndOpen<UIQuestWindow>([categories](UIQuestWindow& window) {
            window.Setup(categories, false, false);
            window.ToggleToReproduction();
        });
    });
}

void UIQuestWindow::ShowTab(View tab)
{
    // Has to come first, since the filter, the buttons and the page are all chosen by currentTab.
    currentTab = tab;
    UpdateQuestList(false);
}

// Goes to ShowTab directly, because STORY_QUEST has no toggle that could be selected. From any
// view other than STORY it leads to STORY.
void UIQuestWindow::OnClickSwitchViewButton() { ShowTab(currentTab == View::STORY ? View::STORY_QUEST : View::STORY); }
void UIQuestWindow::OnClickGrayMemories() { Tell("DIC_MEMORIES_QUEST_TAB_DONT_GAME"); }
void UIQuestWindow::OnClickGrayReproduction() { Tell("DIC_REPRODUCTION_TAB_NOT_AVAILABLE"); }

void UIQuestWindow::UpdateQuestList(bool update, bool focusNewIcon)
{
    const bool isMemories = currentTab == View::MEMORIES;
    // A window for story quests shows the heroes even while currentTab is still ALL, as it is
    // right after opening.
    const bool isHeroes = !isMemories && (currentTab == View::STORY || Category() == Kind::story_quest);
    const bool isFiltering = QuestFilterModel::Get().GetFilterInfo(FilterCategory())->IsFiltering();
    SetActive(filterButtonArea, !isMemories);
    SetActive(useingfilterButtonGo, isFiltering);
    filterResetButton->SetEnabled(isFiltering);
    SetActive(questSortButton, !isMemories && currentTab != View::STORY);
    questSortButton->OfferExpiration(currentTab != View::STORY_QUEST);
    SetActive(switchViewButton, CategoryOf(currentTab) == Kind::story_quest);
    SetTextKey(
        switchViewButtonLabel, currentTab == View::STORY ? "DIC_QUEST_TAB_STORY_QUEST" : "DIC_QUEST_TAB_STORY_HERO");
    UpdateOrderLimitNum();

    SetActive(questList, !isMemories && !isHeroes);
    SetActive(storyView, isHeroes);
    SetActive(memories, isMemories);
    if (isMemories) {
        // A refresh leaves the memories page alone. It is set up again only when the tab is shown
        // or the window is set up.
        if (!update) memories->SetupMemories();
    } else if (isHeroes) {
        // Only Setup can take a focus request, so a request for focus wins over keeping the scroll
        // position.
        if (update && !focusNewIcon)
            storyView->Refresh();
        else
            storyView->Setup(focusNewIcon);
    } else {
        ShowQuests(update);
    }
}

QuestInfos UIQuestWindow::QuestsOfTab() const
{
    const QuestModel& model = QuestModel::Get();
    // The filter belongs to the current tab and runs over the whole group. Only then are quests of
    // other tabs and the held back mission removed, and the rest is sorted.
    QuestInfos quests =
        QuestFilterModel::Get().ApplyFilter(model.GetInfoByCategories(questCategories), FilterCategory());
    std::erase_if(quests, [this](const auto& info) { return !IsOnTab(*info, currentTab) || IsHeldBack(*info); });
    QuestSortButton::Sort(quests, questSortButton->SortKey(), model.GetActiveCodeByQuestCategory(Category()));
    return quests;
}

void UIQuestWindow::ShowQuests(bool update)
{
    const QuestInfos quests = QuestsOfTab();
    SetActive(noItemLabel, quests.empty());
    SetTextKey(noItemLabel, Category() == Kind::mission ? "DIC_QUEST_NO_MISSION"
                            : Category() == Kind::daily ? "DIC_QUEST_NO_DAILY_MISSION"
                                                        : "DIC_QUEST_NO_QUEST");
    if (update)
        rows.Refill(tableView, questCell, quests, &UIQuestListCell::Setup);
    else
        rows.Fill(tableView, questCell, quests, &UIQuestListCell::Setup);
}

void UIQuestWindow::UpdateOrderLimitNum()
{
    // A tab with a category of its own shows that category's limit, other tabs show the limit of
    // the window's first category. A sub quest window thus counts sub quests on ALL and story
    // quests on STORY.
    const Kind kind = CategoryOf(currentTab).value_or(Category());
    const std::uint32_t count = QuestModel::Get().OrderedQuestTotalNum(kind), limit = QuestModel::OrderNumLimit(kind);
    SetActive(questOrderLimitRoot, currentTab != View::MEMORIES && kind != Kind::adventuere);
    questOrderLimitKindLabel->SetText(QuestModel::GetQuestClearString(kind));
    questOrderLimitNumLabel->SetText(Format("{0} / {1}", count, limit));
    // Reaching the limit already changes the color: with a limit of 10, a count of 9 is white and
    // 10 is red.
    questOrderLimitNumLabel->SetColor(count < limit ? Color{1, 1, 1, 1} : Color{1, 0.3f, 0.3f, 1});
}

QuestFilterModel::FilterType UIQuestWindow::FilterCategory() const
{
    using Filter = QuestFilterModel::FilterType;
    // These two tabs have their own filters whatever the group is, so they are tested before the
    // category.
    if (currentTab == View::STORY) return Filter::StoryHeroView;
    if (currentTab == View::REPRODUCTION_EVENT) return Filter::ReproductionEvent;
    switch (Category()) {
    case Kind::main_quest:
        return Filter::Main;
    case Kind::mission:
        return currentTab == View::EVENT ? Filter::EventMission : Filter::Mission;
    case Kind::daily:
        return Filter::Daily;
    case Kind::sub_quest:
        return currentTab == View::EVENT ? Filter::Event : Filter::Sub;
    default:
        return Filter::Default;
    }
}

void UIQuestWindow::OnClickOpenFilterWindow()
{
    const bool isEvent = currentTab == View::EVENT || currentTab == View::REPRODUCTION_EVENT;
    const WindowIndex index = currentTab == View::STORY ? WindowIndex::QuestSortStoryFilterWindow
                              : isEvent                 ? WindowIndex::QuestSortEventFilterWindow
                                                        : WindowIndex::QuestSortFilterWindow;
    // Both callbacks use this window, so they are bound to the time it is open. Closing the filter
    // window fills the list anew, because the old scroll position need not fit the filtered rows.
    WindowManager::CreateAndOpen<QuestFilterWindow>(index, WhileAlive(WhileOpen(), [this](QuestFilterWindow& window) {
        window.Setup(questCategories, FilterCategory());
        window.ActionOnClose.SetOnly(WhileOpen(), [this](WindowBase&) { UpdateQuestList(false); });
    }));
}

void UIQuestWindow::OnClickFilterReset()
{
    // Resets only the filter of the current tab and group, and the other filter types keep their
    // state.
    QuestFilterModel::Get().ResetFilterState(FilterCategory());
    UpdateQuestList(false);
}

void UIQuestWindow::CloseToStateFromQuestInfo(const Shared<QuestInfo>& questInfo)
{
    using Closing = ClearTypeTraits::Closing;
    // Automatic movement overrides the closing that the quest's clear type asks for.
    const Closing closing =
        questInfo->isAutoMoveRegardlessOfClearType() ? Closing::Transition : questInfo->Traits().closing;
    if (closing == Closing::Stays) return SetUpAndOpenMemories();
    SetWayBack({}); // closing for a quest must not lead back to the previous window
    // The action is fetched now but runs after the window has closed. It may be empty, for
    // instance when the goal is the lottery window.
    ActionOnClosed.Add(*this, [lead = QuestModel::GetClosedWindowActionByQuestInfo(questInfo)](WindowBase& closed) {
        closed.ClearAction();
        SafeInvoke(lead);
    });
    // The transition runs here, before the window closes.
    // QuestGuidance::GetClosedWindowActionByQuestInfo gives no action for FacilitiesFirst, so it
    // doesn't run a second time afterwards.
    if (closing == Closing::FacilitiesFirst)
        QuestModel::ExcuteQuestTransitionProcess(QuestTransitionType::FacilityEditWindow, *questInfo);
    if (closing == Closing::FacilitiesFirst || closing == Closing::GameMenu) WindowManager::CloseLastOpenWindow();
    // The window closed by the line above can be this one, so its state is checked again.
    if (IsOpen()) Close();
}

} // namespace yondel
