/*
 * Lists the quests of the daily category as weekly missions and shows the chosen one through the
 * quest detail window it derives from. Setup sorts the rows, shows the first and fills the list. A
 * tap on a cell runs the callback made there, which shows that mission and then refreshes the
 * cells so that the selection frame moves.
 */
#include "story/quests/ui_weekly_mission_window.h"

#include "masterdata/helpers/quest_table_helper.h"
#include "story/quests/list/ui_quest_window.h"
#include "story/quests/quest_model.h"
#include "story/quests/rewards/reward_icons.h"
#include "ui/motion/running_numbers.h"
#include "ui/widgets.h"

namespace yondel {

using Weekly = WeeklyMissionTableHelper;

void UIWeeklyMissionCell::SetUp(const QuestInfo& info, bool isSelected, std::function<void()> onClickDetail)
{
    onClickDetailEvent = std::move(onClickDetail);
    const auto data = Weekly::GetWeeklyMissionQuestData(info.Code());
    questNameLabel->SetText(data ? std::string(data->questName) : QuestTexts::Name(*info.QuestData));
    const auto level = data ? Weekly::GetCurrentLevel(data->category, info.Code()) : std::nullopt;
    levelLabel->SetText(
        level ? TextOf("DIC_QUEST_WEEKLY_LEVEL_FORMAT", *level) : TextOf("DIC_QUEST_WEEKLY_IN_PROGRESS"));
    const auto lacking = UntilNextWeeklyLevel(info.Code());
    untilNextLevelLabel->SetText(lacking ? TextOf("DIC_QUEST_WEEKLY_UNTIL_NEXT_LEVEL", *lacking) : "");
    // A cleared mission adds 1 before the multiplication, so a LimitTime of 100 is passed as
    // 101000 rather than 100000.
    if (remainingTime)
        remainingTime->Set(
            (info.LimitTime + info.IsCleared()) * 1000, UIRemainingTime::FormatType::WeeklyMissionLimitTime);
    UIUtility::SetActive(clearedFilterRoot, info.IsCleared());
    UIUtility::SetActive(selectedFrameRoot, isSelected);
    UIUtility::SetSprite(backGroundSprite, std::string(OrEmpty(data).iconName));
}

void UIWeeklyMissionWindow::Setup()
{
    QuestInfos rows = QuestModel::Get().GetInfoByCategory(enum_quest_category::daily);
    // Rows are ordered by displayOrder and then by lowerValue, with 99999 in place of a missing
    // value. The keys (1, 30), (99999, 99999) and (1, 10) come out as (1, 10), (1, 30), (99999,
    // 99999), and equal keys keep the model's order.
    std::ranges::stable_sort(rows, {}, [](const auto& info) {
        constexpr std::uint32_t last = 99999;
        const auto chain = Weekly::GetWeeklyMissionDataByQuestCode(info->Code());
        const auto level = Weekly::GetWeeklyMissionQuestData(info->Code());
        return std::pair(chain ? chain->displayOrder : last, level ? level->lowerValue : last);
    });
    UIUtility::SetActive(detailRoot, !rows.empty());
    UIUtility::SetActive(noMissionLabel, rows.empty());
    // Must come before the list is filled, since the cells compare their row with questInfo to
    // find the selected one.
    if (!rows.empty()) ShowMission(rows.front());
    missions.Fill(
        missionTableView, missionCell, rows, [this](UIWeeklyMissionCell& cell, const Shared<QuestInfo>& info) {
            cell.SetUp(*info, info == questInfo, [this, info] {
                ShowMission(info);
                missions.Refresh();
            });
        });
}

void UIWeeklyMissionWindow::ShowMission(const Shared<QuestInfo>& info)
{
    UIQuestDetailWindow::Setup(info);
    ShowQuest(info, true); // the window shows the progress nowhere else
}

void UIWeeklyMissionWindow::OnClickActiveButton()
{
    // Asked before the base class acts, so that it describes the state at the moment of the tap.
    const bool leadsByItself = !UIQuestWindow::IfOpen();
    UIQuestDetailWindow::OnClickActiveButton();
    if (questInfo && leadsByItself)
        QuestModel::ExcuteQuestTransitionProcess(QuestModel::GetQuestTransitionType(*questInfo), *questInfo);
}

} // namespace yondel
