#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

#include "engine/date_time.h"

#include <optional>
#include <string>
#include <vector>

namespace yondel {

class FieldObjectData;
struct FriendInfo;
struct GuildMemberInfo;

/// The purposes of a field party, one bit each.
enum class FieldPartyPurposeType : std::int32_t {
    TYPE_1 = 1,
    TYPE_2 = 2,
    TYPE_3 = 4,
    TYPE_4 = 8,
    TYPE_5 = 16,
    TYPE_6 = 32,
    ALL = 63,
};

/// A place in a party, or a player who could be invited. Only for members is the location known.
struct FieldPartyMemberInfo {
    using GuildDisplayInfo = guild_display_information_struct;

    FieldPartyMemberInfo() = default;
    explicit FieldPartyMemberInfo(const field_party_member_struct& member);
    explicit FieldPartyMemberInfo(const FieldObjectData& player);
    FieldPartyMemberInfo(const GuildMemberInfo& member, const GuildDisplayInfo& guild);
    explicit FieldPartyMemberInfo(const FriendInfo& info);

    std::uint32_t AccountId = 0; // 0: an empty place
    std::string Name;
    std::uint32_t Level = 0;
    std::uint64_t CharacterCode = 0;
    std::uint32_t GenderCode = 0;
    std::uint32_t JoinAreaCode = 0, JoinBlockId = 0, NearestWarpPointCode = 0, JoinedServerInstanceId = 0;
    std::optional<GuildDisplayInfo> guildInfo;
    std::vector<field_party_character_struct> PartyCharacters;
    std::uint64_t FormationCode = 0;

    Row<CharacterData> GetMemberAsCharacter() const;
    std::string GetAreaName() const;
    std::string GetBlockName() const;
    /// The guild's name, or a text that says that the player has none.
    std::string GuildName() const;
    /// A guild without an id counts as none.
    void SetGuild(const GuildDisplayInfo& guild);
};

struct FieldPartyInfo {
    /// The bits of OptionFlag. Bits that the player can't choose are kept as the server sends them.
    enum OptionSettings : std::uint32_t {
        NOTH = 1,
        PUBLICPARTY = 2,
        QUICKPARTY = 4,
        PENETRABLEPARTY = 8,
        SHOWINCHAT = 16,
        INVIETONLY = 32,
        ALL = 63,
    };

    FieldPartyInfo() = default;
    explicit FieldPartyInfo(const field_party_struct& party);
    /// The size of a party in the current kind of area.
    static std::uint32_t Places();

    std::uint32_t PartyId = 0, LeaderId = 0;
    std::string PartyName;
    std::uint32_t OptionFlag = 0;
    bool IsEnigmaAreaParty = false;
    std::uint32_t MaxMemberCount = 0;
    FieldPartyPurposeType PartyPurposeType = FieldPartyPurposeType::ALL;
    DateTime CreatedTime;
    std::string CreatedTimeStr;
    std::vector<FieldPartyMemberInfo> PartyMemberList; // includes the empty places

    const FieldPartyMemberInfo* FindMember(std::uint32_t accountId) const;
    const FieldPartyMemberInfo* GetLeaderInfo() const { return FindMember(LeaderId); }
    /// The leader first, empty places last.
    std::vector<FieldPartyMemberInfo> MembersInOrder() const;
    std::uint32_t GetPartyMemberCount() const;
    bool IsPartyFull() const { return GetPartyMemberCount() >= MaxMemberCount; }
    bool IsPublicParty() const { return (OptionFlag & PUBLICPARTY) != 0; }
    bool IsPenetrableParty() const { return (OptionFlag & PENETRABLEPARTY) != 0; }
    bool isInviteOnlyParty() const { return (OptionFlag & INVIETONLY) != 0; }
};

} // namespace yondel
