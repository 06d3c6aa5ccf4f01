/*
 * Shows a hero's stories on two tabs, the hero's own and those shared with others. Opening stores
 * the callbacks and calls SetUp, which settles on the hero's record, enables the tabs that have
 * stories and selects one; the tab callback then fills the content in ShowTab. A change of hero on
 * the shared tab and progress in an episode come back as events and update the same charaData.
 * That field is null while the window is closed, which the handlers check before they use it.
 */
#include "story/chapters/ui_story_window.h"

#include "characters/character_inventory_info.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/character_library_manager.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "story/chapters/cross_stories.h"
#include "story/chapters/ui_main_story_content.h"
#include "story/quests/rewards/ui_quest_reward_window.h"
#include "ui/widgets.h"
#include "ui/window/temporarily_hide.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

namespace {

/// The hero in the form that the player owns, if any.
Row<CharacterData> AsOwned(Row<CharacterData> hero)
{
    // Looked up by base code, so an owned form with another record is found too. A hero who isn't
    // owned keeps the record passed in.
    const auto owned = ItemInventoryModel::Get().GetCharacterFromBase(hero->baseCharacterCode);
    return owned && owned->Data() ? owned->Data() : hero;
}

bool IsUnknown(const CharacterData& hero)
{
    const auto& library = CharacterLibraryManager::GetInstance();
    const auto entry = library ? library->GetCharacterLibrary(hero.baseCharacterCode) : std::nullopt;
    // A missing library or entry doesn't count as unknown; the entry must exist and say so.
    return entry && entry->Status == LibraryDataStatus::Unknown;
}

void EnableTab(UIToggle& tab, const Ref<SceneObject>& cover, bool isEnabled)
{
    if (auto* button = tab.object.Get<UIButton>()) button->SetEnabled(isEnabled);
    SetActive(cover, !isEnabled);
}

} // namespace

UIStoryWindow::UIStoryWindow() = default;

void UIStoryWindow::OpenStoryWindow(
    const CharacterData& character, TabType tab, std::function<void()> onClose, std::function<void()> back)
{
    WindowManager::CreateAndOpen<UIStoryWindow>(
        [hero = Row<CharacterData>(&character), tab, onClose, back](UIStoryWindow& window) {
            // Both callbacks are set before SetUp, because SetUp may close the window at once and
            // `onClose` has to be called then too.
            if (onClose) window.actionOnClose = onClose;
            if (back) window.SetWayBack(back);
            window.SetUp(hero, tab);
        });
}

void UIStoryWindow::OnCreate()
{
    // The toggles are listed in the order of TabType: MainStory, then ClossStory.
    tabs.Connect(*this, {mainStoryTab, clossStoryTab}, [this](TabType tab) { ShowTab(tab); });
}

void UIStoryWindow::OnAppear()
{
    using Part = FieldMenuTemporarilyHideInfo;
    constexpr auto menu = WindowIndex::FieldMenu;
    BlurWhileOpen();
    HideWhileOpen(
        {{menu, Part::SwitchHomeButton}, {menu, Part::HideFieldUIElements}, {menu, Part::ForceCloseFieldMenuBar}});
    Hear<&UIStoryWindow::OnChangeSelectCrossStoryCharacter>(crossStoryRoot->OnChangeSelectCharacterData);
    Hear<&UIStoryWindow::OnUpdateStoryProgress>(StoryModel::Get().OnUpdateStoryProgress);
    Hear(StoryModel::Get().OnReceiveCharacterStoryReward, &UIQuestRewardWindow::OpenReceiveStoryRewardWindow);
}

void UIStoryWindow::OnDisappear()
{
    charaData = nullptr;
    // The callback is taken out of the field before it runs, so it runs once, and a new one set
    // while it runs isn't lost.
    SafeInvoke(std::exchange(actionOnClose, {}));
}

bool UIStoryWindow::HasStories(StoryType type) const
{
    return !CharacterStoryTableHelper::GetCharacterStories(charaData->baseCharacterCode, type).empty();
}

void UIStoryWindow::SetUp(Row<CharacterData> data, TabType selectTab)
{
    // Go back to the original hero first, then to the owned form of that one. Without an original,
    // the given record is the starting point.
    const auto original = CharacterTableHelper::GetOriginalCharacter(data->originalBaseCode);
    charaData = AsOwned(original ? original : data);
    SetActive(unknownDialogObj, false);
    // The check is for the requested kind alone: a hero with just shared stories closes the window
    // if the main tab was asked for.
    if (!HasStories(selectTab == TabType::MainStory ? StoryType::NORMAL : StoryType::CROSS)) return Close();
    EnableTab(*mainStoryTab, mainStoryTabCover, HasStories(StoryType::NORMAL));
    EnableTab(*clossStoryTab, crossStoryTabCover, HasStories(StoryType::CROSS));
    tabs.Select(selectTab);
}

void UIStoryWindow::ShowTab(TabType tab)
{
    if (!charaData) return;
    // Shared stories of an unknown hero aren't opened. The dialog appears and the main tab is
    // selected instead; that call can't enter this branch again, as it asks for another tab.
    if (tab == TabType::ClossStory && IsUnknown(*charaData)) {
        SetActive(unknownDialogObj, true);
        return tabs.Select(TabType::MainStory);
    }
    // The main content stays hidden for a hero without own stories, even when the branch above
    // leads here.
    SetActive(mainStoryContent, tab == TabType::MainStory && HasStories(StoryType::NORMAL));
    SetActive(crossStoryRoot, tab == TabType::ClossStory);
    if (tab == TabType::ClossStory) return crossStoryRoot->OpenSelectCharacterDetail(*charaData);
    mainStoryContent->SetUp(
        charaData, StoryModel::Get().GetStoriesByCharacterBaseCode(charaData->baseCharacterCode, StoryType::NORMAL));
}

void UIStoryWindow::OnChangeSelectCrossStoryCharacter(Row<CharacterData> hero)
{
    // With no hero selected, charaData keeps the last one, but the main tab is disabled.
    if (hero) charaData = AsOwned(hero);
    EnableTab(*mainStoryTab, mainStoryTabCover, hero && HasStories(StoryType::NORMAL));
}

void UIStoryWindow::OnUpdateStoryProgress(std::uint64_t index, std::int64_t)
{
    if (!charaData) return;
    const auto episodes =
        CharacterStoryTableHelper::GetCharacterStories(charaData->baseCharacterCode, StoryType::NORMAL);
    // Progress in other heroes' episodes is ignored. A match runs the full SetUp, so the owned
    // form and the tabs are worked out again, and the main tab is selected even if the shared one
    // was open.
    if (std::ranges::any_of(episodes, [=](const auto& episode) { return episode->index == index; }))
        SetUp(charaData, TabType::MainStory);
}

} // namespace yondel
