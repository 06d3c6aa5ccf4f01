#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

#include "engine/date_time.h"

#include <span>
#include <string>

namespace yondel {

/// None for the code 0, and for a character that the master data don't have.
Row<CharacterData> LeaderDataOf(const leader_character_struct& leader);
/// The guild's times are seconds of which 32 bits count, unless their field says otherwise.
DateTime GuildDate(std::uint64_t seconds);

struct GuildInfo {
    GuildInfo() = default;
    explicit GuildInfo(const guild_data_information_struct& info);
    std::uint32_t GuildId = 0; // 0: no guild
    std::string GuildName;
    std::uint32_t GuildLevel = 0, GuildExp = 0, MasterId = 0;
    std::string MasterName;
    std::uint32_t MemberNum = 0, MemberMax = 0;
    std::uint32_t LoginMemberCount = 0; // who have taken today's stamp
    leader_character_struct LeaderCharacter{};
};

/// What the master of a guild has chosen.
struct GuildSettingInfo {
    struct Choice {
        std::uint32_t value;
        std::string_view key;
    };
    /// In the order in which they are offered.
    using Choices = std::span<const Choice>;
    static const Choices PermitValue, StyleValue, InfoLevelValue, NeedLevelValue;
    /// Empty for a value that is not among them.
    static std::string TextOfChoice(Choices choices, std::uint32_t value);

    GuildSettingInfo() = default;
    explicit GuildSettingInfo(const guild_setting_information_struct& info);
    std::uint32_t Permit = 0, Style = 0, InfoLevel = 0, NeedLevel = 0;
    std::string Comment;
    std::uint64_t FlagID = 0;
    bool operator==(const GuildSettingInfo&) const = default;
    /// What the servers call "disable" is the approval, not the joining.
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
    DateTime DailyTimestamp;         // of his last stamp
    std::uint32_t DailyContinue = 0; // days in a row
    DateTime LastGuildLoginDate, EstablishDate;
    std::uint64_t RequestDateRoot = 0; // milliseconds; when he last asked for an item
    DateTime RequestDate;
    bool isLogin = false, isSetLoginDate = false, IsAutoPiloting = false;

    bool IsMaster() const;
    bool IsSubMaster() const;
    bool IsAce() const;
    bool IsMaintainer() const { return IsMaster() || IsSubMaster(); }
    /// He may invite.
    bool IsAceHigher() const { return IsAce() || IsMaintainer(); }
    Row<CharacterData> LeaderCharacterData() const;
    std::string LastLoginString() const;
};

/// An application or an invitation; or the guild or the player to whom one might go.
struct GuildRequestInfo {
    GuildRequestInfo() = default;
    explicit GuildRequestInfo(const guild_request_information_struct& info);
    explicit GuildRequestInfo(const guild_search_data_struct& found);
    explicit GuildRequestInfo(const search_player_struct& player);
    explicit GuildRequestInfo(const target_field_player_information_struct& player);

    std::uint32_t AccountId = 0, GuildId = 0;
    std::string AccountName, GuildName, Comment;
    std::uint64_t AcceptDateRoot = 0; // seconds
    DateTime AcceptDate;              // of a player who was searched for: his last login
    bool isLogin = false;
    std::uint32_t Type = 0; // enum_guild_accept_type
    leader_character_struct LeaderCharacter{};
    GuildInfo GuildInfoData;
    GuildSettingInfo GuildSettingInfoData;
};

/// What a member has given for a request of the player's.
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
