#pragma once
#include "core/records.h"
#include "net/hearing.h"
#include "protocol/social_forward.h"
#include "social/feed/feed_info.h"
#include "social/feed/feed_open_state.h"

namespace yondel {

/// The feeds that the area server sends to the player: quests, timers, requests for help and news.
class FeedModel final : public ListeningModel {
public:
    static FeedModel& GetInstance() { return GetModel<FeedModel>("FeedModel"); }
    FeedModel() { LoadFeedDisplayOrder(); }

    /// The running feeds, by id.
    using FeedInfos = Records<std::uint32_t, FeedBaseInfo>;
    FeedInfos FeedBaseInfos;
    // the feed to whose goal the character walks automatically, from the server's last full list
    std::uint32_t AutoFeedId = 0;
    eFeedOpenState FeedOpenState = eFeedOpenState::Open;
    Event<const FeedInfos&, std::uint32_t /*AutoFeedId*/> OnUpdateFeedInfo;
    Event<std::uint32_t /*feed id*/> OnUpdateSelectedAutoFeed;
    void ForceUpdateFeedInfo() const { OnUpdateFeedInfo(FeedBaseInfos, AutoFeedId); }

    /// The first feed of this type.
    Shared<FeedBaseInfo> GetFeedInfo(enum_feed_type::type type) const;
    Shared<FeedBaseInfo> FindFeedInfo(const std::function<bool(const FeedBaseInfo&)>& isWanted) const;
    bool IsHaveSupportFeed() const;
    /// Makes a feed for a main quest for which the server has sent none.
    static feed_struct MakeDummyQuestFeedInfo(const QuestInfo& quest);

    /// Drops all feeds and requests them again.
    void Refresh();
    void RequestFeedInfo();
    void SendSelectFeed(std::uint32_t feedId, enum_feed_status::type feedStatus);
    /// Sends help to everybody who has asked for it.
    void RequestSupportFeed();

    // The order that the player has chosen for the timers.
    using Order = std::vector<enum_feed_type::type>;
    Order DisplayOrderList;
    static bool IsFeedDisplayOrder(enum_feed_type::type type);
    /// From 1; 0 for a type without an order.
    int GetFeedOrderIndex(enum_feed_type::type type) const;
    /// Drops duplicates. Returns whether the list contained types that can't be ordered.
    bool UpdateFeedDisplayOrderList(const Order& list);
    /// Stores the order and applies it to the feeds.
    void SaveFeedDisplayOrder();

private:
    void Listen() override;
    void UpdateAllFeedInfo(const A2C_send_feed_info& message);
    void UpdateFeedInfo(const A2C_update_feed& message);
    void Append(const std::vector<feed_struct>& feeds);
    void LoadFeedDisplayOrder();
};

} // namespace yondel
