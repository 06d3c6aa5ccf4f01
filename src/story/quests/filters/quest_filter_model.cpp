/*
 * Decides which quests a tab's filter lets through and hands out the filters themselves.
 * ApplyFilter fetches the category's filter, takes a copy without ended events and erases each
 * quest that fails Passes. Apart from Default, a filter is created on first request and then
 * shared, so a change made in place shows in the next ApplyFilter.
 */
#include "story/quests/filters/quest_filter_model.h"

#include "engine/numbers.h"
#include "menus/campaigns/banners.h"

namespace yondel {
namespace {

// The position in this list is the race's bit number for raceFilter, so the order must not change;
// RaceIconElf1, for example, is number 3.
constexpr std::string_view raceIcons[] = {"RaceIconHuman1", "RaceIconOrk1", "RaceIconDwarf1", "RaceIconElf1",
    "RaceIconGessy1", "RaceIconLizardman1", "RaceIconAncientD1"};

/// A quest without a bit passes only if the mask is empty.
bool Admits(std::int32_t mask, std::optional<int> bit)
{
    return mask == 0 || (bit && (static_cast<std::uint32_t>(mask) & Bit(*bit)) != 0);
}

bool Passes(const QuestInfo& info, const QuestFilterInfo& filter)
{
    const QuestData& quest = *info.QuestData;
    const auto& place = info.DestinationData;
    std::optional<int> race, state;
    if (const auto icon = std::ranges::find(raceIcons, quest.useIconSpeciesName); icon != std::end(raceIcons))
        race = static_cast<int>(icon - raceIcons);
    // A waiting reward outranks the order flag: a quest with both gets bit 1. A quest with neither
    // has no bit and passes only an empty state mask.
    if (info.Stateflag == quest_list_flag::order || info.IsRewardWaiting()) state = info.IsRewardWaiting() ? 1 : 0;
    // Without destination data a quest fails as soon as a species or region is chosen, whereas the
    // area is compared with the quest's own code.
    return Admits(filter.raceFilter, race) && Admits(filter.clearTypeFilter, static_cast<int>(info.Traits().filter)) &&
           Admits(filter.questStateFilter, state) &&
           (filter.eventId.empty() || std::ranges::count(filter.eventId, std::uint64_t{quest.filter}) > 0) &&
           (filter.selectedSpecies == QuestFilterInfo::speciesNoneCode ||
               (place && place->species == filter.selectedSpecies)) &&
           (filter.selectedRegionCode == 0 || (place && place->regionCode == filter.selectedRegionCode)) &&
           (filter.selectedAreaCode == 0 || quest.areaCode == filter.selectedAreaCode);
}

} // namespace

QuestFilterInfo QuestFilterInfo::Duplicate() const
{
    QuestFilterInfo copy = *this;
    if (eventId.empty()) return copy;
    const auto running = UIBannerManager::InSessionEvents(eventBannerType, 0);
    std::erase_if(copy.eventId, [&](std::uint64_t id) {
        return std::ranges::none_of(running, [id](const auto& banner) { return banner->bannerId == id; });
    });
    return copy;
}

Shared<QuestFilterInfo> QuestFilterModel::GetFilterInfo(FilterType category)
{
    Shared<QuestFilterInfo>& filter = QuestFilterDic[category];
    // Default falls through and replaces its entry; `filter` refers to the map's slot, so the
    // assignment below also stores the new object.
    if (filter && category != FilterType::Default) return filter;
    filter = Shared<QuestFilterInfo>::Make();
    filter->eventBannerType = category == FilterType::ReproductionEvent
                                  ? std::vector{EventBannerType::ReproductionEvent}
                                  : std::vector{EventBannerType::LimitedEvent, EventBannerType::EventInfo};
    return filter;
}

QuestInfos QuestFilterModel::ApplyFilter(QuestInfos infos, FilterType category)
{
    // The copy is made once, in the capture, and not per quest. If all chosen events have ended,
    // its eventId is empty and no longer restricts the list.
    std::erase_if(
        infos, [filter = GetFilterInfo(category)->Duplicate()](const auto& info) { return !Passes(*info, filter); });
    return infos;
}

} // namespace yondel
