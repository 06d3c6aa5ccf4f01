/*
 * Shows the details of an accepted quest: its texts, its place among the stages of its group, its
 * rewards and the buttons that act on it. Setup fills the window from a QuestInfo, and the click
 * methods work on the inherited questInfo, doing nothing while it is null. Changes come back
 * through events of QuestModel, which OnAppear subscribes to: some refresh the buttons, and a
 * cleared quest closes the window.
 */
#include "story/quests/ui_quest_detail_window.h"

#include "field/objects/field_manager.h"
#include "items/libraries/character_library_manager.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "story/quests/quest_model.h"
#include "story/quests/rewards/reward_icons.h"
#include "story/quests/rewards/ui_quest_extend_reward_window.h"
#include "ui/dialog/message_windows.h"
#include "ui/widgets.h"

namespace yondel {

// The three marks are set independently, since the last stage can be the current one as well as
// the goal.
void UIQuestProgress::Setup(const Stage& stage)
{
    UIUtility::SetActive(finishSprite, stage.isFinish);
    UIUtility::SetActive(currentPosition, stage.isCurrent);
    UIUtility::SetActive(goalSprite, stage.isGoal);
}

UIQuestDetailWindow::UIQuestDetailWindow() = default;

void UIQuestDetailWindow::OnAppear()
{
    QuestModel& model = QuestModel::Get();
    Hear(model.OnUpdateActiveQuestCode, [this] { ShowButtons(); });
    Hear(model.OnUpdateAchievedQuest, [this] { ShowButtons(); });
    // This is what closes the window after OnClickClearButton, which just sends the claim.
    Hear(model.OnResponseQuestClear, [this] { Close(); });
    Hear(model.OnRcvOverflowReward,
        [this] { UIOverflowPopup::CreateOverflowPopup(object, UIOverflowPopup::Type::ITEM_GET); });
    // The library manager may not exist, in which case there is nothing to listen to.
    if (const auto& library = CharacterLibraryManager::GetInstance())
        Hear(library->OnChangeCharacterLibraryStatus, [this] { ShowLibraryButton(); });
}

// Needs a non-null info with quest data, as both are dereferenced without a check.
void UIQuestDetailWindow::Setup(const Shared<QuestInfo>& info)
{
    const QuestData& quest = *info->QuestData;
    ShowQuest(info, info->Traits().countsInDetail);
    currentDescriptionLabel->SetText(QuestTexts::InformationText(quest));
    SetTextKey(baseQuestDescriptionHeaderLabel, info->IsMission()        ? "DIC_QUEST_MISSION_DESCRIPTION"
                                                : info->IsDailyMission() ? "DIC_QUEST_DAILY_MISSION_DESCRIPTION"
                                                                         : "DIC_QUEST_DESCRIPTION");
    baseQuestDescriptionLabel->SetText(QuestTexts::Description(quest));
    SetupQuestProgress(quest);
    SetQuestRewards(quest);
}

void UIQuestDetailWindow::SetupQuestProgress(const QuestData& quest)
{
    const auto group = QuestTableHelper::GetQuestGroup(quest.groupCode);
    // The position in the group determines the flags and the counter, so the quest has to be part
    // of its own group. For the third of 4 stages the index is 2: the first two are finished, the
    // third is current, the fourth is the goal, and the counter shows 3 of 4.
    const auto current =
        std::ranges::find(group, quest.code, [](const auto& stage) { return stage->code; }) - group.begin();
    std::vector<UIQuestProgress::Stage> line;
    for (std::ptrdiff_t i = 0; i < std::ssize(group); ++i)
        line.push_back({i < current, i == current, i + 1 == std::ssize(group)});
    stages.Fill(progressGrid, stageProgress, line, &UIQuestProgress::Setup);
    currentCount->SetText(std::to_string(current + 1));
    endCount->SetText(std::to_string(group.size()));
    progressLabel->SetText(QuestTexts::Progress(quest));
}

void UIQuestDetailWindow::SetQuestRewards(const QuestData& quest)
{
    // These are the rewards of the whole group, not just of this stage.
    const QuestRewards rows = QuestModel::GetGroupQuestRewards(quest.groupCode);
    // The area is also needed for a quest that has nothing but additional rewards.
    UIUtility::SetActive(rewardAreaGo, !rows.empty() || quest.itemextendRewardCode != 0);
    UIUtility::SetActive(extendQuestRewardButton, quest.itemextendRewardCode != 0);
    rewards.Fill(rewardsGrid, rewardCell, rows, &UIQuestOrderRewardCell::ShowReward);
}

void UIQuestDetailWindow::OnClickActiveButton()
{
    if (!questInfo) return;
    QuestModel::TakeUp(questInfo);
    Close();
}

void UIQuestDetailWindow::OnClickClearButton()
{
    // The window stays open until OnResponseQuestClear arrives.
    if (questInfo) QuestModel::Get().ClaimReward(questInfo->Code());
}

void UIQuestDetailWindow::OnClickCancel()
{
    if (!questInfo) return;
    FieldManager::ForceSelfMoveStop(false);
    // The answer comes later, so the callback is bound to the window being open; it uses this
    // window.
    AskToGiveUp(WhileAlive(WhileOpen(), [this] { Close(); }));
}

void UIQuestDetailWindow::OnClickStoryLinkButton()
{
    // Closes only if a story was actually opened.
    if (questInfo && QuestModel::OpenStoryOf(*questInfo->QuestData)) Close();
}

void UIQuestDetailWindow::OnClickLibraryDetail()
{
    if (questInfo) QuestModel::OpenLibraryWindow(*questInfo, this);
}

void UIQuestDetailWindow::OnClickExtendRewardButton()
{
    if (questInfo) UIQuestExtendRewardWindow::OpenQuestExtendRewardWindow(*questInfo->QuestData);
}

} // namespace yondel
