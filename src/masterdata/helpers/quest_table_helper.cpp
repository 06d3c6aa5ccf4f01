/*
 * Answers questions about quests: whether reproduction events are still open, what a quest's clear
 * parameters mean, and which level a weekly mission has reached. The meaning of clearParam1 and
 * clearParam2 depends on clearType, so the functions for the count and the name each switch on it
 * and have to agree. Weekly levels are not stored but follow from the order of a category's quests
 * by lowerValue.
 */
#include "masterdata/helpers/quest_table_helper.h"

#include "masterdata/dates.h"
#include "masterdata/derived.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/mob_table_helper.h"

#include "core/text/text_analysis.h"
#include "protocol/enums.h"

namespace yondel {
namespace {

std::vector<Row<WeeklyMissionQuestData>> LevelsOf(std::uint32_t category)
{
    // Sorted by lowerValue because the position in this list is the level.
    return SortedBy(All(Master().PartialData->WeeklyMissionQuestTable, Is(&WeeklyMissionQuestData::category, category)),
        &WeeklyMissionQuestData::lowerValue);
}

// Shared by ClearParamName and ToAnalysisNameFunc, so that both treat the same quests as asking
// for an item.
bool IsCollection(std::uint32_t clearType)
{
    switch (static_cast<quest_clear_type::type>(clearType)) {
    case quest_clear_type::collection_item:
    case quest_clear_type::collection_item_no_use:
    case quest_clear_type::collection_item_character_rarity:
    case quest_clear_type::cumulative_collection_item:
        return true;
    default:
        return false;
    }
}

} // namespace

bool QuestTableHelper::HasReproductionEvents(DateTime serverTime)
{
    // The expirations are converted once for each state of the master data; the comparison with
    // the time is made on every call.
    static const Derived<std::vector<DateTime>> ends{[] {
        std::vector<DateTime> all;
        for (const auto quest :
            All(Master().QuestTable, Is(&QuestData::category, static_cast<int>(enum_quest_category::reproduction)))) {
            // An expiration of 0 is no date. Such quests are left out, so they don't make the
            // result true by themselves.
            if (quest->expiration != 0) all.push_back(InstantOfDigits(quest->expiration));
        }
        return all;
    }};
    // An event that ends exactly at `serverTime` is already over.
    return std::ranges::any_of(*ends, [&](DateTime end) { return end > serverTime; });
}

// The number that a quest asks for, or nullopt if its clear type has none here, which is not the
// same as a count of 0. `data` must not be null.
std::optional<std::uint64_t> QuestDataExtensions::ClearParamCount(Row<QuestData> data)
{
    switch (static_cast<quest_clear_type::type>(data->clearType)) {
    case quest_clear_type::destory_enemy:
    case quest_clear_type::collection_item:
    case quest_clear_type::facility_collect:
    case quest_clear_type::raid_result_victory:
    case quest_clear_type::collection_item_no_use:
    case quest_clear_type::win_area_battleid:
    case quest_clear_type::win_region_battleid:
    case quest_clear_type::area_party_battle:
    case quest_clear_type::collection_item_character_rarity:
    case quest_clear_type::cumulative_collection_item:
    case quest_clear_type::yondelbattle_gamecode_clear:
        // In these types the count is the second parameter. For destory_enemy, clearParam1 holds
        // the base character code of the mob, as ClearParamName shows, so values 5001 and 3 mean
        // three of mob 5001.
        return data->clearParam2;
    case quest_clear_type::battle_count_win:
    case quest_clear_type::get_material:
    case quest_clear_type::shop_buy:
    case quest_clear_type::shop_sell:
    case quest_clear_type::equipment_reinforcement:
    case quest_clear_type::play_colosseum:
    case quest_clear_type::battle_penetration:
    case quest_clear_type::story_quest_clear:
    case quest_clear_type::battle_use_skill_count:
    case quest_clear_type::battle_visitor:
    case quest_clear_type::chat_use:
    case quest_clear_type::join_raid:
    case quest_clear_type::play_dailyboss:
    case quest_clear_type::play_duel:
    case quest_clear_type::win_colosseum:
    case quest_clear_type::win_duel:
    case quest_clear_type::equipment_product:
    case quest_clear_type::win_colosseum_event:
    case quest_clear_type::win_duel_event:
    case quest_clear_type::war_entry:
    case quest_clear_type::war_battlecount:
    case quest_clear_type::play_duel_event:
    case quest_clear_type::play_colosseum_event:
    case quest_clear_type::play_weeklyboss:
    case quest_clear_type::play_battlememories:
        // These types keep their count in the first parameter.
        return data->clearParam1;
    default:
        return std::nullopt;
    }
}

std::string_view QuestDataExtensions::ClearParamName(Row<QuestData> data)
{
    // For collection quests clearParam1 is the code of a stacked item. An unknown code gives the
    // name of an empty row.
    if (IsCollection(data->clearType)) return OrEmpty(StackedItemTableHelper::GetStackItem(data->clearParam1)).name;
    switch (static_cast<quest_clear_type::type>(data->clearType)) {
    case quest_clear_type::destory_enemy:
    // catchup_monster_type has a mob to name but no count in ClearParamCount, so callers can't
    // expect both for every quest.
    case quest_clear_type::catchup_monster_type:
        return OrEmpty(MobTableHelper::GetBaseMobData(data->clearParam1)).name;
    default:
        return "";
    }
}

QuestDataExtensions::NameFunction QuestDataExtensions::ToAnalysisNameFunc(Row<QuestData> data)
{
    // Null tells the caller that the name needs no item analysis.
    return IsCollection(data->clearType) ? &TextAnalysis::StringToAnalysisItemName_AddSpace : nullptr;
}

std::optional<std::uint32_t> WeeklyMissionTableHelper::GetCurrentLevel(std::uint32_t category, std::uint32_t questCode)
{
    const auto levels = LevelsOf(category);
    // Levels count from 1, and a category with fewer than two quests has none. With lowerValue 30,
    // 10 and 20, the quest with 20 is level 2.
    for (std::size_t i = 0; i < levels.size() && levels.size() >= 2; ++i) {
        if (levels[i]->questCode == questCode) return static_cast<std::uint32_t>(i + 1);
    }
    return std::nullopt;
}

bool WeeklyMissionTableHelper::HasNextQuest(std::uint32_t category, std::uint32_t questCode)
{
    const auto level = GetCurrentLevel(category, questCode);
    // Of three levels, 2 has a next quest and 3 has not. A quest without a level gives false
    // before the level is read.
    return level && *level < LevelsOf(category).size();
}

} // namespace yondel
