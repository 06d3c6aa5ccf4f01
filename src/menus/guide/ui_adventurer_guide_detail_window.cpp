/*
 * Shows one goal with its rewards, claims them, and leads the player to the place where the goal
 * can be met. SetUp fills the fixed parts and leaves the state of the claim to UpdateRewards,
 * which runs again on the model's update event. The transition button closes the guide and lets
 * Transit pick the destination from the goal's transitionMenu. For AutoNavigation, that
 * destination is found by trying the goal's navigation steps with LeadTo until one of them takes
 * the player somewhere.
 */
#include "menus/guide/ui_adventurer_guide_detail_window.h"

#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/game_menu/ui_game_menu.h"
#include "story/chapters/story_model.h"
#include "story/chapters/ui_story_window.h"
#include "story/quests/list/ui_quest_window.h"
#include "story/quests/quest_model.h"
#include "story/quests/rewards/reward_icons.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

/// Leads the player to this step's quest or story. False if the player has already completed it, or if it is unknown.
bool LeadTo(const AdventurerGuideNavigationData& step)
{
    if (step.condType == AdventurerGuideNavigationType::QuestClear) {
        const auto quest = static_cast<std::uint32_t>(step.condParam);
        // False makes AutoNavigation go on to another step, so quests that are already done are
        // passed over.
        if (QuestModel::IsClearedQuest(quest)) return false;
        QuestModel::SendStartAutoQuestTargetMoveRequest(quest);
        QuestModel::OpenWarpWindowFromQuestAutoStartNotQuestRecieved(quest);
        WindowManager::ShowFieldMenu();
        return true;
    }
    if (step.condType != AdventurerGuideNavigationType::StoryClear || StoryModel::Get().IsCleardStory(step.condParam))
        return false;
    const auto story = CharacterStoryTableHelper::GetCharacterStory(step.condParam);
    const auto hero = story ? CharacterTableHelper::GetBaseCharacterData(story->baseCharacterCode) : nullptr;
    // A story without a known hero opens nothing and returns false, which lets the search go on.
    if (hero) UIStoryWindow::OpenStoryWindow(*hero, UIStoryWindow::TabType::MainStory, {});
    return bool(hero);
}

void AutoNavigation(std::uint64_t goalCode)
{
    // The map sorts the ways by key, so the lowest key is tried first whatever the order of the
    // master table: 3 before 7. A way is taken whole if one of its steps names the goal, so its
    // steps for other goals are tried too.
    std::map<std::uint32_t, List<AdventurerGuideNavigationData>> ways;
    for (const auto& [key, steps] : Master().PartialData->AdventurerGuideNavigationTable)
        if (Any(steps, Is(&AdventurerGuideNavigationData::adventurerGuideCode, goalCode))) ways.emplace(key, steps);
    // LeadTo acts as well as tests. Once a way has led somewhere, the return keeps later ways from
    // opening a second destination.
    for (const auto& [key, steps] : ways)
        if (Any(steps, LeadTo)) return;
}

void Transit(const AdventurerGuideData& goal)
{
    using Menu = AdventureGuideTransitionMenu;
    // Without a game menu window the call is dropped, and the player stays where he is.
    const auto withGameMenu = [](void (UIGameMenu::*open)()) {
        if (auto* menu = WindowManager::GetWindow<UIGameMenu>(WindowIndex::GameMenu)) (menu->*open)();
    };
    switch (goal.transitionMenu) {
    case Menu::None:
        return;
    case Menu::Character:
        if (UIFieldMenu* menu = UIFieldMenu::Current(); menu && menu->IsOpen()) menu->OnClickCharacter();
        return;
    case Menu::YondelInterior:
        return withGameMenu(&UIGameMenu::OpenInterior);
    case Menu::YondelExtensiton:
        return withGameMenu(&UIGameMenu::OpenExterior);
    case Menu::GuildChallenge:
        return withGameMenu(&UIGameMenu::OnClickGuild);
    case Menu::DailyMission:
        withGameMenu(&UIGameMenu::OnClickClose);
        return WindowManager::CreateAndOpen<UIQuestWindow>([](UIQuestWindow& quests) {
            quests.Setup(UIQuestWindow::CategoriesDaily, false, false);
            quests.ToggleToEvent();
        });
    case Menu::AutoNavigation:
        return AutoNavigation(goal.code);
    }
}

} // namespace

void UIAdventurerGuideDetailWindow::OpenAdventurerGuideDetailWindow(const Shared<AdventurerGuideInfo>& info)
{
    WindowManager::CreateAndOpen<&UIAdventurerGuideDetailWindow::SetUp>(info);
}

void UIAdventurerGuideDetailWindow::OnAppear()
{
    Hear<&UIAdventurerGuideDetailWindow::UpdateRewards>(AdventurerGuideModel::Get().OnUpdateAdventurerInfo);
}

void UIAdventurerGuideDetailWindow::SetUp(const Shared<AdventurerGuideInfo>& info)
{
    goal = info;
    titleLabel->SetText(AdventurerGuideModel::GetTitleText(*goal->Data));
    descriptionLabel->SetText(std::string(goal->Data->description));
    descriptionScrollView->ResetPosition();
    icon->Set(OrEmpty(goal->Data->icon));
    const auto rewards = goal->GetRewardsData();
    UIUtility::SetActive(rewardArea, !rewards.empty());
    rewardCells.Fill(rewardsGrid, uiRewardCell, rewards, &UIQuestOrderRewardCell::ShowReward);
    UpdateRewards();
    // A goal that is already cleared needs no way to it, and Menu::None has none to offer.
    transitionButton->SetEnabled(!goal->IsClear && goal->Data->transitionMenu != AdventureGuideTransitionMenu::None);
}

void UIAdventurerGuideDetailWindow::UpdateRewards()
{
    if (!goal) return;
    UIUtility::SetActive(openChest, goal->IsRewardRecived());
    UIUtility::SetActive(bountyButton, goal->CanRewardRecived());
    // A goal that is cleared but not yet claimed shows neither chest, only the bounty button if
    // the reward can be claimed.
    UIUtility::SetActive(closeChest, !goal->IsRewardRecived() && !goal->IsClear);
}

void UIAdventurerGuideDetailWindow::OnClickBountyButton()
{
    // The request depends on what UpdateCleared returns at the moment of the tap, not on whether
    // the button was visible.
    if (goal && goal->UpdateCleared()) AdventurerGuideModel::Get().RequestAdventurerGuideBounty(goal->Data->code);
}

void UIAdventurerGuideDetailWindow::OnClickTransition()
{
    WindowBase* guide = WindowManager::GetWindow(WindowIndex::AdventurerGuideWindow);
    // Without the guide window nothing happens at all: this window stays open too.
    if (!goal || !guide) return;
    guide->Close();
    // Transit reads the goal that this window holds, so the window closes last.
    Transit(*goal->Data);
    Close();
}

} // namespace yondel
