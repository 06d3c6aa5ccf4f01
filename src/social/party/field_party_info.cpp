/*
 * Turns the party data of the server, and players from the field, a guild or the friend list, into
 * one common form. A party is a list of places: `FieldPartyInfo` converts the members it receives
 * and fills the rest with empty places, which are recognised by the account id 0. Searching,
 * counting and sorting all rely on that id. Names of areas, blocks and guilds aren't stored as
 * text for display but looked up when asked for.
 */
#include "social/party/field_party_info.h"

#include "core/game_time.h"
#include "core/settings/game_settings_helper.h"
#include "field/objects/field_object_data.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/helpers/world_table_helper.h"
#include "modes/enigma_model.h"
#include "social/friends/friend_info.h"
#include "social/guild/guild_model.h"

#include <algorithm>

namespace yondel {

FieldPartyMemberInfo::FieldPartyMemberInfo(const field_party_member_struct& member)
{
    // The server marks an unused place with id 0. All other fields keep their defaults then,
    // whatever the message holds.
    if (member.accountid == 0) return;
    AccountId = member.accountid;
    Name = member.name;
    Level = member.level;
    CharacterCode = member.icon.charactercode;
    GenderCode = member.icon.gender;
    JoinAreaCode = member.joinareacode;
    JoinBlockId = member.join_blockid;
    NearestWarpPointCode = member.warp_code;
    JoinedServerInstanceId = member.joininstance;
    PartyCharacters = member.formation.characters;
    FormationCode = member.formation.formation_code;
    SetGuild(member.guild);
}

// A player seen in the field: area, block, warp point and formation stay at their defaults, as
// they do for guild members and friends.
FieldPartyMemberInfo::FieldPartyMemberInfo(const FieldObjectData& player)
    : AccountId(player.AccountID()), Name(player.BaseInfo().name), Level(player.BaseInfo().level),
      CharacterCode(OrEmpty(player.charaData).code),
      GenderCode(static_cast<std::uint32_t>(OrEmpty(player.charaData).gender))
{
    const guild_information_struct info = player.GuildInfo();
    // Picks the three values for display, id, name and flag, out of the larger guild record.
    SetGuild({info.guild.guild_id, info.guild.guild_name, info.setting.flag_id});
}

FieldPartyMemberInfo::FieldPartyMemberInfo(const GuildMemberInfo& member, const GuildDisplayInfo& guild)
    : AccountId(member.AccountId), Name(member.Name), Level(member.Level), CharacterCode(member.LeaderCharacterCode),
      GenderCode(member.LeaderCharacterGender)
{
    SetGuild(guild);
}

// Leaves `guildInfo` empty, so `GuildName` returns the text for players without a guild.
FieldPartyMemberInfo::FieldPartyMemberInfo(const FriendInfo& info)
    : AccountId(info.AccountId), Name(info.AccountName), Level(info.LeaderCharacterLevel),
      CharacterCode(info.LeaderCharacterCode), GenderCode(info.LeaderCharacterGender)
{
}

void FieldPartyMemberInfo::SetGuild(const GuildDisplayInfo& guild)
{
    // Maps the id 0 to nullopt, so that later code has to test only the optional.
    guildInfo = guild.guild_id != 0 ? std::optional(guild) : std::nullopt;
}

Row<CharacterData> FieldPartyMemberInfo::GetMemberAsCharacter() const
{
    return CharacterTableHelper::GetCharacterData(CharacterCode, GenderCode);
}

// An unknown area code gives an empty name instead of an error.
std::string FieldPartyMemberInfo::GetAreaName() const
{
    return std::string(OrEmpty(WorldAreaTableHelper::Get(JoinAreaCode)).name);
}

std::string FieldPartyMemberInfo::GetBlockName() const
{
    // Block ids are looked up together with the area code, so both must come from the same member.
    return std::string(
        OrEmpty(BlockDataTableHelper::GetBlockDataByAreaCodeAndBlockId(JoinAreaCode, JoinBlockId)).blockName);
}

std::string FieldPartyMemberInfo::GuildName() const
{
    return guildInfo ? guildInfo->guild_name : TextOf("DIC_GUILD_DIALOG_SELF_NO_JOINING_GUILD");
}

// The kind of the party is told by the number of members in the message, while `MaxMemberCount`
// follows the mode that the player is in now.
FieldPartyInfo::FieldPartyInfo(const field_party_struct& party)
    : PartyId(party.id), LeaderId(party.leaderid), PartyName(party.name), OptionFlag(party.optionflag),
      IsEnigmaAreaParty(party.members.size() == GameSettingsHelper::FieldPartyMaxMembersInEnigma),
      MaxMemberCount(Places()), PartyPurposeType(static_cast<FieldPartyPurposeType>(party.filter)),
      CreatedTime(GameTime(party.createtime).Date())
{
    // The clock time is shown in the player's own time zone.
    const Calendar created(CreatedTime, Zone::Local);
    CreatedTimeStr = TextOf("DIC_CMN_TIME_FORMAT2", created.hour, created.minute);
    for (const auto& member : party.members) PartyMemberList.emplace_back(member);
    // Pads the list with empty places: 3 members in a party for 5 give 2 entries with id 0 at the
    // end.
    PartyMemberList.resize(MaxMemberCount);
}

std::uint32_t FieldPartyInfo::Places()
{
    return EnigmaModel::Get().IsNowEnigmaMode() ? GameSettingsHelper::FieldPartyMaxMembersInEnigma
                                                : GameSettingsHelper::FieldPartyMaxMembers.Value();
}

// The result points into `PartyMemberList`, so it is valid only as long as this object and its
// list are unchanged.
const FieldPartyMemberInfo* FieldPartyInfo::FindMember(std::uint32_t accountId) const
{
    const auto found = std::ranges::find(PartyMemberList, accountId, &FieldPartyMemberInfo::AccountId);
    // Empty places have the id 0 as well, so a search for 0 would find one of them without this
    // test.
    return accountId == 0 || found == PartyMemberList.end() ? nullptr : &*found;
}

std::vector<FieldPartyMemberInfo> FieldPartyInfo::MembersInOrder() const
{
    std::vector<FieldPartyMemberInfo> members = PartyMemberList;
    // Sorts by (is empty, is not the leader), where false comes first. With leader 7 the places 3,
    // 0, 7 get the keys (0,1), (1,1), (0,0) and end up as 7, 3, 0. The stable sort keeps the other
    // members in their order.
    std::ranges::stable_sort(members, {}, [this](const FieldPartyMemberInfo& member) {
        return std::pair(member.AccountId == 0, member.AccountId != LeaderId);
    });
    return members;
}

std::uint32_t FieldPartyInfo::GetPartyMemberCount() const
{
    // The size of the list can't be used, because it includes the empty places.
    return static_cast<std::uint32_t>(
        std::ranges::count_if(PartyMemberList, [](const auto& member) { return member.AccountId != 0; }));
}

} // namespace yondel
