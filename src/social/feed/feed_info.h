#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "protocol/enums.h"
#include "protocol/structs_forward.h"

#include "engine/date_time.h"

#include <string>
#include <vector>

namespace yondel {

class QuestInfo;

/// A feed: something that the player is doing, or that waits for them.
struct FeedBaseInfo {
    FeedBaseInfo() = default;
    explicit FeedBaseInfo(const feed_struct& feed);
    virtual ~FeedBaseInfo() = default;

    std::uint32_t FeedId = 0;
    enum_feed_status::type FeedStatus{};
    enum_feed_type::type FeedType{};
    enum_feed_category::type FeedCategory{};
    std::uint32_t Serial = 0;
    std::uint64_t Code = 0; // the code of a quest or an item, depending on the type
    int OrderNum = 0;       // the feed's place in the player's order; 0 for types without an order

    /// The lines that the feed's cell shows in turn.
    using Lines = std::vector<std::string>;
    virtual Lines GetFeedLabel() const { return {}; }
    virtual Lines GetFeedFinishLabel() const { return GetFeedLabel(); }
    /// Called when the server has sent the feed again.
    virtual void Update(const feed_struct&) {}
};

struct FeedQuestInfo final : FeedBaseInfo {
    explicit FeedQuestInfo(const feed_struct& feed);
    Shared<QuestInfo> questInfo; // none if the player doesn't have the quest
};

/// A friend or a guild member asks for help with work that takes time.
struct FeedSupportInfo final : FeedBaseInfo {
    FeedSupportInfo() = default;
    explicit FeedSupportInfo(const feed_struct& feed);

    std::uint32_t AccountId = 0;
    std::string TargetName;
    DateTime startedTime; // shown by UISupportCell
    std::string GetHelpMessage() const;
    Lines GetFeedLabel() const override;
};

/// News of a raid.
struct FeedInformationInfo final : FeedBaseInfo {
    explicit FeedInformationInfo(const feed_struct& feed);
    std::uint32_t AccountId = 0;
    Lines GetFeedLabel() const override;
};

} // namespace yondel
