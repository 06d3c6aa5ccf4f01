/*
 * Answers questions about quests from master data rows, the player's flags and inventory, and the
 * quests held in infos. Acceptance runs from IsQuestAccept through IsQuestConditions, which turns
 * back to IsClearedQuest when a condition names another quest. Whether there is room for one more
 * quest is decided apart from that, by comparing the held quests of a category with its limit. No
 * result is stored here, so a call reflects the flags, inventory and quests of that moment.
 */
#include "core/settings/game_settings_helper.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "story/quests/quest_model.h"

namespace yondel {

bool QuestModel::IsClearedQuest(std::uint32_t id) { return IsClearedQuest(QuestTableHelper::GetQuest(id)); }

bool QuestModel::IsClearedQuest(Row<QuestData> data)
{
    // A repeatable quest counts as not cleared even when its bit is set, so it cannot meet a
    // QUEST_CLEAR condition. The bit position is reduced to a place within 64 bits: position 70
    // reads bit 6 at clearIndex. A null row gives false.
    return data && !data->repeat &&
           UserFlagModel::GetCategory(UserFlagKey::CategoryQuestClear)
               .GetFlag(data->clearIndex, static_cast<std::uint32_t>(data->clearBitPosition) % 64);
}

bool QuestModel::IsQuestAccept(const QuestData& quest)
{
    return std::ranges::all_of(
        std::array{quest.conditions1, quest.conditions2, quest.conditions3}, [](const auto& one) {
            // An empty slot or one of type UNKNOWN demands nothing. It must be let through here,
            // because IsQuestConditions answers false for UNKNOWN and would keep the quest locked.
            return !one || one->GetConditionType() == QUEST_CONDITIONS_TYPE::UNKNOWN || IsQuestConditions(*one);
        });
}

bool QuestModel::IsQuestConditions(const QuestData::QuestReleaseConditions& conditions)
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    // The comparison is strict: with a conditionsValue of 10, a character of level 10 fails and
    // one of level 11 passes.
    const auto isAbove = [&](const auto& character) { return character->Level > conditions.conditionsValue; };
    switch (conditions.GetConditionType()) {
    case QUEST_CONDITIONS_TYPE::QUEST_CLEAR:
        return IsClearedQuest(static_cast<std::uint32_t>(conditions.conditionsCode));
    case QUEST_CONDITIONS_TYPE::SPECIFIC_CHARACTER_REQUIRED_LEVEL:
        return std::ranges::any_of(inventory.FindCharacterByBaseCode(conditions.conditionsCode), isAbove);
    case QUEST_CONDITIONS_TYPE::ABOVE_CERTAIN_LEVEL:
        // The projection hands isAbove the character of an entry instead of the whole key-value
        // pair.
        return std::ranges::any_of(inventory.CharacterInventoryInfoDic(), isAbove, &CharacterRecords::Entry::second);
    case QUEST_CONDITIONS_TYPE::YONDEL_ABOVE_CERTAIN_LEVEL: {
        auto* self = OwnPlayer();
        return self && self->YondelLevel() > conditions.conditionsValue;
    }
    default:
        // A type without a case above counts as unmet, so a quest that uses it stays locked.
        return false;
    }
}

// True while another quest of this category fits: with a limit of 3, two held quests leave room
// and three do not. The quest itself need not be held.
bool QuestModel::IsQuestOder(std::uint32_t code) const
{
    const auto category = static_cast<QuestCategory>(OrEmpty(QuestTableHelper::GetQuest(code)).category);
    return OrderedQuestTotalNum(category) < OrderNumLimit(category);
}

std::uint32_t QuestModel::OrderedQuestTotalNum(QuestCategory category) const
{
    // The state is not looked at, so a finished quest that waits for its reward still takes up a
    // place.
    return static_cast<std::uint32_t>(std::ranges::count(infos, category, &QuestInfo::Category));
}

