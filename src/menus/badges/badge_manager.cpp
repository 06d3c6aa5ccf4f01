/*
 * Decides the marks for guild, friends, presents, achievements and yondel inventory, and tells the
 * menus when to ask again. Listen ties events of the models and two server replies to this
 * manager's own events; whoever hears one calls the Check and Count methods, which compute their
 * answer from the models and from what GameConfig records as seen. Two things are kept from the
 * replies: the date of the guild log and the lottery flag. The static methods record something as
 * seen and raise the matching event if it was new.
 */
#include "menus/badges/badge_manager.h"

#include "core/settings/game_config.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/achievements/achievement_model.h"
#include "menus/presents/present_model.h"
#include "net/messages.h"
#include "protocol/items.h"
#include "protocol/social.h"
#include "shop/lottery/lottery_model.h"
#include "social/feed/feed_model.h"
#include "social/friends/friend_model.h"
#include "social/guild/guild_model.h"

namespace yondel {
namespace {

/// Added to a set once it has been filled from the whole inventory. No item has the serial number 0.
constexpr std::uint32_t filledMark = 0;

GameConfig& Seen() { return Config::GetGameConfig(); }
std::uint64_t DateIn(const Config::StringDataSaveAs& stored)
{
    // Text that does not parse as a number becomes 0, so any later date then counts as newer.
    return Parse<std::uint64_t>(stored.Value()).value_or(0);
}

/// Adds `code` to `seen`, and returns whether it was new there.
template <class Set, class Code> bool Mark(Set& seen, Code code)
{
    if (seen.Contains(code)) return false;
    seen.AddValue(code);
    return true;
}

// Fills a stored set a single time. If serials 5 and 8 are owned and both pass the test, the set
// becomes {0, 5, 8}; the 0 makes later calls return at once, so a serial 9 that arrives afterwards
// stays out and shows as new. An empty inventory still stores the mark.
template <class Things, class Test> void FillOnce(Config::UintHashSetDataSaveAs& seen, const Things& owned, Test counts)
{
    if (seen.Contains(filledMark)) return;
    std::set<std::uint32_t> serials{filledMark};
    for (const auto& [serial, thing] : owned)
        if (counts(*thing)) serials.insert(serial);
    // The assignment replaces the old contents, so an earlier entry survives only if it is among
    // the owned things that pass the test.
    seen = std::move(serials);
}

// The comparison is strict: with a date of 700, requests accepted at 700 and 701 give a count of
// 1.
int CountAfter(const GuildModel::RequestInfos& requests, std::uint64_t date)
{
    return static_cast<int>(
        std::ranges::count_if(requests, [&](const auto& entry) { return entry.second->AcceptDateRoot > date; }));
}

} // namespace

void BadgeManager::Listen()
{
    // The inner lambda keeps a reference to the target event, so the target must live as long as
    // the subscription. Here each target is a member of this manager.
    const auto passOn = [this](auto& from, Event<>& to) { Hear(from, [&to] { to(); }); };
    ItemInventoryModel& inventory = ItemInventoryModel::Get();
    passOn(inventory.OnUpdateStackItemInventoryInfo, OnUpdateEquipments);
    passOn(inventory.OnUpdateCharacterInventoryInfo, OnUpdateCharacters);
    passOn(inventory.OnUpdateOtherItemInventoryInfo, OnUpdateNewYondelFacilities);
    // This source does not say which part changed, so 0 goes out and listeners have to look at all
    // parts again. CheckYondelPart sends the one serial instead.
    Hear(inventory.OnUpdateYondelpartsInfos, [this] { OnUpdateNewYondelParts(0); });
    passOn(GuildModel::Get().OnUpdateLoginMemberCount, OnUpdateGuildInfo);
    passOn(GuildModel::Get().OnUpdateGuildRequestInfoDict, OnUpdateGuildInfo);
    passOn(AchievementModel::Get().FinishCountupUnReceipt, OnUpdateUnReceipt);
    passOn(PresentModel::Get().ReceivablePresentCountUpdate, ReceivablePresentCountUpdate);
    Hear<A2C_response_guild_history_update_date>([this](const auto& reply) {
        // The date has to be stored before the event is raised, because a listener that asks
        // CheckGuildLogUnread is answered from this field.
        GuildLogLastUpdatedAt = reply.update_date;
        if (DateIn(Seen().CheckedGuildLogDate) < reply.update_date) OnUpdateGuildInfo();
    });
    Hear<A2C_response_preparation_lottery_packs>([this](const auto& reply) {
        // The flag is set before the event for the same reason: ExistsUnconfirmedFlagGacha returns
        // nothing but this value.
        hasUnconfirmedFlagGacha = !LotteryModel::GetAllUnconfirmedFlagGachaData(reply.lottery_packes).empty();
        OnUpdateFlagGacha();
    });
}

void BadgeManager::FinalizeManager()
{
    OnRemoveReceiver();
    RemoveInstance();
}

// New yondel parts and the lottery flag are not part of this sum; they have their own questions
// and events.
bool BadgeManager::CheckGameMenu() const
{
    return CheckCharacterMenu() || CheckGuildMenu() || ExistsAchievementMenuBadge() || CheckFriendMenu() ||
           ReceivablePresentCount() > 0;
}

bool BadgeManager::CheckCharacterMenu() const
{
    return HasNewCharacter() || HasUpperEquipmentCharacter() || HasEvolvableCharacter() || HasLimitBreakableCharacter();
}

// The two request counts exclude each other: requests to the guild count for members, invitations
// for players without a guild.
bool BadgeManager::CheckGuildMenu() const
{
    return CheckCanGuildLogin() || CheckGuildLogUnread() || CheckSupportFeedExists() || CheckNewGuildRequest() > 0 ||
           CheckNewGuildInviteRequest() > 0;
}

bool BadgeManager::CheckFriendMenu() const { return !FriendModel::Get().FriendInfoRequestReceivingDict().empty(); }
std::uint32_t BadgeManager::UnReceiptCount() const { return AchievementModel::Get().GetBadgePoint(); }
int BadgeManager::ReceivablePresentCount() const { return PresentModel::Get().ReceivablePresentCount; }

int BadgeManager::NewYondelPartsCount() const
{
    // The loop walks the owned parts and not the seen ones, so the mark 0 and serials of parts no
    // longer owned don't disturb the count.
    const auto& seen = Seen().CheckedYondelParts.Value();
    return static_cast<int>(std::ranges::count_if(ItemInventoryModel::Get().YondelPartsInventoryDic(),
        [&](const auto& entry) { return !seen.contains(entry.first); }));
}

bool BadgeManager::ContainsCheckedYondelPart(std::uint32_t serial) const
{
    return Seen().CheckedYondelParts.Contains(serial);
}

bool BadgeManager::ContainsCheckedYondelFacility(std::uint32_t serial) const
{
    return Seen().CheckedYondelFacilities.Contains(serial);
}

bool BadgeManager::ContainsCheckedYondelFacilityShopData(std::uint64_t itemCode) const
{
    return Seen().CheckedYondelFacilityShopData.Contains(itemCode);
}

void BadgeManager::CheckYondelPart(std::uint32_t serial)
{
    // The instance is tested first, so without a manager the serial isn't recorded either. A
    // repeated serial records nothing and raises nothing.
    if (GetInstance() && Mark(Seen().CheckedYondelParts, serial)) GetInstance()->OnUpdateNewYondelParts(serial);
}

void BadgeManager::CheckYondelFacility(std::uint32_t serial)
{
    if (GetInstance() && Mark(Seen().CheckedYondelFacilities, serial)) GetInstance()->OnUpdateNewYondelFacilities();
}

void BadgeManager::CheckYondelFacilityShopData(std::uint64_t itemCode)
{
    if (GetInstance() && Mark(Seen().CheckedYondelFacilityShopData, itemCode))
        GetInstance()->OnUpdateNewYondelFacilityShopData();
}

void BadgeManager::OnResponseInventoryFromInitializeData()
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    // This dictionary can hold other kinds of items too, hence the test of the token; every yondel
    // part counts. Neither fill raises an event.
    FillOnce(Seen().CheckedYondelFacilities, inventory.OtherItemInventoryInfoDic(),
        [](const auto& item) { return item.ItemCodeToken() == enum_item_code_token::yondel_facilities; });
    FillOnce(Seen().CheckedYondelParts, inventory.YondelPartsInventoryDic(), [](const auto&) { return true; });
}

