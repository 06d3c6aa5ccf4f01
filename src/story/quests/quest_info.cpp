/*
 * Keeps an accepted quest's state in step with the server and derives from it what lists and
 * windows show. QuestInfo::UpdateInfo() takes over what the server told and finds the quest's
 * region, and the other QuestInfo methods work from those fields. QuestTexts expands the commands
 * in the master data's texts and words the difficulty and the remaining time.
 */
#include "story/quests/quest_info.h"

#include "core/game_time.h"
#include "masterdata/dates.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/helpers/world_table_helper.h"
#include "protocol/structs.h"
#include "story/quests/quest_model.h"
#include "ui/widget/ui_text_analysis.h"

namespace yondel {

void QuestInfo::UpdateInfo(const quest_order_struct& told, Row<masterdata::QuestData> data)
{
    QuestData = data;
    Param = told.param;
    LimitTime = told.limit_time;
    Stateflag = told.stateflag;
    // The place comes from master data, so it is looked up just until it is found. If the area or
    // its region is missing, DestinationData stays empty and the next update tries again.
    if (DestinationData) return;
    const auto area = WorldAreaTableHelper::Get(data->areaCode);
    if (const auto region = area ? MapRegionTableHelper::Get(area->mapRegionCode) : nullptr) {
        DestinationData = QuestDestinationData{area->code, region->code, static_cast<std::int32_t>(area->species),
            std::string(region->name), std::string(area->name)};
    }
}

bool QuestInfo::IsActive() const { return Code() == QuestModel::Get().GetActiveCodeByQuestCategory(Category()); }

bool QuestInfo::isAutoMoveRegardlessOfClearType() const
{
    return IsRewardWaiting() &&
           (IsMain() || Category() == enum_quest_category::story_quest || Category() == enum_quest_category::sub_quest);
}

Table<std::uint32_t, List<QuestItemExtendRewardData>> QuestInfo::ExtendRewardData() const
{
    if (QuestData->itemextendRewardCode == 0) return {};
    return QuestItemExtendRewardTableHelper::GetQuestItemExtendRewardDataList(QuestData->itemextendRewardCode);
}

std::string QuestInfo::ProgressString() const { return Replace(QuestTexts::InformationText(*QuestData), "%d", "0"); }

int QuestInfo::SortOrder(std::uint32_t activeCode) const
{
    // The order of the checks matters: a tracked quest whose reward is waiting gets 0, not 10.
    if (Code() == activeCode) return 0;
    if (IsRewardWaiting()) return 10;
    if (Stateflag == quest_list_flag::order) return 20;
    return IsCleared() ? 50 : 100;
}

std::string QuestTexts::AnalysisText(const QuestData& data, std::string_view text)
{
    return UITextAnalysis::Analysis(text, {.uintValue = data.code});
}

std::string QuestTexts::Difficulty(const QuestData& data)
{
    const std::uint32_t difficulty = QuestTableHelper::GetDifficulty(&data);
    return difficulty == 0 ? TextOf("DIC_CMN_EMPTY_NUM") : std::to_string(difficulty);
}

std::optional<std::string> QuestTexts::RemainingTime(const QuestInfo& info)
{
    // The quest's own limit takes precedence. The expiration in the master data counts when
    // ShowLimitTime() is false.
    if (info.ShowLimitTime()) {
        // LimitTime is in seconds, GameTime takes milliseconds.
        const TimeSpan left = GameTime(info.LimitTime * 1000) - GameTime::Now();
        if (left <= TimeSpan{}) return TextOf("DIC_QUEST_EXPIRATION");
        // From one day up, the hours are dropped: 1 day and 5 hours left is shown as 1 day.
        if (left.Days() > 0) return TextOf("DIC_CMN_TIME_REMAIN_FORMAT_DAYS", left.Days());
        return TextOf("DIC_CMN_TIME_REMAIN_FORMAT_HOURS_MINUTUS", left.Hours(), left.Minutes());
    }
    if (info.QuestData->expiration == 0) return std::nullopt;
    const TimeSpan left = InstantOfDigits(info.QuestData->expiration) - GameTime::DateTimeNow();
    if (left < TimeSpan{}) return "";
    return TextOf(left.Days() == 0 ? "DIC_CMN_TIME_UNTIL_MAINTENANCE" : "DIC_CMN_TIME_REMAIN_FORMAT_DAYS", left.Days());
}

} // namespace yondel