std::uint32_t QuestModel::OrderNumLimit(QuestCategory category)
{
    using Settings = GameSettingsHelper;
    constexpr std::pair<QuestCategory, GameSetting<std::int32_t>> limits[] = {
        {enum_quest_category::main_quest, Settings::DefaultLimitMainQuest},
        {enum_quest_category::mission, Settings::DefaultLimitMission},
        {enum_quest_category::daily, Settings::DefaultLimitDailyMission},
        {enum_quest_category::story_quest, Settings::DefaultLimitStoryQuest},
        {enum_quest_category::sub_quest, Settings::DefaultLimitSubQuest},
        {enum_quest_category::reproduction, Settings::DefaultLimitReproductionQuest},
    };
    for (const auto& [its, limit] : limits)
        if (its == category) return static_cast<std::uint32_t>(limit.Value());
    // With a limit of 0, IsQuestOder is false for a category missing from the table, since no
    // unsigned count is below 0.
    return 0;
}

std::optional<std::uint32_t> QuestModel::GetAchievementCount(const QuestInfo& info)
{
    using Count = ClearTypeTraits::Count;
    const std::uint64_t wanted = info.QuestData->clearParam1;
    switch (info.Traits().count) {
    case Count::Server:
        // An empty Param is a count of 0, not nullopt. Nullopt is left to quests without a count,
        // and ShowQuest hides the progress area for those.
        return info.Param.empty() ? 0 : info.Param.front();
    case Count::Owned:
        return ItemInventoryModel::Get().GetPossessionCount(wanted);
    case Count::OwnedOfRarity:
        return ItemInventoryModel::Get().GetPossessionCountByRarity(wanted);
    case Count::EverGot:
        return ItemInventoryModel::GetCumulativeItemCount(wanted);
    case Count::None:
        break;
    }
    return std::nullopt;
}

std::optional<std::uint64_t> QuestModel::GetAchievementMaxCount(const QuestInfo& info)
{
    return QuestDataExtensions::ClearParamCount(info.QuestData);
}

std::uint64_t QuestModel::GetCurrentWeeklyMissionAchievedCount(std::uint32_t missionCategory)
{
    const auto mission = WeeklyMissionTableHelper::GetWeeklyMissionData(missionCategory);
    if (!mission) return 0;
    return static_cast<std::uint64_t>(
        UserFlagModel::GetCategory(UserFlagKey::CategoryWeeklyMissionCount).GetValue(mission->flagIndex));
}

QuestRewards QuestModel::GetGroupQuestRewards(std::uint32_t groupCode)
{
    // The first stage with a reward code decides for the whole group; codes of later stages are
    // not read.
    for (const auto stage : QuestTableHelper::GetQuestGroup(groupCode))
        if (stage->rewardCode != 0) return All(QuestRewardTableHelper::GetRewards(stage->rewardCode));
    return {};
}

bool QuestModel::IsClearExtendReward(const QuestItemExtendRewardData& data)
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    switch (const auto kind = DataUtility::ToCodeToken(data.itemCode)) {
    case enum_item_code_token::costume: {
        const auto costume = CostumeTableHelper::GetData(data.itemCode);
        return costume && ItemInventoryModel::IsPossenssion(
                              kind, costume->flagIndex, static_cast<std::uint32_t>(costume->flagBitCount));
    }
    case enum_item_code_token::character: {
        const auto wanted = CharacterTableHelper::GetCharacterData(data.itemCode);
        const auto owned = wanted ? inventory.GetCharacterFromBase(wanted->baseCharacterCode) : nullptr;
        // Owning the same base character is not enough. Its rarity must equal that of the row for
        // itemCode, so a character owned at rarity 5 does not match a row of rarity 4.
        return owned && OrEmpty(owned->Data()).rarity == wanted->rarity;
    }
    default:
        // Any other item code is looked up as a base character code, whatever its rarity.
        return inventory.HasCharacterByBaseCode(data.itemCode);
    }
}

std::string QuestModel::GetQuestClearString(std::uint32_t category)
{
    return TextOf(Format("DIC_QUEST_CATEGORY_{0}", category));
}

int QuestModel::GetFieldMapIconType(const QuestData& data)
{
    // Sub quests share the icon of missions and story quests that of dailies; the remaining
    // categories, main quests among them, fall back to activeQuest.
    constexpr int activeQuest = 16, activeMission = 17, activeDaily = 18;
    switch (data.category) {
    case enum_quest_category::mission:
    case enum_quest_category::sub_quest:
        return activeMission;
    case enum_quest_category::daily:
    case enum_quest_category::story_quest:
        return activeDaily;
    default:
        return activeQuest;
    }
}

} // namespace yondel
