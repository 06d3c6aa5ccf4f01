#pragma once
#include "social/feed/feed_info.h"
#include "yondel/parts/feed_timer_info.h"

namespace yondel {

/// Work of the player that ends at a time set by the server.
struct FeedTimeFacilityBaseInfo : FeedBaseInfo {
    Shared<yondel::FeedTimerInfo> FeedTimerInfo;
    void Update(const feed_struct& feed) override;

protected:
    /// `seconds` is the duration, if known: the start is computed from it. Otherwise the server sends the start.
    explicit FeedTimeFacilityBaseInfo(const feed_struct& feed, std::optional<std::uint64_t> seconds = {});

private:
    std::uint64_t StartOf(const feed_struct& feed) const;
    std::optional<std::uint64_t> seconds;
};

/// A facility or a part is being improved to its next level.
struct FeedTimeEvolutionInfo : FeedTimeFacilityBaseInfo {
    Lines GetFeedLabel() const override;
    Lines GetFeedFinishLabel() const override;

protected:
    struct Evolution {
        std::string name;
        std::uint64_t seconds;
        std::uint32_t nextLevel;
    };
    FeedTimeEvolutionInfo(const feed_struct& feed, const Evolution& evolution)
        : FeedTimeFacilityBaseInfo(feed, evolution.seconds), evolution(evolution)
    {
    }
    template <class Find> static Evolution EvolutionOf(std::uint64_t code, Find find);

private:
    Evolution evolution;
};

struct FeedTimeFacilityInfo final : FeedTimeEvolutionInfo {
    explicit FeedTimeFacilityInfo(const feed_struct& feed);
};

struct FeedTimeExteriorInfo final : FeedTimeEvolutionInfo {
    explicit FeedTimeExteriorInfo(const feed_struct& feed);
};

struct FeedTimeEquipmentProductInfo final : FeedTimeFacilityBaseInfo {
    explicit FeedTimeEquipmentProductInfo(const feed_struct& feed);
    std::uint32_t Slot;
    Lines GetFeedLabel() const override;
    Lines GetFeedFinishLabel() const override;
};

/// The feed's serial is that of the facility in which a character trains.
struct FeedTimeTrainingInfo final : FeedTimeFacilityBaseInfo {
    explicit FeedTimeTrainingInfo(const feed_struct& feed);
    std::uint32_t Slot;
    Lines GetFeedLabel() const override;
    Lines GetFeedFinishLabel() const override;
};

} // namespace yondel