bool BadgeManager::CheckCanGuildLogin() const
{
    return GuildModel::Get().IsBelongingGuild() && GuildModel::Get().CanGuildLogin();
}

bool BadgeManager::CheckGuildLogUnread() const
{
    // GuildLogLastUpdatedAt starts at 0 and the dates are unsigned, so nothing is unread until a
    // reply has brought a date.
    return GuildModel::Get().IsBelongingGuild() && DateIn(Seen().CheckedGuildLogDate) < GuildLogLastUpdatedAt;
}

bool BadgeManager::CheckSupportFeedExists() const { return FeedModel::GetInstance().IsHaveSupportFeed(); }

int BadgeManager::CheckNewGuildRequest() const
{
    const GuildModel& guild = GuildModel::Get();
    return guild.IsBelongingGuild() ? CountAfter(guild.GuildRequestInfoDict, DateIn(Seen().LatestRequestDate)) : 0;
}

int BadgeManager::CheckNewGuildInviteRequest() const
{
    const GuildModel& guild = GuildModel::Get();
    if (guild.IsBelongingGuild()) return 0;
    return CountAfter(guild.OwnedGuildInviteRequestInfoDict, DateIn(Seen().LatestInviteRequestDate));
}

void BadgeManager::RequestGuildLog() const
{
    // The answer comes in through the handler in Listen, which keeps the date and tells the
    // listeners if it is newer than the stored one.
    if (GuildModel::Get().IsBelongingGuild()) Sender().Send(C2A_request_guild_history_update_date{.dummy = 1});
}

void BadgeManager::RequestGuildRequestData() const
{
    if (GuildModel::Get().IsBelongingGuild()) Sender().Send(C2A_get_guild_request_all_data{.page = 0, .num = 100});
}

} // namespace yondel
