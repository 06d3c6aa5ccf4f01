#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "protocol/enums.h"
#include "protocol/forward.h"

#include "engine/date_time.h"

#include <string>
#include <vector>

namespace yondel {

class QuestInfo;

/// Something that the player is about, or that waits for him.
struct FeedBaseInfo {
    FeedBaseInfo() = default;
    explicit FeedBaseInfo(const feed_struct& feed);
    virtual ~FeedBaseInfo() = default;

    std::uint32_t FeedId = 0;
    enum_feed_status::type FeedStatus{};
    enum_feed_type::type FeedType{};
    enum_feed_category::type FeedCategory{};
    std::uint32_t Serial = 0;
    std::uint64_t Code = 0; // of a quest or an item, by its type
    int OrderNum = 0;       // its place in the order that the player has chosen; 0 for a type that has none

    /// What its cell shows in turn.
    using Lines = std::vector<std::string>;
    virtual Lines GetFeedLabel() const { return {}; }
    virtual Lines GetFeedFinishLabel() const { return GetFeedLabel(); }
    /// The server has told of it again.
    virtual void Update(const feed_struct&) {}
};

struct FeedQuestInfo final : FeedBaseInfo {
    explicit FeedQuestInfo(const feed_struct& feed);
    Shared<QuestInfo> questInfo; // none when the player doesn't have it
};

/// A friend or member of the guild asks for help with something that takes long.
struct FeedSupportInfo final : FeedBaseInfo {
    FeedSupportInfo() = default;
    explicit FeedSupportInfo(const feed_struct& feed);

    std::uint32_t AccountId = 0;
    std::string TargetName;
    DateTime startedTime; // which its cell shows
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
