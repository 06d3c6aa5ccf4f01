#pragma once
#include "core/common.h"
#include "core/records.h"
#include "masterdata/records.h"
#include "protocol/forward.h"
#include "protocol/structs.h"

#include "engine/date_time.h"
#include "engine/event.h"

#include <optional>
#include <string>

namespace engine {
class UILabel;
class UISprite;
} // namespace engine

namespace yondel {

struct GuildInfo {
    GuildInfo() = default;
    explicit GuildInfo(const guild_data_information_struct& info);
    std::uint32_t GuildId = 0; // 0: no guild
    std::string GuildName;
    std::uint32_t GuildLevel = 0;
};

struct GuildMemberInfo {
    GuildMemberInfo() = default;
    explicit GuildMemberInfo(const guild_member_information_struct& info);
    std::uint32_t AccountId = 0, AuthLevel = 0;
    std::string Name;
    std::uint64_t LeaderCharacterCode = 0;
    std::uint32_t LeaderCharacterGender = 0, Level = 0;
    DateTime LastGuildLoginDate;
    bool isLogin = false, isSetLoginDate = false, IsAutoPiloting = false;
    bool IsMaster() const;
    bool IsSubMaster() const;
    /// None for a character that the master data don't have.
    Row<CharacterData> LeaderCharacterData() const;
    std::string LastLoginString() const;
};

struct GuildRequestInfo {
    std::uint64_t AcceptDateRoot = 0; // seconds
};

/// The player's guild.
class GuildModel : public Model {
public:
    static GuildModel& Get() { return GetModel<GuildModel>("Guild"); }
    void OnSetupReceiver();
    void OnRemoveReceiver();

    std::optional<yondel::GuildInfo> GuildInfo;
    /// By account id.
    Records<std::uint32_t, GuildMemberInfo> GuildMemberInfoDict;
    bool IsBelongingGuild() const { return GuildInfo && GuildInfo->GuildId != 0; }
    Shared<GuildMemberInfo> GetGuildMember(std::uint32_t accountId) const
    {
        return GuildMemberInfoDict.Find(accountId);
    }
    /// The player as a member.
    Shared<GuildMemberInfo> SelfGuildMemberInfo() const;
    bool CheckMemberFull() const;
    /// Of its GuildSettingInfo.
    std::uint64_t FlagID() const;
    enum class NotInviteType { none, member_full, invited, joined, etc };
    /// Whether one account may invite another, whose guild is the last one.
    NotInviteType CheckInviteOk(std::uint32_t myId, std::uint32_t targetId, std::uint32_t guildId) const;
    static void SetRankIcon(std::uint32_t authLevel, const Ref<UISprite>& icon, const Ref<UILabel>& label);

    /// An invitation has gone out or come back. The friend window takes note of it.
    bool IsInviteRequestChange = false;
    /// He has asked for an item, and has to wait before he can again.
    bool IsInItemRequest = false;
    Event<> OnUpdateGuildRequestInfoDict, OnUpdateGuildInviteRequestInfoDict;
    void UpdateGuild(const field_self_playerinformation_struct& self);
    void SetItemRequestNotification();
    using RequestInfos = Records<std::uint32_t, GuildRequestInfo>;
    /// Of those who want to join; of the guilds that have invited the player.
    RequestInfos GuildRequestInfoDict, OwnedGuildInviteRequestInfoDict;
    Event<> OnUpdateLoginMemberCount;
    /// Today's stamp can still be taken.
    bool CanGuildLogin() const;
    /// No request of his for items is open.
    bool CanItemRequest() const;
};

} // namespace yondel
