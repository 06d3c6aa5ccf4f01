/*
 * Turns the account structures of several server messages into one FriendInfo and words the last
 * login for lists. The public constructors delegate to one private template for the fields the
 * structures share, then add what only their own message carries, such as the autopilot flag or
 * the comment of a request. LastLoginString applies the rules for a missing time before it calls
 * LastLoginText.
 */
#include "social/friends/friend_info.h"

#include "core/game_time.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "player/user_info_model.h"
#include "protocol/enums.h"
#include "protocol/structs.h"

namespace yondel {
namespace {

using FriendStatus = FriendInfo::FriendStatus;

FriendStatus FromServer(std::uint32_t status)
{
    switch (status) {
    case enum_friend_status::request:
        return FriendStatus::Requestings;
    case enum_friend_status::request_receive:
        return FriendStatus::Requesteds;
    case enum_friend_status::done:
        return FriendStatus::Friends;
    case enum_friend_status::blacklist:
        return FriendStatus::BlackList;
    // A status without a case here counts as no relation, so UpdateFriends puts such an account
    // into none of its lists.
    default:
        return FriendStatus::None;
    }
}

} // namespace

std::string LastLoginText(DateTime lastLogin, bool isLogin, bool isAutoPiloting)
{
    if (isLogin)
        return StringTableHelper::Get(
            isAutoPiloting ? "DIC_FIELD_AUTOPILOT_INDICATOR_MESSAGE" : "DIC_GUILD_MEMBER_LOGIN_NOW");
    // Whole days decide the form: 25 hours ago gives 1 and the text with days, 23 hours ago gives
    // 0 and the local time of day, even if that was yesterday by the calendar.
    const std::int64_t days = (GameTime::DateNow() - lastLogin).Days();
    return days != 0 ? TextOf("DIC_PLAYER_DETAIL_LAST_LOGIN_DAY", days)
                     : Calendar(lastLogin, Zone::Local).Text("HH:mm");
}

// T needs only the fields named here. The template can stay in this file because just the
// constructors below use it. A time of 0 means that the server sent none, which isSetLoginDate
// records.
template <class T> FriendInfo::FriendInfo(const T& info, const last_login_struct& lastLogin, FriendStatus status)
    : AccountId(info.account_id), AccountName(info.account_name), DisplayID(info.display_id), Status(status),
      LastLoginDate(UnixTime::ConvertSeconds(static_cast<std::int32_t>(lastLogin.time))),
      LeaderCharacterCode(info.leader_character.code), LeaderCharacterGender(info.leader_character.gender),
      LeaderCharacterLevel(info.leader_character.level), isLogin(lastLogin.logined), isSetLoginDate(lastLogin.time != 0)
{
}
FriendInfo::FriendInfo(const friend_player_information_struct& info)
    : FriendInfo(info, info.last_login, FromServer(info.status))
{
    IsAutoPiloting = UserInfoModel::IsAutoPiloting(info.stateflag);
}
FriendInfo::FriendInfo(const friend_request_player_information_struct& info, FriendStatus status)
    : FriendInfo(info, info.last_login, status)
{
    RequestComment = info.comment;
}
FriendInfo::FriendInfo(const search_player_struct& info)
    : FriendInfo(info, info.last_login, FromServer(info.friend_status))
{
}
FriendInfo::FriendInfo(const field_player_information_struct& info, const last_login_struct& lastLogin)
    : FriendInfo(info, lastLogin, FriendStatus::None)
{
}

Row<CharacterData> FriendInfo::LeaderCharacterData() const
{
    // Code 0 stands for no leader, so the master data isn't asked.
    return LeaderCharacterCode == 0
               ? nullptr
               : CharacterTableHelper::GetCharacterData(LeaderCharacterCode, LeaderCharacterGender);
}

/// For players who are logged in, the server sends no time.
std::string FriendInfo::LastLoginString() const
{
    // Without a time the player counts as logged in, and the autopilot text is ruled out: time 0
    // gives "now" whatever the flag says. A default FriendInfo has no time either and reads the
    // same.
    return LastLoginText(LastLoginDate, isLogin || !isSetLoginDate, IsAutoPiloting && isSetLoginDate);
}

} // namespace yondel
