/*
 * Fills one row of the quest list and passes its buttons on to QuestModel or to other windows.
 * Setup hands the quest to ShowQuest and then sets what is particular to this row: banner,
 * progress, place to report, weekly level and rewards. The click handlers work on questInfo, so
 * Setup has to come before any tap. While the row is on screen, changes of the active quest or of
 * the character library refresh only the buttons concerned.
 */
#include "story/quests/list/ui_quest_list_cell.h"

#include "items/libraries/character_library_manager.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/helpers/world_table_helper.h"
#include "net/messages.h"
#include "net/network_manager.h"
#include "story/quests/quest_model.h"
#include "story/quests/rewards/reward_icons.h"
#include "story/quests/rewards/ui_quest_extend_reward_window.h"
#include "story/quests/ui_quest_detail_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

// Defined here because the header only declares UIQuestOrderRewardCell, which the reward members
// are built on.
UIQuestListCell::UIQuestListCell() = default;

void UIQuestListCell::OnAppear()
{
    Hear(QuestModel::Get().OnUpdateActiveQuestCode, [this] { ShowButtons(); });
    // The library manager may not exist; the row then does without these updates.
    if (const auto& library = CharacterLibraryManager::GetInstance())
        Hear(library->OnChangeCharacterLibraryStatus, [this] { ShowLibraryButton(); });
}

void UIQuestListCell::Setup(const Shared<QuestInfo>& info)
{
    const QuestData& quest = *info->QuestData;
    ShowQuest(info, true);
    UIUtility::SetSprite(bannerSprite, quest.useIconSpriteName == "quest_icon01"   ? "quest_mainlist"
                                       : quest.useIconSpriteName == "quest_icon13" ? "quest_exlist"
                                                                                   : "list_banner");
    UIUtility::SetSprite(speciesIcon, std::string(quest.useIconSpeciesName));
    informationLabel->SetText(info->ProgressString());
    SetActive(bountyFilterGo, info->CanClaimReward());
    ShowWhereToReport(*info);
    SetActive(extendRewardGo, Any(info->ExtendRewardData()));
    SetActive(clearedObjectRoot, info->IsDailyMission() && info->IsCleared());
    // Stays empty for quests other than daily missions, and also if UntilNextWeeklyLevel has no
    // number to give; the label is hidden in both cases.
    const auto lacking = info->IsDailyMission() ? UntilNextWeeklyLevel(quest.code) : std::nullopt;
    SetActive(untilNextLevelLabel, lacking.has_value());
    if (lacking) SetTextKey(untilNextLevelLabel, "DIC_CMN_NUMBER_FORMAT4", *lacking);
    rewards.Refill(rewardGrid, rewardCell, All(QuestRewardTableHelper::GetRewards(quest.rewardCode)),
        &UIQuestOrderRewardCell::ShowReward);
}

// Tells the player where to hand in a finished quest whose reward can't be claimed from the row
// itself. The report display and the progress text exclude each other.
void UIQuestListCell::ShowWhereToReport(const QuestInfo& info)
{
    const QuestData& quest = *info.QuestData;
    // Either code is enough, so a quest may have a reporter without an area or the reverse;
    // OrEmpty then leaves the missing name blank.
    const bool hasPlace = quest.reportCode != 0 || quest.reportNavigationAreaCode != 0;
    const bool reports = hasPlace && info.IsRewardWaiting() && !info.CanClaimReward();
    SetActive(bountyReportFilterGo, reports);
    SetActive(informationLabel, !reports);
    if (!reports) return;
    const auto block = BlockDataTableHelper::GetBlockDataByAreaCodeAndBlockId(
        quest.reportNavigationAreaCode, quest.reportNavigationBlockId);
    reportLocationName->SetText(std::string(OrEmpty(block).blockName));
    reporterName->SetText(std::string(OrEmpty(FieldNpcTableHelper::GetFieldNpcData(quest.reportCode)).name));
}

void UIQuestListCell::OnClickDetailsOpen() { WindowManager::CreateAndOpen<&UIQuestDetailWindow::Setup>(questInfo); }
void UIQuestListCell::OnClickChangeActiveButton() { QuestModel::TakeUp(Shared<QuestInfo>(questInfo)); }
void UIQuestListCell::OnClickClearButton() { QuestModel::Get().ClaimReward(questInfo->Code()); }
void UIQuestListCell::OnClickStoryLinkButton() { QuestModel::OpenStoryOf(*questInfo->QuestData); }
void UIQuestListCell::OnClickLibraryDetail() { QuestModel::OpenLibraryWindow(*questInfo, nullptr); }
void UIQuestListCell::OnClickExtendRewardButton()
{
    UIQuestExtendRewardWindow::OpenQuestExtendRewardWindow(*questInfo->QuestData);
}

void UIQuestListCell::OnClickDestroyButton()
{
    // Without a sender the tap has no effect, and the player isn't even asked.
    if (NetworkManager::ExistSender()) AskToGiveUp();
}

} // namespace yondel
