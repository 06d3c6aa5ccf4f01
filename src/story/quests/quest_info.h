#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "masterdata/records.h"
#include "protocol/enums.h"
#include "story/quests/clear_types.h"

namespace protocol {
struct quest_order_struct;
}

namespace yondel {

using QuestCategory = enum_quest_category::type;
using QuestCategories = std::vector<QuestCategory>;
using QuestRewards = std::vector<Row<QuestRewardData>>;

/// A quest that the player has accepted, in the state that the server sent last.
class QuestInfo {
public:
    QuestInfo(const quest_order_struct& told, Row<masterdata::QuestData> data) { UpdateInfo(told, data); }
    void UpdateInfo(const quest_order_struct& told, Row<masterdata::QuestData> data);

    Row<masterdata::QuestData> QuestData; // never null
    std::uint32_t Stateflag = 0;          // a quest_list_flag value
    std::vector<std::uint32_t> Param;     // the first value is the progress that the server has counted
    std::uint64_t LimitTime = 0;          // server time in seconds; 0: none
    struct QuestDestinationData {
        std::uint32_t areaCode, regionCode;
        std::int32_t species;
        std::string regionName, areaName;
    };
    std::optional<QuestDestinationData> DestinationData;

    std::uint32_t Code() const { return QuestData->code; }
    QuestCategory Category() const { return static_cast<QuestCategory>(QuestData->category); }
    std::uint32_t ClearType() const { return QuestData->clearType; }
    const ClearTypeTraits& Traits() const { return ClearTypeTraits::Of(ClearType()); }
    bool IsMain() const { return Category() == enum_quest_category::main_quest; }
    bool IsMission() const { return Category() == enum_quest_category::mission; }
    bool IsDailyMission() const { return Category() == enum_quest_category::daily; }
    bool IsRewardWaiting() const { return Stateflag == quest_list_flag::get_bounty; }
    bool IsCleared() const { return Stateflag == quest_list_flag::cleared; }
    /// The reward of a mission is claimed with a button, that of other quests from a character.
    bool CanClaimReward() const { return IsRewardWaiting() && (IsMission() || IsDailyMission()); }
    /// Whether this is the tracked quest of its kind.
    bool IsActive() const;
    /// Whether the player is led to the place where the quest is reported, whatever its goal.
    bool isAutoMoveRegardlessOfClearType() const;
    bool ShowLimitTime() const { return LimitTime != 0 && (IsDailyMission() || !IsRewardWaiting()); }
    /// The quest's additional rewards, by group; empty if it has none.
    Table<std::uint32_t, List<QuestItemExtendRewardData>> ExtendRewardData() const;
    std::string ProgressString() const;
    /// Quests with smaller values come first.
    int SortOrder(std::uint32_t activeCode) const;
};
using QuestInfos = std::vector<Shared<QuestInfo>>;

/// A quest's texts with their commands expanded.
struct QuestTexts {
    static std::string Name(const QuestData& data) { return AnalysisText(data, data.name); }
    static std::string Description(const QuestData& data) { return AnalysisText(data, data.description); }
    static std::string Overview(const QuestData& data) { return AnalysisText(data, data.overview); }
    static std::string InformationText(const QuestData& data) { return AnalysisText(data, data.informationText); }
    static std::string Progress(const QuestData& data) { return AnalysisText(data, data.progress); }
    static std::string AnalysisText(const QuestData& data, std::string_view text);
    /// The difficulty as a number, or a dash for a quest without one.
    static std::string Difficulty(const QuestData& data);
    /// The time left until the quest or its season ends; none without a time limit.
    static std::optional<std::string> RemainingTime(const QuestInfo& info);
};

} // namespace yondel
