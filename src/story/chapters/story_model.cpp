/*
 * Answers questions about the heroes' episodes by comparing master data with the user flags.
 * Progress is a number that each episode compares with its own value; read marks, received rewards
 * and exclusions are single bits in other flag categories. A CharacterStoryInfo keeps a copy of
 * the progress, so it must be fetched again after OnUpdateStoryProgress. For cross stories,
 * HasAchievableCrossStory fills a map that CrossStoryTimeCheck only reads, so it has to be called
 * first.
 */
#include "story/chapters/story_model.h"

#include "boot/common_dialog_template.h"
#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/story_table_helper.h"
#include "masterdata/helpers/yondel_facility_talk_table_helper.h"
#include "menus/maps/warp/warp_point_model.h"
#include "net/game_date_time_manager.h"
#include "net/network_manager.h"
#include "player/user_flag_model.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "story/chapters/story_conditions.h"
#include "story/quests/quest_model.h"

namespace yondel {

namespace {

using Stories = CharacterStoryTableHelper;

UserFlagCategory& Progress() { return UserFlagModel::GetCategory(UserFlagKey::StoryProgressCategory); }
UserFlagCategory& ReadMarks() { return UserFlagModel::GetCategory(UserFlagKey::IndexStoryDisplay); }

// Bit positions may exceed 63: 70 tests bit 6 of the value at `index`. The index isn't advanced,
// so the data must already name the right one.
bool HasBit(const UserFlagCategory& flags, std::uint64_t index, std::uint32_t bit)
{
    return flags.GetBitValue(index, static_cast<int>(bit % 64)) != 0;
}

/// True if the condition is met, or if the player can warp to the required area.
bool CanBeMet(const CharacterStoryConditionData& condition)
{
    const bool isWarpAway =
        condition.conditionType == CharacterStoryCondition::IN_AREA && !condition.conditionValues.empty() &&
        WarpPointModel::Get().IsActiveWarpPoint(static_cast<std::uint32_t>(condition.conditionValues[0]));
    return isWarpAway || StoryConditions::GetAchievedStatus(condition);
}

} // namespace

// The progress at which this episode begins: the value of the episode before it in playing order,
// or 0 for the first. With values 10, 20 and 30 and a progress of 10, the second episode is in
// progress, because 10 >= 10 and 10 < 20.
std::uint32_t CharacterStoryInfo::StartValue() const
{
    std::uint32_t before = 0;
    for (const auto& episode : SortedBy(
             Stories::GetCharacterStories(Data->baseCharacterCode, StoryType::NORMAL), &CharacterStoryData::orderNo)) {
        if (episode->code == Data->code) break;
        before = episode->value;
    }
    return before;
}

bool CharacterStoryInfo::IsAlreadyRead() const
{
    return !IsProgress() || HasBit(ReadMarks(), Data->rewardIndex, Data->rewardBitPotion);
}

void CharacterStoryInfo::SendAlreadyReadFlag() const
{
    if (!IsProgress() || !NetworkManager::ExistSender()) return;
    UserFlagCategory& marks = ReadMarks();
    // The message carries the whole value at this index, so the bit must be set locally before the
    // value is read. The other marks in it are sent along.
    marks.UpdateBit(Data->rewardIndex, Data->rewardBitPotion % 64, true);
    Sender().Send(C2A_request_setflag{marks.Category, Data->rewardIndex, marks.GetValue(Data->rewardIndex)});
}

void StoryModel::Listen()
{
    Hear<&StoryModel::OnBounty>();
    Hear(Progress().OnUpdateFlag,
        [this](std::uint64_t index, std::int64_t value) { OnUpdateStoryProgress(index, value); });
}

std::vector<CharacterStoryInfo> StoryModel::GetStoriesByCharacterBaseCode(
    std::uint64_t baseCharacterCode, StoryType type) const
{
    const auto episodes = Stories::GetCharacterStories(baseCharacterCode, type);
    std::vector<CharacterStoryInfo> infos;
    // Each info gets the value at the first row's index, so the episodes of one hero and type have
    // to share it. Without episodes, the loop never reaches front() and the result is empty.
    for (const auto& episode : SortedBy(episodes, &CharacterStoryData::orderNo))
        infos.emplace_back(episode, Progress().GetValue(episodes.front()->index));
    return infos;
}

int StoryModel::CountClearedChapters(std::uint64_t baseCharacterCode) const
{
    return static_cast<int>(std::ranges::count_if(
        GetStoriesByCharacterBaseCode(baseCharacterCode, StoryType::NORMAL), &CharacterStoryInfo::IsCleared));
}

Row<CharacterStoryData> StoryModel::GetStoryDataByQuestData(const QuestData& quest) const
{
    if (quest.category != enum_quest_category::story_quest) return nullptr;
    const std::uint64_t code = CharacterStoryActiveQuestTableHelper::GetStoryCodeByQuestCode(quest.code);
    return code != 0 ? Stories::GetCharacterStory(code) : nullptr;
}

bool StoryModel::IsCleardStory(std::uint64_t storyCode) const
{
    const auto story = Stories::GetCharacterStory(storyCode);
    return story && Progress().GetValue(story->index) >= story->value;
}

bool StoryModel::IsReceivedReward(Row<CharacterStoryData> story) const
{
    return story && HasBit(UserFlagModel::GetCategory(UserFlagKey::CategoryStoryClear), story->rewardIndex,
                        story->rewardBitPotion);
}

bool StoryModel::IsSyncStory(const CharacterStoryData& story) const
{
    return HasBit(UserFlagModel::GetCategory(UserFlagKey::CategorySyncStory), story.synchronousFlagIndex,
        story.synchronousBitPosition);
}

bool StoryModel::CanAdvanceStory(std::uint64_t baseCharacterCode) const
{
    const auto episodes = Stories::GetCharacterStories(baseCharacterCode, StoryType::NORMAL);
    if (episodes.empty()) return false;
    // Once the story has begun, the player must hold one of its quests. Before that, the first
    // row's conditions decide; without conditions the story can begin at once, because all_of is
    // true for an empty list.
    if (Progress().GetValue(episodes.front()->index) != 0)
        return std::ranges::any_of(episodes, [](const auto& episode) { return bool(HeldStoryQuestOf(*episode)); });
    return std::ranges::all_of(
        CharacterStoryCondtionTableHelper::GetCharacterStoryCondtions(episodes.front()->characterStoryConditionCode),
        CanBeMet);
}

bool StoryModel::IsExistNewStoryQuest() const
{
    for (const auto& [hero, rows] : Master().CharacterStoryTable) {
        const auto episodes = GetStoriesByCharacterBaseCode(hero, StoryType::NORMAL);
        // The sizes differ as soon as one of the hero's rows isn't NORMAL: with 5 rows of which 4
        // are NORMAL, the hero is skipped.
        if (episodes.size() == rows.size() && !std::ranges::all_of(episodes, &CharacterStoryInfo::IsAlreadyRead))
            return true;
    }
    return false;
}

void StoryModel::SendStoryGetBounty(std::uint64_t storyCode)
{
    SendAndWait<A2C_response_story_quest_bounty>(
        C2A_request_story_quest_bounty{static_cast<std::uint32_t>(storyCode)}, AnyUpdate);
}

void StoryModel::OnBounty(const A2C_response_story_quest_bounty& reply)
{
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    OnReceiveCharacterStoryReward(reply.storycode, reply.rewards, reply.present_rewards);
}

bool StoryModel::HasAchievableCrossStory(std::uint32_t series)
{
    // The 0 is stored before the search, so a failed search is remembered too, and neither
    // conditions nor chance are tried again until the map is cleared.
    const auto [entry, isNew] = AchivedCrossStoryDic.try_emplace(series, 0);
    if (!isNew) return entry->second != 0;
    for (const YondelFacilityTalkData& talk : YondelFacilityTalkTableHelper::GetYondelFacilityTalkData(series, true)) {
        if (!Stories::IsCrossStory(talk.storyTableCode) ||
            IsReceivedReward(Stories::GetCharacterStory(talk.storyTableCode)) ||
            !StoryConditions::IsAchievedCrossStoryStatus(talk))
            continue;
        // With a `random` of 30, a roll of 30 keeps the talk and 31 skips it; 0 means no roll. The
        // first talk that passes is taken, so the order of the talks matters.
        if (talk.random != 0 && static_cast<std::uint32_t>(UIUtility::Random(1, 99)) > talk.random) continue;
        entry->second = talk.code;
        return true;
    }
    return false;
}

bool StoryModel::CrossStoryTimeCheck(std::uint32_t series) const
{
    const auto entry = AchivedCrossStoryDic.find(series);
    if (entry == AchivedCrossStoryDic.end() || entry->second == 0) return false;
    const auto talk = YondelFacilityTalkTableHelper::GetYondelFacilityTalkData(entry->second);
    const auto& clock = GameDateTimeManager::GetInstance();
    // The hour is tested on each call, because the chosen talk is kept while the hour moves on.
    // Without a clock, the hour is no obstacle.
    return talk && (!clock || StoryConditions::CanAchieveByHour(
                                  talk->aboveHour, talk->belowHour, static_cast<std::uint32_t>(clock->NowHour())));
}

bool StoryModel::IsNewCrossStory(std::uint64_t code)
{
    return !Config::GetGameConfig().CheckedCrossStories.Contains(code);
}

void StoryModel::CheckCorossStory(std::uint64_t code)
{
    // A story that is already marked raises no event. The mark is stored before the event, so a
    // listener that calls IsNewCrossStory gets false.
    if (!IsNewCrossStory(code)) return;
    Config::GetGameConfig().CheckedCrossStories.AddValue(code);
    UpdateCheckedCrossStory(code);
}

} // namespace yondel
