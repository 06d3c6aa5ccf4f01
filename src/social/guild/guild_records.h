#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

#include "engine/date_time.h"

#include <span>
#include <string>

namespace yondel {

/// None for code 0, or if the master data lacks the character.
Row<CharacterData> LeaderDataOf(const leader_character_struct& leader);
/// The guild's times are in seconds, of which only the lower 32 bits count, unless the field's comment says otherwise.
DateTime GuildDate(std::uint64_t seconds);

struct GuildInfo {
    GuildInfo() = default;
    explicit GuildInfo(const guild_data_information_struct& info);
    std::uint32_t GuildId = 0; // 0: no guild
    std::string GuildName;
    std::uint32_t GuildLevel = 0, GuildExp = 0, MasterId = 0;
    std::string MasterName;
    std::uint32_t MemberNum = 0, MemberMax = 0;
    std::uint32_t LoginMemberCount = 0; // members who have collected today's stamp
    leader_character_struct LeaderCharacter{};
};

/// The settings that a guild's master has chosen.
struct GuildSettingInfo {
    struct Choice {
        std::uint32_t value;
        std::string_view key;
    };
    /// In the order in which the values are offered.
    using Choices = std::span<const Choice>;
    static const Choices PermitValue, StyleValue, InfoLevelValue, NeedLevelValue;
    /// Empty if `value` isn't among the choices.
    static std::string TextOfChoice(Choices choices, std::uint32_t value);

    GuildSettingInfo() = default;
    explicit GuildSettingInfo(const guild_setting_information_struct& info);
    std::uint32_t Permit = 0, Style = 0, InfoLevel = 0, NeedLevel = 0;
    std::string Comment;
    std::uint64_t FlagID = 0;
    bool operator==(const GuildSettingInfo&) const = default;
    /// Whether players join without an approval, which is what the servers' value "disable" means.
    bool NeedsNoApproval() const;
};

struct GuildMemberInfo {
    GuildMemberInfo() = default;
    explicit GuildMemberInfo(const guild_member_information_struct& info);
    std::uint32_t AccountId = 0, GuildId = 0, AuthLevel = 0;
    std::string Name, MemberComment;
    std::uint64_t LeaderCharacterCode = 0;
    std::uint32_t LeaderCharacterGender = 0, Level = 0;
    std::uint32_t TotalHelpLabel = 0, TotalGuildDuel = 0, TotalPresent = 0, TotalContribute = 0;
    DateTime DailyTimestamp;         // the time of the member's last stamp
    std::uint32_t DailyContinue = 0; // days in a row with a stamp
    DateTime LastGuildLoginDate, EstablishDate;
    std::uint64_t RequestDateRoot = 0; // when the member last asked for an item, in milliseconds
    DateTime RequestDate;
    bool isLogin = false, isSetLoginDate = false, IsAutoPiloting = false;

    bool IsMaster() const;
    bool IsSubMaster() const;
    bool IsAce() const;
    bool IsMaintainer() const { return IsMaster() || IsSubMaster(); }
    /// Whether the member may invite others.
    bool IsAceHigher() const { return IsAce() || IsMaintainer(); }
    Row<CharacterData> LeaderCharacterData() const;
    std::string LastLoginString() const;
};

/// An application or an invitation; or the guild or player who could get one.
struct GuildRequestInfo {
    GuildRequestInfo() = default;
    explicit GuildRequestInfo(const guild_request_information_struct& info);
    explicit GuildRequestInfo(const guild_search_data_struct& found);
    explicit GuildRequestInfo(const search_player_struct& player);
    explicit GuildRequestInfo(const target_field_player_information_struct& player);

    std::uint32_t AccountId = 0, GuildId = 0;
    std::string AccountName, GuildName, Comment;
    std::uint64_t AcceptDateRoot = 0; // seconds
    DateTime AcceptDate;              // for a player found by a search: the last login
    bool isLogin = false;
    std::uint32_t Type = 0; // enum_guild_accept_type
    leader_character_struct LeaderCharacter{};
    GuildInfo GuildInfoData;
    GuildSettingInfo GuildSettingInfoData;
};

/// What a member has given for a request of the player.
struct GuildItemRequestHistoryInfo {
    explicit GuildItemRequestHistoryInfo(const guild_item_request_history_struct& info);
    std::uint32_t FromAccountId;
    std::string Name;
    std::uint64_t ItemCode;
    std::uint32_t Count;
    std::uint64_t RequestDateRoot; // seconds
    leader_character_struct LeaderCharacter;
};

} // namespace yondel
