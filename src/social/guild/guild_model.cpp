#include "social/guild/guild_model.h"

#include "core/game_time.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "player/user_info_model.h"
#include "protocol/enums.h"
#include "protocol/structs.h"
#include "social/friends/friend_info.h"

#include "engine/log.h"

namespace yondel {

void GuildModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void GuildModel::OnRemoveReceiver() { NOT_BUILT_YET(); }

GuildInfo::GuildInfo(const guild_data_information_struct& info)
    : GuildId(info.guild_id), GuildName(info.guild_name), GuildLevel(info.guild_level)
{
}

GuildMemberInfo::GuildMemberInfo(const guild_member_information_struct& info)
    : AccountId(info.account_id), AuthLevel(info.authlevel), Name(info.name),
      LeaderCharacterCode(info.leader_character.code), LeaderCharacterGender(info.leader_character.gender),
      Level(info.leader_character.level),
      LastGuildLoginDate(UnixTime::ConvertSeconds(static_cast<std::int32_t>(info.last_login.time))),
      isLogin(info.last_login.logined), isSetLoginDate(info.last_login.time != 0),
      IsAutoPiloting(UserInfoModel::IsAutoPiloting(info.stateflag))
{
}
bool GuildMemberInfo::IsMaster() const { return AuthLevel == enum_guild_auth_level::master; }
bool GuildMemberInfo::IsSubMaster() const { return AuthLevel == enum_guild_auth_level::sub_master; }
Row<CharacterData> GuildMemberInfo::LeaderCharacterData() const
{
    return CharacterTableHelper::GetCharacterData(LeaderCharacterCode, LeaderCharacterGender);
}
std::string GuildMemberInfo::LastLoginString() const
{
    return isSetLoginDate ? LastLoginText(LastGuildLoginDate, isLogin, IsAutoPiloting) : "-";
}

Shared<GuildMemberInfo> GuildModel::SelfGuildMemberInfo() const
{
    return IsBelongingGuild() ? GetGuildMember(UserInfoModel::Get().AccountId) : Shared<GuildMemberInfo>();
}
bool GuildModel::CheckMemberFull() const { NOT_BUILT_YET(false); }
GuildModel::NotInviteType GuildModel::CheckInviteOk(std::uint32_t, std::uint32_t, std::uint32_t) const
{
    NOT_BUILT_YET(NotInviteType::etc);
}
void GuildModel::SetRankIcon(std::uint32_t, const Ref<UISprite>&, const Ref<UILabel>&) { NOT_BUILT_YET(); }
void GuildModel::UpdateGuild(const field_self_playerinformation_struct&) { NOT_BUILT_YET(); }
void GuildModel::SetItemRequestNotification() { NOT_BUILT_YET(); }
bool GuildModel::CanGuildLogin() const { NOT_BUILT_YET(false); }
bool GuildModel::CanItemRequest() const { NOT_BUILT_YET(true); }
std::uint64_t GuildModel::FlagID() const { NOT_BUILT_YET(0); }

} // namespace yondel
