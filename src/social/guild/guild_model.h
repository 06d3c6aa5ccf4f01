#pragma once
#include "core/common.h"
#include "core/records.h"
#include "net/hearing.h"
#include "protocol/dungeons_forward.h"
#include "protocol/field_forward.h"
#include "protocol/social_forward.h"
#include "protocol/structs_forward.h"
#include "social/guild/guild_records.h"
#include "ui/forward.h"

#include "engine/event.h"

#include <optional>

namespace yondel {

struct GuildHistoryInfo;

/// The player's guild, and the applications and invitations between the player and other guilds. The windows send most
/// requests; the model stores the replies.
class GuildModel : public ListeningModel {
public:
    static GuildModel& Get() { return GetModel<GuildModel>("Guild"); }

    // All records are in the order of the server.
    /// None until the server has sent the guild, and after Clear.
    std::optional<yondel::GuildInfo> GuildInfo;
    std::optional<yondel::GuildSettingInfo> GuildSettingInfo;
    using Members = Records<std::uint32_t, GuildMemberInfo>;
    /// By account id. OtherGuildMemberInfoDict has the members of the guild that the player last looked at.
    Members GuildMemberInfoDict, OtherGuildMemberInfoDict;
    std::vector<GuildItemRequestHistoryInfo> GuildItemRequestHistoryInfoList;
    using RequestInfos = Records<std::uint32_t, GuildRequestInfo>;
    /// Applications to the player's guild, and the guild's invitations, by account id.
    RequestInfos GuildRequestInfoDict, GuildInviteRequestInfoDict;
    /// The player's own applications, and invitations to the player, by guild id.
    RequestInfos OwnedGuildRequestInfoDict, OwnedGuildInviteRequestInfoDict;
    using Histories = std::vector<Shared<GuildHistoryInfo>>;
    /// The whole log, only its comments, only its other entries, and the enigma's board. Oldest first.
    Histories GuildHistoryDict, GuildCommentHistoryDict, GuildNotifyHistoryDict, EnigmaCommentHistoryDict;

    /// When the server sends the whole guild at once, this is raised before members, requests and settings have
    /// changed.
    Event<> OnUpdateGuildInfoDict;
    /// In this order: all members were replaced; one member has changed or left; there is a new master.
    Event<> OnUpdateGuildMemberData, OnUpdateGuildMemberInfoDict, OnUpdateGuildMemberTransferDict;
    Event<> OnUpdateGuildRequestInfoDict, OnUpdateGuildInviteRequestInfoDict;
    Event<> OnUpdateOwnedGuildRequestInfoDict, OnUpdateOwnedGuildInviteRequestInfoDict;
    Event<> OnUpdateOtherGuildMemberInfoDict, OnUpdateGuildItemRequestHistoryInfoList, OnUpdateGuildHistoryDict;
    /// Raised when the player has collected today's stamp.
    Event<> OnUpdateLoginMemberCount;

    /// Drops the records without raising an event. Flags and the windows' choices stay.
    void Clear();
    void UpdateGuild(const field_self_playerinformation_struct& self);
    /// Replaces all records by those that the server sends with the player's data.
    void TakeOwnPlayer(const field_self_playerinformation_struct& self);
    /// The reply raises OnUpdateGuildRequestInfoDict.
    static void RequestGuildRequests();

    // The guild's members and their ranks.
    bool IsBelongingGuild() const { return GuildInfo && GuildInfo->GuildId != 0; }
    std::uint64_t FlagID() const { return GuildSettingInfo ? GuildSettingInfo->FlagID : 0; }
    Shared<GuildMemberInfo> GetGuildMember(std::uint32_t accountId) const
    {
        return GuildMemberInfoDict.Find(accountId);
    }
    /// The player's own record as a member.
    Shared<GuildMemberInfo> SelfGuildMemberInfo() const;
    Shared<GuildMemberInfo> GetGuildMaster() const;
    std::uint32_t GetGuildMemberNum() const { return static_cast<std::uint32_t>(GuildMemberInfoDict.size()); }
    std::vector<std::uint32_t> GetGuildMemberIds() const;
    std::uint32_t GetOnlineGuildMemberNum() const;
    /// Counts the sub-masters other than this account.
    std::uint32_t GetSubMasterNum(std::uint32_t exceptAccountId) const;
    bool CheckMemberFull() const { return GuildInfo && GetGuildMemberNum() >= GuildInfo->MemberMax; }

    enum class MemberSortKey { None, Default, LastLogin, TotalHelp, TotalGuildDuel, TotalPresent, TotalContribute };
    MemberSortKey MyMemberSort = MemberSortKey::None, OtherMemberSort = MemberSortKey::None;
    static std::vector<std::string> GetSortPopupListLabels();
    /// `sortName` is one of GetSortPopupListLabels.
    void SortChange(std::string_view sortName, bool myGuild);
    Members::List GuildMemberSortList(bool myGuild) const;

