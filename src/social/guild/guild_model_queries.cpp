/*
 * Answers questions about the guild for windows and badges: who its members are and how to order
 * them, whether a player can be invited, whether a new daily stamp is due. Answers about members
 * are computed from the model's dictionaries at the time of the call. The chosen sort orders live
 * in the model, but the dates of the newest requests and the marks for mission rewards live in the
 * game config. Even the const methods that note requests therefore change settings.
 */
#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/guild_table_helper.h"
#include "menus/badges/badge_manager.h"
#include "player/user_info_model.h"
#include "protocol/enums.h"
#include "social/guild/guild_model.h"
#include "story/quests/rewards/reward_records.h"
#include "ui/widgets.h"

#include <algorithm>

namespace yondel {
namespace {

using SortKey = GuildModel::MemberSortKey;

// Serves both directions: GetSortPopupListLabels turns the keys into texts, and SortChange finds
// the key for a chosen text. An entry added here appears in the popup, but also needs a case in
// SortValue to have an effect.
constexpr std::pair<SortKey, std::string_view> sortKeyLabels[] = {{SortKey::Default, "DIC_SORTKEY_DEFAULT"},
    {SortKey::LastLogin, "DIC_FRIEND_CELL_LAST_LOGIN"}, {SortKey::TotalHelp, "DIC_GUILD_MEMBER_CELL_TOTAL_HELP"},
    {SortKey::TotalGuildDuel, "DIC_GUILD_MEMBER_CELL_TOTAL_GUILD_DUEL"},
    {SortKey::TotalPresent, "DIC_GUILD_MEMBER_CELL_TOTAL_PRESENT"},
    {SortKey::TotalContribute, "DIC_GUILD_MEMBER_CELL_TOTAL_ONTRIBUTE"}};

// Brings dates and counts to one signed 64-bit type so that a single comparison can sort by any
// key. Default gives every member 0, which leaves their order to the stable sort.
std::int64_t SortValue(const GuildMemberInfo& member, SortKey key)
{
    switch (key) {
    case SortKey::LastLogin:
        return member.LastGuildLoginDate.milliseconds;
    case SortKey::TotalHelp:
        return member.TotalHelpLabel;
    case SortKey::TotalGuildDuel:
        return member.TotalGuildDuel;
    case SortKey::TotalPresent:
        return member.TotalPresent;
    case SortKey::TotalContribute:
        return member.TotalContribute;
    default:
        return 0;
    }
}

template <class Test> std::uint32_t CountMembers(const GuildModel::Members& members, Test test)
{
    return static_cast<std::uint32_t>(
        std::ranges::count_if(members, [&](const auto& entry) { return test(*entry.second); }));
}

// Never lowers the stored date: "50" with requests at 40 and 70 becomes "70", and without requests
// it stays "50". Text that isn't a number counts as 0.
void NoteLatest(Config::StringDataSaveAs& stored, const GuildModel::RequestInfos& requests)
{
    auto latest = Parse<std::uint64_t>(stored.Value()).value_or(0);
    for (const auto& [id, request] : requests) latest = std::max(latest, request->AcceptDateRoot);
    stored = std::to_string(latest);
}

auto& RewardMarks() { return Config::GetGameConfig().CheckRewardDetailBadge; }
// Packs a season and its state into one number: season 4 when checked is 41, season 6 when
// unchecked is 60. A season's state is thus changed by swapping one number for the other.
std::uint64_t RewardMark(std::uint32_t seasonID, bool isChecked)
{
    return RewardDetailBadgeInfo(seasonID, isChecked).GetSaveData();
}

} // namespace

// Null while the player is in no guild, so callers test the result before use.
Shared<GuildMemberInfo> GuildModel::SelfGuildMemberInfo() const
{
    return IsBelongingGuild() ? GetGuildMember(UserInfoModel::Get().AccountId) : Shared<GuildMemberInfo>();
}

Shared<GuildMemberInfo> GuildModel::GetGuildMaster() const
{
    return GuildInfo ? GetGuildMember(GuildInfo->MasterId) : Shared<GuildMemberInfo>();
}

std::vector<std::uint32_t> GuildModel::GetGuildMemberIds() const
{
    std::vector<std::uint32_t> ids;
    for (const auto& [id, member] : GuildMemberInfoDict) ids.push_back(id);
    return ids;
}

std::uint32_t GuildModel::GetOnlineGuildMemberNum() const
{
    return CountMembers(GuildMemberInfoDict, [](const GuildMemberInfo& member) { return member.isLogin; });
}

// Leaves out one account, so a caller can count the sub masters other than a given member.
std::uint32_t GuildModel::GetSubMasterNum(std::uint32_t exceptAccountId) const
{
    return CountMembers(GuildMemberInfoDict,
        [=](const GuildMemberInfo& member) { return member.IsSubMaster() && member.AccountId != exceptAccountId; });
}

std::vector<std::string> GuildModel::GetSortPopupListLabels()
{
    std::vector<std::string> labels;
    for (const auto& [key, text] : sortKeyLabels) labels.push_back(TextOf(text));
    return labels;
}

void GuildModel::SortChange(std::string_view sortName, bool myGuild)
{
    SoundManager::OneShotSE(Sound::SEID::WindowClose);
    SoundManager::OneShotSE(Sound::SEID::Decided);
    // The popup hands back the displayed text, so the labels are translated again and compared. If
    // two labels had the same text, the first would win; an unknown text leaves the order as it
    // was.
    const auto found =
        std::ranges::find_if(sortKeyLabels, [&](const auto& label) { return TextOf(label.second) == sortName; });
    if (found != std::end(sortKeyLabels)) (myGuild ? MyMemberSort : OtherMemberSort) = found->first;
}

GuildModel::Members::List GuildModel::GuildMemberSortList(bool myGuild) const
{
    Members::List members;
    for (const auto& [id, member] : myGuild ? GuildMemberInfoDict : OtherGuildMemberInfoDict) members.push_back(member);
    const SortKey key = myGuild ? MyMemberSort : OtherMemberSort;
    // Sorts downwards, so the latest login or the highest count comes first. Being stable, it
    // keeps members with equal values in the order of the dictionary.
    std::ranges::stable_sort(members, std::greater(), [key](const auto& member) { return SortValue(*member, key); });
    return members;
}

std::string GuildModel::GetRankName(std::uint32_t authLevel)
{
    static constexpr GuildSettingInfo::Choice ranks[] = {
        {enum_guild_auth_level::master, "DIC_GUILD_MEMBER_RANK_ICON_MASTER"},
        {enum_guild_auth_level::sub_master, "DIC_GUILD_MEMBER_RANK_ICON_SUBMASTER"},
        {enum_guild_auth_level::ace, "DIC_GUILD_MEMBER_RANK_ICON_ACE"},
        {enum_guild_auth_level::rank1, "DIC_GUILD_MEMBER_RANK_ICON_1"},
        {enum_guild_auth_level::rank2, "DIC_GUILD_MEMBER_RANK_ICON_2"}};
    return GuildSettingInfo::TextOfChoice(ranks, authLevel);
}

void GuildModel::SetRankIcon(std::uint32_t authLevel, const Ref<UISprite>& icon, const Ref<UILabel>& label)
{
    const std::string name = GetRankName(authLevel);
    UIUtility::SetLabelText(label, name);
    UIUtility::SetSprite(
        icon, authLevel == enum_guild_auth_level::master ? "member_class_icon01" : "member_class_icon02");
    // A level without a rank name gives an empty text, and then the icon is hidden, whichever
    // sprite was just set.
    UIUtility::SetActive(icon, !name.empty());
}

// The order of the checks decides which reason is given when several apply. A player who has an
// invitation and is also in a guild gives `invited`, and a full guild hides both reasons. `none`
// means that nothing prevents the invitation.
GuildModel::NotInviteType GuildModel::CheckInviteOk(
    std::uint32_t myId, std::uint32_t targetId, std::uint32_t guildId) const
{
    const auto inviter = GetGuildMember(myId);
    if (!inviter || !inviter->IsAceHigher()) return NotInviteType::etc;
    if (CheckMemberFull()) return NotInviteType::member_full;
    if (CheckInviteRequestMember(targetId)) return NotInviteType::invited;
    return guildId != 0 ? NotInviteType::joined : NotInviteType::none;
}

int GuildModel::GetNewGuildRequestNum()
{
    // Without a badge manager there is nothing to count, so callers see no new requests.
    const auto& badges = BadgeManager::GetInstance();
    return badges ? badges->CheckNewGuildRequest() : 0;
}

int GuildModel::GetNewGuildInviteRequestNum()
{
    const auto& badges = BadgeManager::GetInstance();
    return badges ? badges->CheckNewGuildInviteRequest() : 0;
}

void GuildModel::CheckGuildRequests() const
{
    // The count is taken before the date is raised; without new requests the setting isn't written
    // at all.
    if (GetNewGuildRequestNum() > 0) NoteLatest(Config::GetGameConfig().LatestRequestDate, GuildRequestInfoDict);
}

void GuildModel::CheckGuildInviteRequests() const
{
    if (GetNewGuildInviteRequestNum() > 0)
        NoteLatest(Config::GetGameConfig().LatestInviteRequestDate, OwnedGuildInviteRequestInfoDict);
}

bool GuildModel::CanGuildLogin() const
{
    const auto self = SelfGuildMemberInfo();
    if (!self) return false;
    const auto hour = GameSettingRows::Read_Num<std::uint32_t>("GUILD_LOGIN_DATE_CHANGE_HOUR", 0, "0");
    const TimeSpan dayBegins{std::int64_t{hour} * 3'600'000};
    // Moving the stamp back by the hour at which the day begins makes its calendar date the
    // guild's day. With hour 5, a stamp on the 10th at 04:30 becomes the 9th at 23:30, so the next
    // one is due after the 10th at 05:00.
    const Calendar stamped(self->DailyTimestamp - dayBegins, Zone::Local);
    // `day + 1` may go past the end of the month, as with 30 November, so this needs Calendar to
    // carry day 31 over into December.
    return GameTime::DateNow() >
           Calendar(stamped.year, stamped.month, stamped.day + 1).Instant(Zone::Local) + dayBegins;
}

std::uint32_t GuildModel::GetGuildPointNum()
{
    return ItemInventoryModel::Get().GetCurrecyCount(ItemInventoryModel::CurrencyType::Guild);
}

std::string GuildModel::GetRankingText(bool empty, std::uint32_t rankingNum)
{
    return empty ? TextOf("DIC_GUILD_MISSION_EMPTY_RANKING_FORMAT")
                 : TextOf("DIC_GUILD_MISSION_RANKING_FORMAT", rankingNum);
}

std::string GuildModel::GetPointText(bool empty, std::uint32_t point)
{
    return empty ? TextOf("DIC_GUILD_MISSION_EMPTY_POINT_FORMAT") : TextOf("DIC_GUILD_MISSION_POINT_FORMAT", point);
}

// Rebuilds the marks from the seasons on display. A season that was checked stays so, a new one
// starts unchecked, and one no longer displayed drops out: {30, 41} with seasons 4 and 6 becomes
// {41, 60}.
void GuildModel::SetRewardDetailBadgeInfoList()
{
    std::set<std::uint64_t> marks;
    for (const auto season : GuildMissionSeasonTableHelper::GetDisplayableMissions())
        marks.insert(RewardMark(season->seasonId, RewardMarks().Contains(RewardMark(season->seasonId, true))));
    // Replaced after the loop, since the loop still reads the old marks.
    RewardMarks() = std::move(marks);
}

void GuildModel::SetRewardDetailCheckFlag(std::uint32_t seasonID, bool isChecked)
{
    std::set<std::uint64_t> marks = RewardMarks();
    // Nothing to swap if the season has no mark or is already in the wanted state. This also keeps
    // a season that isn't displayed from gaining a mark.
    if (marks.erase(RewardMark(seasonID, !isChecked)) == 0) return;
    marks.insert(RewardMark(seasonID, isChecked));
    RewardMarks() = std::move(marks);
}

bool GuildModel::GetRewardDetailCheckFlag(std::uint32_t seasonID)
{
    // Looks for the unchecked mark rather than the checked one, so a season without a mark counts
    // as checked and shows nothing new.
    return !RewardMarks().Contains(RewardMark(seasonID, false));
}

} // namespace yondel
