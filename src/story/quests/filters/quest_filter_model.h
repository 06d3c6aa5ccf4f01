#pragma once
#include "story/quests/quest_info.h"

namespace yondel {

/// Which quests a tab shows. Each choice lets everything through at first.
struct QuestFilterInfo {
    static constexpr std::int32_t speciesNoneCode = -1;

    std::vector<EventBannerType> eventBannerType; // the kinds of events that can be chosen
    std::int32_t raceFilter = 0;                  // bits: human, ork, dwarf, elf, gessy, lizard, ancient
    std::int32_t clearTypeFilter = 0;             // bits of ClearTypeTraits::Filter
    std::int32_t questStateFilter = 0;            // bits: under way, done; for the heroes' stories a StoryState
    std::vector<std::uint64_t> eventId{};         // of banners; those that have ended count nowhere
    std::int32_t selectedSpecies = speciesNoneCode;
    std::uint32_t selectedRegionCode = 0, selectedAreaCode = 0;

    /// Without the events that have ended.
    QuestFilterInfo Duplicate() const;
    bool IsFiltering() const { return Duplicate() != QuestFilterInfo{eventBannerType}; }
    void Reset() { *this = {eventBannerType}; }
    bool operator==(const QuestFilterInfo&) const = default;
};

/// The filters of the quest window's tabs, until the player returns to the title.
class QuestFilterModel : public Model {
public:
    static QuestFilterModel& Get() { return GetModel<QuestFilterModel>(); }
    enum class FilterType { Default, Main, Sub, Event, Mission, EventMission, Daily, StoryHeroView, ReproductionEvent };
    enum class StoryState { None, CanAdvance, HaveStory, NoStory };

    /// To be changed in place. That of Default is a new one each time.
    Shared<QuestFilterInfo> GetFilterInfo(FilterType category);
    void ResetFilterState(FilterType category) { GetFilterInfo(category)->Reset(); }
    QuestInfos ApplyFilter(QuestInfos infos, FilterType category);

private:
    std::map<FilterType, Shared<QuestFilterInfo>> QuestFilterDic;
};

} // namespace yondel