    /// Empty if no rank has this level.
    static std::string GetRankName(std::uint32_t authLevel);
    static void SetRankIcon(std::uint32_t authLevel, const Ref<UISprite>& icon, const Ref<UILabel>& label);

    // Applications to guilds and invitations by guilds.
    bool CheckInviteRequestMember(std::uint32_t targetId) const
    {
        return GuildInviteRequestInfoDict.Contains(targetId);
    }
    enum class NotInviteType { none, member_full, invited, joined, etc };
    /// Whether `myId` may invite `targetId`, who is in the guild `guildId`.
    NotInviteType CheckInviteOk(std::uint32_t myId, std::uint32_t targetId, std::uint32_t guildId) const;
    static int GetNewGuildRequestNum();
    static int GetNewGuildInviteRequestNum();
    /// Call these when the player has seen the applications to their guild, or the invitations that they have received:
    /// those no longer count as new.
    void CheckGuildRequests() const;
    void CheckGuildInviteRequests() const;
    /// Set when an invitation was sent or withdrawn. The friend window resets this.
    bool IsInviteRequestChange = false;
    /// Whether the guild of the player's last application accepts everybody.
    bool IsFreeApplication = false;
    /// Whether the client has declined an invitation to a full guild by itself, so that no dialog shows that reply.
    bool DenyInviteDialogSkip = false;

    /// Whether the player can still collect today's stamp.
    bool CanGuildLogin() const;
    static std::uint32_t GetGuildPointNum();

    // The members' requests for items.
    /// Whether the player has requested an item, and must wait before the next request.
    bool IsInItemRequest = false;
    bool CanItemRequest() const { return IsBelongingGuild() && !IsInItemRequest; }
    /// The end of a request made at this time. Until then, members can give the item, and the member who asked can't
    /// ask again.
    static DateTime ItemRequestEnd(DateTime askedAt);
    /// Whether at least one whole second is left until `end`.
    static bool IsAhead(DateTime end);
    /// Extends the player's wait to the end of the latest request in their record or in the log.
    void SetItemRequestTime();
    DateTime ItemRequestDate() const { return itemRequestDate; }
    /// Shows notices in the field menu: who has asked or given since the last time, and that the player may ask again.
    void SetItemRequestNotification();

    // Texts and "new" marks for the seasons of guild missions.
    static std::string GetRankingText(bool empty, std::uint32_t rankingNum);
    static std::string GetPointText(bool empty, std::uint32_t point);
    /// Keeps a "new" mark for each season that is shown now, and drops the others.
    static void SetRewardDetailBadgeInfoList();
    static void SetRewardDetailCheckFlag(std::uint32_t seasonID, bool isChecked);
    /// Whether the player has looked at the season's rewards. True for a season without a mark.
    static bool GetRewardDetailCheckFlag(std::uint32_t seasonID);

    // Values that the windows keep until the player returns to the title.
    std::uint64_t CheckedGuildCommentLogDate = 0, CheckedGuildNotifyLogDate = 0; // milliseconds
    std::uint32_t HistoryTypeFilter = 0, ItemSupportRareFilter = 0, ItemSupportBeastFilter = 0;
    std::uint32_t ItemSupportFilterWindowType = 0, ItemSupportFilterWindowHero = 0,
                  ItemSupportFilterWindowBeastSpecies = 0;

private:
    void Listen() override;
    void ListenToGuild();
    void SetAll(const guild_information_struct& all);
    void SetGuild(const guild_data_information_struct& guild);
    void SetMembers(const std::vector<guild_member_information_struct>& members);
    void SetOwnedRequests(const std::vector<guild_request_information_struct>& requests);
    void OnRequestAllData(const A2C_get_guild_request_all_data& reply);
    void OnInviteResult(const A2C_guild_invite_result& reply);
    void OnApprovalResult(const A2C_guild_approval_result& reply);
    void OnAgreeResult(const A2C_guild_agree_result& reply);
    void OnLeaveResult(const A2C_guild_member_leave_result& reply);
    void OnAuthUpdate(const A2C_guild_member_auth_update& update);
    void OnMasterTransfer(const A2C_guild_response_master_transfer& reply);
    void OnDailyStamp(const A2C_guild_response_daily_stamp& reply);
    void OnPlayerInformation(const A2C_response_field_player_information& reply);
    void OnHistory(const A2C_request_get_guild_history& reply);
    void OnEnigmaBoard(const A2C_response_enigma_board& reply);
    void NotePresents(std::vector<std::string>& notices) const;
    void NoteMembersRequests(std::vector<std::string>& notices) const;
    void NoteOwnWait(std::vector<std::string>& notices);

    DateTime itemRequestDate;
    bool isCanItemRequestNotification = false; // the player has been told that they can request an item again
};

} // namespace yondel
