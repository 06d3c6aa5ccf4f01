#pragma once
#include "core/records.h"
#include "net/hearing.h"
#include "social/feed/feed_info.h"
#include "social/feed/feed_open_state.h"

namespace yondel {

/// The feeds that the area server keeps for the player: quests, timers, requests for help and news.
class FeedModel final : public ListeningModel {
public:
    static FeedModel& GetInstance() { return GetModel<FeedModel>("FeedModel"); }
    FeedModel() { LoadFeedDisplayOrder(); }

    /// The running ones, by feed id.
    using FeedInfos = Records<std::uint32_t, FeedBaseInfo>;
    FeedInfos FeedBaseInfos;
    std::uint32_t AutoFeedId = 0; // that the server follows by itself, as of the last full list
    eFeedOpenState FeedOpenState = eFeedOpenState::Open;
    Event<const FeedInfos&, std::uint32_t /*AutoFeedId*/> OnUpdateFeedInfo;
    Event<std::uint32_t /*feed id*/> OnUpdateSelectedAutoFeed;
    void ForceUpdateFeedInfo() const { OnUpdateFeedInfo(FeedBaseInfos, AutoFeedId); }

    /// The first of its kind.
    Shared<FeedBaseInfo> GetFeedInfo(enum_feed_type::type type) const;
    Shared<FeedBaseInfo> FindFeedInfo(const std::function<bool(const FeedBaseInfo&)>& isWanted) const;
    bool IsHaveSupportFeed() const;
    /// Stands for a main quest of which the server has sent no feed.
    static feed_struct MakeDummyQuestFeedInfo(const QuestInfo& quest);

    /// Forgets all and asks for them anew.
    void Refresh();
    void RequestFeedInfo();
    void SendSelectFeed(std::uint32_t feedId, enum_feed_status::type feedStatus);
    /// Helps all who ask.
    void RequestSupportFeed();

    // The order of the timers, which the player chooses.
    using Order = std::vector<enum_feed_type::type>;
    Order DisplayOrderList;
    static bool IsFeedDisplayOrder(enum_feed_type::type type);
    /// From 1; 0 for a type that is not in it.
    int GetFeedOrderIndex(enum_feed_type::type type) const;
    /// Without what is there twice. Answers whether there were types in it that have no order.
    bool UpdateFeedDisplayOrderList(const Order& list);
    /// From now on it counts.
    void SaveFeedDisplayOrder();

private:
    void Listen() override;
    void UpdateAllFeedInfo(const A2C_send_feed_info& message);
    void UpdateFeedInfo(const A2C_update_feed& message);
    void Append(const std::vector<feed_struct>& feeds);
    void LoadFeedDisplayOrder();
};

} // namespace yondel
