/*
 * Shows one episode and offers to replay its scene or to continue its quest. SetUp stores the
 * episode and decides from its progress which buttons appear; the click handlers later act on that
 * stored copy. Both replaying and continuing first pass CanExecute. Continuing leads either to the
 * held quest or, if there is none, to a warp window for the episode's warp point.
 */
#include "story/chapters/ui_story_log_window.h"

#include "battle/formations/regulation/ui_regulation_team_formation_icon.h"
#include "field/field_scene.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/maps/warp/ui_yondel_warp_window.h"
#include "story/chapters/story_conditions.h"
#include "story/chapters/story_lists.h"
#include "story/chapters/story_replays.h"
#include "story/quests/quest_model.h"
#include "story/quests/rewards/ui_quest_reward_window.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

using UIUtility::SetActive;

namespace {

/// Some episodes can be watched without having been played if the player owns one of certain heroes.
bool IsLogReleased(const CharacterStoryData& episode)
{
    // An episode that isn't in the table yields an empty list, and so isn't released this way.
    return std::ranges::any_of(FindOrEmpty(Master().PartialData->CharacterStoryLogReleaseTable, episode.code),
        [](std::uint64_t hero) { return ItemInventoryModel::Get().HasCharacterByBaseCode(hero); });
}

// The order matters: if the first check fails, the second isn't asked and so can't show its alert.
bool CanExecute() { return StoryReplays::CheckNotInEnigma() && !UIYondelAlertRazuz::AsksToWaitForBattle(); }

} // namespace

UIStoryLogWindow::UIStoryLogWindow() = default;

void UIStoryLogWindow::OpenStoryLogWindow(const CharacterStoryInfo& info)
{
    WindowManager::CreateAndOpen<&UIStoryLogWindow::SetUp>(info);
}

void UIStoryLogWindow::OnAppear()
{
    // While the story window is open, its own listener shows the reward window. Without this check
    // one reward would be shown twice.
    Hear(StoryModel::Get().OnReceiveCharacterStoryReward,
        [](std::uint64_t code, const auto& items, const auto& presents) {
            if (!IfOpen(WindowIndex::StoryWindow))
                UIQuestRewardWindow::OpenReceiveStoryRewardWindow(code, items, presents);
        });
}

void UIStoryLogWindow::SetUp(const CharacterStoryInfo& info)
{
    storyInfo = info;
    const CharacterStoryData& episode = *info.Data;
    details->Show(episode, [this] { Close(); });
    chest->SetUp(info);
    SetActive(restrictionArea, episode.synchronousFlagIndex != 0);
    // The number of cells is fixed by the layout. With 3 cells and 2 ids, the third cell gets the
    // id 0 and is hidden; ids beyond the last cell aren't shown.
    for (std::size_t i = 0; i < regulationcellList.size(); ++i) {
        const std::uint64_t id = i < episode.regulationIdList.size() ? episode.regulationIdList[i] : 0;
        SetActive(regulationcellList[i], id != 0);
        if (id != 0) regulationcellList[i]->SetUpTeamFormation(id);
    }
    SetActive(readLogButton, info.IsCleared() || IsLogReleased(episode));
    // A cleared episode has no progress button. One not yet reached shows the button disabled, and
    // one in progress shows it enabled.
    SetActive(progressButton, !info.IsCleared());
    progressButton->SetEnabled(info.IsProgress());
}

void UIStoryLogWindow::OnClickReadLog()
{
    if (!CanExecute()) return;
    // Set before the scene starts; the callback passed below clears the list again when the scene
    // ends.
    WindowManager::IgnoreEffectBlurUser();
    FieldScene::GetInstance()->PlayMemoriesEventScene(storyInfo.Data->logCutSceneCode,
        StoryReplays::HoweverItEnds(&WindowManager::ClearIgnoreEffectBlurUserList), false);
}

void UIStoryLogWindow::OnClickProgress()
{
    if (!CanExecute() || !storyInfo.IsProgress()) return;
    const auto quest = HeldStoryQuestOf(*storyInfo.Data);
    // This returns before Close, so the log window isn't closed when the warp window is opened.
    if (!quest) return UIYondelWarpWindow::OpenYondelWarpWindow(storyInfo.Data->warpPoint);
    Close();
    // The quest is requested as the active one before the transition to it begins.
    QuestModel::Get().SendActiveQuestRequest(quest->Code());
    QuestModel::ExcuteQuestTransitionProcess(QuestModel::GetQuestTransitionType(*quest), *quest);
}

void UIStoryLogWindow::OnClickRestrictionDetailButton() const
{
    UIStoryRestrictionDetailWindow::OpenRestrictionWindow(*storyInfo.Data);
}

} // namespace yondel
