/*
 * Keeps the running feeds in step with the server and gives the timers their place in the player's
 * order. A full list replaces the records, an update removes, adds or changes single ones, and
 * both end with one event that passes the records and the automatic feed to the listeners. The
 * order is loaded once, in the constructor, and is repaired and stored again if its text isn't
 * valid. Changing the order takes two steps: UpdateFeedDisplayOrderList sets it, and
 * SaveFeedDisplayOrder stores it and renumbers the records.
 */
#include "social/feed/feed_model.h"

#include "core/player_prefs.h"
#include "core/settings/stored_lists.h"
#include "masterdata/helpers/data_utility.h"
#include "net/messages.h"
#include "protocol/social.h"
#include "social/feed/feed_timers.h"
#include "story/quests/quest_info.h"

#include <algorithm>

namespace yondel {
namespace {

using Type = enum_feed_type::type;
using StoredOrder = PlayerPrefsSerialization<std::int32_t>;

constexpr std::string_view FeedOrderKey = "Feed.Order";
constexpr Type defaultOrder[] = {Type::strength_yondel_facility, Type::equip_product, Type::educate_character};

/// None for a type that the client doesn't show, and for a quest that the player doesn't have.
Shared<FeedBaseInfo> MakeRecord(const feed_struct& feed)
{
    const auto type = static_cast<Type>(DataUtility::FeedIdToType(feed.feed_base.id));
    switch (type) {
    case Type::active_quest:
    case Type::active_mission:
    case Type::active_daily:
    case Type::active_main:
        // The quest is looked up while the record is made, so QuestModel must have received its
        // quests before the feeds arrive; otherwise the feed is dropped.
        if (auto quest = std::make_shared<FeedQuestInfo>(feed); quest->questInfo) return quest;
        return nullptr;
    case Type::strength_yondel_facility:
        return std::make_shared<FeedTimeFacilityInfo>(feed);
    case Type::strength_yondel_parts:
        return std::make_shared<FeedTimeExteriorInfo>(feed);
    case Type::equip_product:
        return std::make_shared<FeedTimeEquipmentProductInfo>(feed);
    case Type::educate_character:
        return std::make_shared<FeedTimeTrainingInfo>(feed);
    case Type::support_strength_yondel_facility:
    case Type::support_strength_yondel_parts:
    case Type::support_equip_product:
    case Type::support_educate_character:
        return std::make_shared<FeedSupportInfo>(feed);
    case Type::info_raid_get_bounty:
    case Type::info_raid_appearance:
    case Type::info_doom_raid_appearance:
    case Type::info_event_raid_appearance:
        return std::make_shared<FeedInformationInfo>(feed);
    default:
        // The remaining news needs no fields beyond the base. The test relies on these types lying
        // side by side in the enum, so a type inserted between the two ends is accepted too.
        if (type < Type::info_war_start_entry || type > Type::info_enigma_result) return nullptr;
        return std::make_shared<FeedBaseInfo>(feed);
    }
}

} // namespace

void FeedModel::Listen()
{
    Hear<&FeedModel::UpdateAllFeedInfo, &FeedModel::UpdateFeedInfo>();
    // Both notices only raise the event. AutoFeedId keeps the value from the last full list.
    Hear<A2C_update_feed_auto>([this](const auto& notice) { OnUpdateSelectedAutoFeed(notice.feed_id); });
    Hear<A2C_request_select_feed>([this](const auto& notice) { OnUpdateSelectedAutoFeed(notice.feed_id); });
}

void FeedModel::UpdateAllFeedInfo(const A2C_send_feed_info& message)
{
    FeedBaseInfos.Clear();
    AutoFeedId = message.auto_feed_id;
    Append(message.feeds);
    ForceUpdateFeedInfo();
}

void FeedModel::UpdateFeedInfo(const A2C_update_feed& message)
{
    // Removal comes first: if one message ends a feed and creates it again under the same id, the
    // new feed has to survive.
    for (const feed_struct& feed : message.update_feeds)
        if (feed.feed_base.status == enum_feed_status::complete || feed.feed_base.status == enum_feed_status::deleted)
            FeedBaseInfos.Remove(feed.feed_base.id);
    Append(message.create_feeds);
    Append(message.update_feeds);
    ForceUpdateFeedInfo();
}

void FeedModel::Append(const std::vector<feed_struct>& feeds)
{
    for (const feed_struct& feed : feeds) {
        // This also skips the ended feeds of update_feeds, which would otherwise come back right
        // after their removal.
        if (feed.feed_base.status != enum_feed_status::running) continue;
        // Quest feeds get a new record, since the feed may have changed to another quest.
        Shared<FeedBaseInfo> record = FeedBaseInfos.Find(feed.feed_base.id);
        // Other feeds are updated in place, so code that holds the record or its timer sees the
        // new values.
        if (record && !dynamic_cast<FeedQuestInfo*>(record.get()))
            record->Update(feed);
        else
            record = MakeRecord(feed);
        if (!record) continue;
        record->OrderNum = GetFeedOrderIndex(record->FeedType);
        FeedBaseInfos.Put(feed.feed_base.id, record);
    }
}

Shared<FeedBaseInfo> FeedModel::FindFeedInfo(const std::function<bool(const FeedBaseInfo&)>& isWanted) const
{
    for (const auto& [id, feed] : FeedBaseInfos)
        if (isWanted(*feed)) return feed;
    return nullptr;
}

Shared<FeedBaseInfo> FeedModel::GetFeedInfo(Type type) const
{
    return FindFeedInfo([type](const FeedBaseInfo& feed) { return feed.FeedType == type; });
}

bool FeedModel::IsHaveSupportFeed() const
{
    return bool(
        FindFeedInfo([](const FeedBaseInfo& feed) { return feed.FeedCategory == enum_feed_category::support; }));
}

feed_struct FeedModel::MakeDummyQuestFeedInfo(const QuestInfo& quest)
{
    // The id makes the record an active_main, and the code lets FeedQuestInfo find the quest. The
    // other fields keep their defaults.
    return {.feed_base = {DataUtility::GenerateFeedId(enum_feed_category::active, Type::active_main, 0),
                enum_feed_status::running},
        .code = quest.Code()};
}

void FeedModel::Refresh()
{
    FeedBaseInfos.Clear();
    AutoFeedId = 0;
    RequestFeedInfo();
}

void FeedModel::RequestFeedInfo() { Sender().Send(C2A_request_feed_info{.dummy = 1}); }
void FeedModel::RequestSupportFeed() { Sender().Send(C2A_support{.dummy = 1}); }

void FeedModel::SendSelectFeed(std::uint32_t feedId, enum_feed_status::type feedStatus)
{
    Sender().Send(C2A_select_feed{feedId, static_cast<std::uint32_t>(feedStatus)});
}

bool FeedModel::IsFeedDisplayOrder(Type type) { return std::ranges::count(defaultOrder, type) > 0; }

int FeedModel::GetFeedOrderIndex(Type type) const
{
    const auto found = std::ranges::find(DisplayOrderList, type);
    // With the order 8, 5, 7, type 8 gets 1 and type 7 gets 3.
    return found == DisplayOrderList.end() ? 0 : static_cast<int>(found - DisplayOrderList.begin()) + 1;
}

bool FeedModel::UpdateFeedDisplayOrderList(const Order& list)
{
    Order once;
    // The first occurrence counts: 7, 5, 7 becomes 7, 5. A type that is missing from the list
    // isn't added and gets the index 0.
    for (const Type type : list)
        if (std::ranges::count(once, type) == 0) once.push_back(type);
    const auto removed = std::erase_if(once, std::not_fn(IsFeedDisplayOrder));
    DisplayOrderList = std::move(once);
    return removed > 0;
}

void FeedModel::LoadFeedDisplayOrder()
{
    const std::string text = YondelPlayerPrefs::GetString(FeedOrderKey);
    const auto stored = text.empty() ? StoredOrder().target : FromText<StoredOrder>(text).target;
    // Valid means each default type exactly once, after subtracting the shift. The subtraction is
    // done in 64 bits because the smallest 32-bit number minus one would overflow.
    const auto isOrder = [&](std::int64_t shift) {
        return std::ranges::is_permutation(
            stored, defaultOrder, std::equal_to(), [=](std::int32_t number) { return number - shift; },
            [](Type type) { return std::int64_t{type}; });
    };
    // The defaults stay if neither numbering fits. They also give the list the length that the
    // transform below writes into.
    DisplayOrderList.assign(std::begin(defaultOrder), std::end(defaultOrder));
    // An earlier version stored the types with numbers higher by one.
    for (const int shift : {0, 1}) {
        // At most one shift can fit. A stored 9, 6, 8 fails with 0 and gives 8, 5, 7 with 1.
        if (!isOrder(shift)) continue;
        std::ranges::transform(
            stored, DisplayOrderList.begin(), [=](std::int32_t number) { return static_cast<Type>(number - shift); });
    }
    // Writes back a default or converted order, so that the next start reads it without a shift.
    if (!isOrder(0)) SaveFeedDisplayOrder();
}

void FeedModel::SaveFeedDisplayOrder()
{
    YondelPlayerPrefs::SetString(FeedOrderKey, ToText(StoredOrder{{DisplayOrderList.begin(), DisplayOrderList.end()}}));
    for (const auto& [id, feed] : FeedBaseInfos) feed->OrderNum = GetFeedOrderIndex(feed->FeedType);
}

} // namespace yondel
