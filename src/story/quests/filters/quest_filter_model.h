#pragma once
#include "story/quests/quest_info.h"

namespace yondel {

/// The filter of a tab. Each setting initially lets all quests through.
struct QuestFilterInfo {
    static constexpr std::int32_t speciesNoneCode = -1;

    std::vector<EventBannerType> eventBannerType; // the kinds of events that the player can choose from
    std::int32_t raceFilter = 0;                  // bits for human, ork, dwarf, elf, gessy, lizard, ancient
    std::int32_t clearTypeFilter = 0;             // bits of ClearTypeTraits::Filter
    // bits for quests in progress and completed ones; for heroes' stories a StoryState
    std::int32_t questStateFilter = 0;
    std::vector<std::uint64_t> eventId{}; // ids of event banners; events that have ended are ignored
    std::int32_t selectedSpecies = speciesNoneCode;
    std::uint32_t selectedRegionCode = 0, selectedAreaCode = 0;

    /// Returns a copy without events that have ended.
    QuestFilterInfo Duplicate() const;
    bool IsFiltering() const { return Duplicate() != QuestFilterInfo{eventBannerType}; }
    void Reset() { *this = {eventBannerType}; }
    bool operator==(const QuestFilterInfo&) const = default;
};

/// The filters of the quest window's tabs. They are kept until the player returns to the title screen.
class QuestFilterModel : public Model {
public:
    static QuestFilterModel& Get() { return GetModel<QuestFilterModel>(); }
    enum class FilterType { Default, Main, Sub, Event, Mission, EventMission, Daily, StoryHeroView, ReproductionEvent };
    enum class StoryState { None, CanAdvance, HaveStory, NoStory };

    /// The filter can be changed in place. For Default, each call returns a new one.
    Shared<QuestFilterInfo> GetFilterInfo(FilterType category);
    void ResetFilterState(FilterType category) { GetFilterInfo(category)->Reset(); }
    QuestInfos ApplyFilter(QuestInfos infos, FilterType category);

private:
    std::map<FilterType, Shared<QuestFilterInfo>> QuestFilterDic;
};

} // namespace yondel
