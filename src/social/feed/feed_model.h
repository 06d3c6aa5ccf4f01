#pragma once
#include "core/common.h"
#include "core/records.h"
#include "protocol/enums.h"

#include "engine/date_time.h"
#include "engine/event.h"

#include <string>

namespace yondel {

/// News that concern the player.
struct FeedBaseInfo {
    virtual ~FeedBaseInfo() = default;
    enum_feed_type::type FeedType{};
    std::uint32_t FeedId = 0;
    enum_feed_status::type FeedStatus{};
};

/// A friend or member of the guild asks for help with something that takes long.
struct FeedSupportInfo final : FeedBaseInfo {
    std::uint32_t AccountId = 0;
    std::string TargetName;
    DateTime startedTime;
    std::string GetHelpMessage() const;
};

class FeedModel : public Model {
public:
    static FeedModel& GetInstance() { return GetModel<FeedModel>("FeedModel"); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
    /// By feed id.
    using FeedInfos = Records<std::uint32_t, FeedBaseInfo>;
    FeedInfos FeedBaseInfos;
    Event<const FeedInfos&, std::uint32_t /*the feed that runs by itself*/> OnUpdateFeedInfo;
    /// Helps all who ask.
    void RequestSupportFeed();
    /// The first of this type.
    Shared<FeedBaseInfo> GetFeedInfo(enum_feed_type::type type) const;
    void SendSelectFeed(std::uint32_t feedId, enum_feed_status::type feedStatus);
};

} // namespace yondel
