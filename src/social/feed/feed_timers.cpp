/*
 * Turns timed feeds into a start, an end and label texts. The base class takes the start from a
 * known duration or from the feed and keeps it in a shared timer, which Update changes in place.
 * Improvement feeds look up name, duration and next level once, at construction; weapon and
 * training feeds use the start in the feed and keep a slot from option1.
 */
#include "social/feed/feed_timers.h"

#include "masterdata/database_asset.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "protocol/structs.h"

namespace yondel {

using Lines = FeedBaseInfo::Lines;

FeedTimeFacilityBaseInfo::FeedTimeFacilityBaseInfo(const feed_struct& feed, std::optional<std::uint64_t> seconds)
    : FeedBaseInfo(feed), seconds(seconds)
{
    FeedTimerInfo =
        Shared<yondel::FeedTimerInfo>::Make(StartOf(feed), feed.expired_at, feed.expired_at - StartOf(feed));
}

std::uint64_t FeedTimeFacilityBaseInfo::StartOf(const feed_struct& feed) const
{
    // Times are in milliseconds, the duration in seconds. An end of 100000 with 60 seconds gives a
    // start of 40000; an end of 30000 gives 0, as the inner min keeps the unsigned subtraction
    // from wrapping. Without a duration the start is capped at the end, so the length computed in
    // the constructor can't wrap either.
    return seconds ? feed.expired_at - std::min(feed.expired_at, *seconds * 1000)
                   : std::min(feed.started_at, feed.expired_at);
}

void FeedTimeFacilityBaseInfo::Update(const feed_struct& feed)
{
    FeedStatus = static_cast<enum_feed_status::type>(feed.feed_base.status);
    // The end goes first here and the start second, unlike in the constructor's call.
    FeedTimerInfo->UpdateFeedTimeInfo(feed.expired_at, StartOf(feed));
}

template <class Find> FeedTimeEvolutionInfo::Evolution FeedTimeEvolutionInfo::EvolutionOf(std::uint64_t code, Find find)
{
    const auto& data = OrEmpty(find(code));
    // Name and duration come from the current record, the level from the record it evolves into.
    return {std::string(data.name), data.evolutionTime, OrEmpty(find(data.evolutionCode)).level};
}

Lines FeedTimeEvolutionInfo::GetFeedLabel() const
{
    return {TextOf("DIC_FEED_ENHANCEMENT", evolution.name), TextOf("DIC_FEED_ENHANCEMENT_LV", evolution.nextLevel)};
}

Lines FeedTimeEvolutionInfo::GetFeedFinishLabel() const
{
    return {TextOf("DIC_FAST_FORWARD_ENHANCEMENT_COMPLETE"), TextOf("DIC_FEED_ENHANCEMENT_LV", evolution.nextLevel)};
}

FeedTimeFacilityInfo::FeedTimeFacilityInfo(const feed_struct& feed)
    : FeedTimeEvolutionInfo(feed, EvolutionOf(feed.code, YondelFacilityTableHelper::GetItem))
{
}

FeedTimeExteriorInfo::FeedTimeExteriorInfo(const feed_struct& feed)
    : FeedTimeEvolutionInfo(feed, EvolutionOf(feed.code, [](std::uint64_t code) {
          return DatabaseAsset::GetInstance().GetYondelPartsData(code);
      }))
{
}

FeedTimeEquipmentProductInfo::FeedTimeEquipmentProductInfo(const feed_struct& feed)
    : FeedTimeFacilityBaseInfo(feed), Slot(feed.option1)
{
}
Lines FeedTimeEquipmentProductInfo::GetFeedLabel() const { return {TextOf("DIC_FEED_CREATING_WEAPON")}; }
Lines FeedTimeEquipmentProductInfo::GetFeedFinishLabel() const { return {TextOf("DIC_FEED_CREATE_WEAPON_END")}; }

FeedTimeTrainingInfo::FeedTimeTrainingInfo(const feed_struct& feed) : FeedTimeFacilityBaseInfo(feed), Slot(feed.option1)
{
}

Lines FeedTimeTrainingInfo::GetFeedLabel() const
{
    return {TextOf("DIC_TRAINING_MOVING"), TextOf("DIC_FAST_FORWARD_TRAINING")};
}

Lines FeedTimeTrainingInfo::GetFeedFinishLabel() const
{
    return {TextOf("DIC_TRAINING_MOVING"), TextOf("DIC_TRAINING_END")};
}

} // namespace yondel
