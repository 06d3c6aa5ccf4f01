/*
 * Turns the structs of the protocol into the records that the guild's model and windows use, and
 * the values of guild settings into texts. The constructors do the conversion once, so later code
 * needn't know which server field is in seconds and which in milliseconds. Dates go through
 * GuildDate, and some records keep the raw number beside the date for exact comparison. The tables
 * of choices hold text keys, which are translated when a text is asked for.
 */
#include "social/guild/guild_records.h"

#include "core/game_time.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/guild_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "player/user_info_model.h"
#include "protocol/enums.h"
#include "social/friends/friend_info.h"

#include <algorithm>

namespace yondel {
namespace {

using Choice = GuildSettingInfo::Choice;

constexpr Choice permits[] = {{enum_guild_permit::disable, "DIC_GUILD_SETTING_PERMIT_BLANK"},
    {enum_guild_permit::able, "DIC_GUILD_SETTING_PERMIT_APPLY"},
    {enum_guild_permit::invite, "DIC_GUILD_SETTING_PERMIT_INVITE"}};
constexpr Choice styles[] = {{0, "DIC_GUILD_SETTING_STYLE_1"}, {1, "DIC_GUILD_SETTING_STYLE_2"},
    {2, "DIC_GUILD_SETTING_STYLE_3"}, {3, "DIC_GUILD_SETTING_STYLE_4"}};
// Value 0 goes with key 2 here, while in the tables for styles and needed levels it goes with key
// 1, so a key can't be derived from its value by one common rule.
constexpr Choice infoLevels[] = {{0, "DIC_GUILD_SETTING_INFOLEVEL_2"}, {1, "DIC_GUILD_SETTING_INFOLEVEL_3"},
    {2, "DIC_GUILD_SETTING_INFOLEVEL_4"}, {3, "DIC_GUILD_SETTING_INFOLEVEL_5"}};
constexpr Choice needLevels[] = {{0, "DIC_GUILD_SETTING_NEEDLEVEL_1"}, {1, "DIC_GUILD_SETTING_NEEDLEVEL_2"},
    {2, "DIC_GUILD_SETTING_NEEDLEVEL_3"}, {3, "DIC_GUILD_SETTING_NEEDLEVEL_4"}};

} // namespace

Row<CharacterData> LeaderDataOf(const leader_character_struct& leader)
{
    return leader.code == 0 ? nullptr : CharacterTableHelper::GetCharacterData(leader.code, leader.gender);
}

// The cast keeps the lower 32 bits, so 4'294'967'297 becomes 1. Times in milliseconds must be
// divided by 1000 before they come here.
DateTime GuildDate(std::uint64_t seconds) { return UnixTime::ConvertSeconds(static_cast<std::int32_t>(seconds)); }

// Two sources have unlike names: GuildExp is the guild's contribution, and LoginMemberCount is the
// server's daily count.
GuildInfo::GuildInfo(const guild_data_information_struct& info)
    : GuildId(info.guild_id), GuildName(info.guild_name), GuildLevel(info.guild_level), GuildExp(info.guild_contribute),
      MasterId(info.master_id), MasterName(info.master_name), MemberNum(info.member_num), MemberMax(info.member_max),
      LoginMemberCount(info.member_daily_count), LeaderCharacter(info.leader_character)
{
}

// The spans don't own their entries. They stay valid because the arrays above exist for the whole
// run of the program.
const GuildSettingInfo::Choices GuildSettingInfo::PermitValue = permits, GuildSettingInfo::StyleValue = styles,
                                GuildSettingInfo::InfoLevelValue = infoLevels,
                                GuildSettingInfo::NeedLevelValue = needLevels;

std::string GuildSettingInfo::TextOfChoice(Choices choices, std::uint32_t value)
{
    // The first entry with the value wins, so values should be unique within a table. GetRankName
    // uses this search with its own table.
    const auto found = std::ranges::find(choices, value, &Choice::value);
    return found == choices.end() ? "" : TextOf(found->key);
}

// Flag 0 means that none was chosen and is replaced by the code of the first row in the flag
// table. Comparisons see the replaced value, so a guild without a flag equals one that chose the
// first, if all else is the same. A default-constructed record keeps 0.
GuildSettingInfo::GuildSettingInfo(const guild_setting_information_struct& info)
    : Permit(info.permit), Style(info.style), InfoLevel(info.info_level), NeedLevel(info.need_level),
      Comment(info.comment),
      FlagID(info.flag_id != 0 ? info.flag_id : OrEmpty(First(GuildFlagTableHelper::GuildFlagTable())).code)
{
}

bool GuildSettingInfo::NeedsNoApproval() const { return Permit == enum_guild_permit::disable; }

// The units differ by field: `daily_timestamp` and `request_at` are in milliseconds and get
// divided, while the last login and `establish_at` are in seconds. RequestDate thus loses the
// fraction of a second that RequestDateRoot keeps. isSetLoginDate remembers whether a login was
// sent at all, since the converted date alone would show time 0 as a real date.
GuildMemberInfo::GuildMemberInfo(const guild_member_information_struct& info)
    : AccountId(info.account_id), GuildId(info.guild_id), AuthLevel(info.authlevel), Name(info.name),
      MemberComment(info.member_comment), LeaderCharacterCode(info.leader_character.code),
      LeaderCharacterGender(info.leader_character.gender), Level(info.leader_character.level),
      TotalHelpLabel(info.help_count), TotalGuildDuel(info.duel_count), TotalPresent(info.request_contribute),
      TotalContribute(info.contribute), DailyTimestamp(GuildDate(info.daily_timestamp / 1000)),
      DailyContinue(info.daily_continue), LastGuildLoginDate(GuildDate(info.last_login.time)),
      EstablishDate(GuildDate(info.establish_at)), RequestDateRoot(info.request_at),
      RequestDate(GuildDate(info.request_at / 1000)), isLogin(info.last_login.logined),
      isSetLoginDate(info.last_login.time != 0), IsAutoPiloting(UserInfoModel::IsAutoPiloting(info.stateflag))
{
}

// These three test for exactly one level, so a master is no ace here; IsAceHigher combines them.
bool GuildMemberInfo::IsMaster() const { return AuthLevel == enum_guild_auth_level::master; }
bool GuildMemberInfo::IsSubMaster() const { return AuthLevel == enum_guild_auth_level::sub_master; }
bool GuildMemberInfo::IsAce() const { return AuthLevel == enum_guild_auth_level::ace; }

Row<CharacterData> GuildMemberInfo::LeaderCharacterData() const
{
    // The values are matched by position, so they must follow the order of the struct's fields:
    // code, gender, level.
    return LeaderDataOf({LeaderCharacterCode, LeaderCharacterGender, Level});
}

std::string GuildMemberInfo::LastLoginString() const
{
    // Without this test, a member who has no login on record would be shown with a date from the
    // start of Unix time.
    return isSetLoginDate ? LastLoginText(LastGuildLoginDate, isLogin, IsAutoPiloting) : "-";
}

// `accept_date` is already in seconds, so it isn't divided. NoteLatest compares the raw number
// when it looks for the newest request.
GuildRequestInfo::GuildRequestInfo(const guild_request_information_struct& info)
    : AccountId(info.accept_account_id), GuildId(info.guild_id), AccountName(info.account_name),
      GuildName(info.guild_name), Comment(info.comment), AcceptDateRoot(info.accept_date),
      AcceptDate(GuildDate(info.accept_date)), Type(info.accept_type), LeaderCharacter(info.leader_character),
      GuildInfoData(info.guild_data.guild), GuildSettingInfoData(info.guild_data.setting)
{
}

// Describes a guild, not a person: the account stays 0, and the guild's name is found in
// GuildInfoData, not in GuildName.
GuildRequestInfo::GuildRequestInfo(const guild_search_data_struct& found)
    : GuildId(found.guild.guild_id), GuildInfoData(found.guild), GuildSettingInfoData(found.setting)
{
}

// AcceptDate holds the last login here, but AcceptDateRoot stays 0, so a search result can't pass
// for a recent request. The guild's data and settings keep their defaults.
GuildRequestInfo::GuildRequestInfo(const search_player_struct& player)
    : AccountId(player.account_id), GuildId(player.guild_id), AccountName(player.account_name),
      GuildName(player.guild_name), AcceptDate(GuildDate(player.last_login.time)), isLogin(player.last_login.logined),
      LeaderCharacter(player.leader_character)
{
}

// Gives the same record as a search for a player, from a message that nests the player's and the
// guild's data.
GuildRequestInfo::GuildRequestInfo(const target_field_player_information_struct& player)
    : AccountId(player.player_info.account_id), GuildId(player.guild_info.guild_id),
      AccountName(player.player_info.account_name), GuildName(player.guild_info.guild_name),
      AcceptDate(GuildDate(player.last_login.time)), isLogin(player.last_login.logined),
      LeaderCharacter(player.player_info.leader_character)
{
}

// The date stays a raw number of seconds, which NotePresents compares with the stored one.
GuildItemRequestHistoryInfo::GuildItemRequestHistoryInfo(const guild_item_request_history_struct& info)
    : FromAccountId(info.from_account_id), Name(info.name), ItemCode(info.item_code), Count(info.count),
      RequestDateRoot(info.request_date), LeaderCharacter(info.leader_character)
{
}

} // namespace yondel
