#pragma once
#include "core/common.h"
#include "core/records.h"
#include "net/hearing.h"
#include "protocol/forward.h"
#include "social/guild/guild_records.h"
#include "ui/forward.h"

#include "engine/event.h"

#include <optional>

namespace yondel {

struct GuildHistoryInfo;

/// The player's guild, and what is under way between him and other guilds. It follows the answers; the windows ask.
class GuildModel : public ListeningModel {
public:
    static GuildModel& Get() { return GetModel<GuildModel>("Guild"); }

    // All records are in the order of the server.
    /// None before the server has told, and after Clear.
    std::optional<yondel::GuildInfo> GuildInfo;
    std::optional<yondel::GuildSettingInfo> GuildSettingInfo;
    using Members = Records<std::uint32_t, GuildMemberInfo>;
    /// By account id. The others are those of the guild that was last looked at.
    Members GuildMemberInfoDict, OtherGuildMemberInfoDict;
    std::vector<GuildItemRequestHistoryInfo> GuildItemRequestHistoryInfoList;
    using RequestInfos = Records<std::uint32_t, GuildRequestInfo>;
    /// Applications to his guild and its invitations, by account id.
    RequestInfos GuildRequestInfoDict, GuildInviteRequestInfoDict;
    /// His own applications and the invitations that he has got, by guild id.
    RequestInfos OwnedGuildRequestInfoDict, OwnedGuildInviteRequestInfoDict;
    using Histories = std::vector<Shared<GuildHistoryInfo>>;
    /// The whole log; its comments; the rest of it; the board of the enigma, oldest first.
    Histories GuildHistoryDict, GuildCommentHistoryDict, GuildNotifyHistoryDict, EnigmaCommentHistoryDict;

    /// When all of the guild comes at once, this is told before members, requests and settings have changed.
    Event<> OnUpdateGuildInfoDict;
    /// All members have come anew; one of them has changed or left; there is a new master.
    Event<> OnUpdateGuildMemberData, OnUpdateGuildMemberInfoDict, OnUpdateGuildMemberTransferDict;
    Event<> OnUpdateGuildRequestInfoDict, OnUpdateGuildInviteRequestInfoDict;
    Event<> OnUpdateOwnedGuildRequestInfoDict, OnUpdateOwnedGuildInviteRequestInfoDict;
    Event<> OnUpdateOtherGuildMemberInfoDict, OnUpdateGuildItemRequestHistoryInfoList, OnUpdateGuildHistoryDict;
    /// He has taken today's stamp.
    Event<> OnUpdateLoginMemberCount;

    /// The records go, without an event; flags and choices stay.
    void Clear();
    void UpdateGuild(const field_self_playerinformation_struct& self);
    /// Begins anew with what the server says of the player.
    void TakeOwnPlayer(const field_self_playerinformation_struct& self);
    /// Answered by OnUpdateGuildRequestInfoDict.
    static void RequestGuildRequests();

    // Members.
    bool IsBelongingGuild() const { return GuildInfo && GuildInfo->GuildId != 0; }
    std::uint64_t FlagID() const { return GuildSettingInfo ? GuildSettingInfo->FlagID : 0; }
    Shared<GuildMemberInfo> GetGuildMember(std::uint32_t accountId) const
    {
        return GuildMemberInfoDict.Find(accountId);
    }
    /// The player as a member.
    Shared<GuildMemberInfo> SelfGuildMemberInfo() const;
    Shared<GuildMemberInfo> GetGuildMaster() const;
    std::uint32_t GetGuildMemberNum() const { return static_cast<std::uint32_t>(GuildMemberInfoDict.size()); }
    std::vector<std::uint32_t> GetGuildMemberIds() const;
    std::uint32_t GetOnlineGuildMemberNum() const;
    /// Beside this one.
    std::uint32_t GetSubMasterNum(std::uint32_t exceptAccountId) const;
    bool CheckMemberFull() const { return GuildInfo && GetGuildMemberNum() >= GuildInfo->MemberMax; }

    enum class MemberSortKey { None, Default, LastLogin, TotalHelp, TotalGuildDuel, TotalPresent, TotalContribute };
    MemberSortKey MyMemberSort = MemberSortKey::None, OtherMemberSort = MemberSortKey::None;
    static std::vector<std::string> GetSortPopupListLabels();
    /// By one of those labels.
    void SortChange(std::string_view sortName, bool myGuild);
    Members::List GuildMemberSortList(bool myGuild) const;

    /// Empty for a level that is no rank.
    static std::string GetRankName(std::uint32_t authLevel);
    static void SetRankIcon(std::uint32_t authLevel, const Ref<UISprite>& icon, const Ref<UILabel>& label);

    // Applications and invitations.
    bool CheckInviteRequestMember(std::uint32_t targetId) const
    {
        return GuildInviteRequestInfoDict.Contains(targetId);
    }
    enum class NotInviteType { none, member_full, invited, joined, etc };
    /// Whether one account may invite another, whose guild is the last one.
    NotInviteType CheckInviteOk(std::uint32_t myId, std::uint32_t targetId, std::uint32_t guildId) const;
    static int GetNewGuildRequestNum();
    static int GetNewGuildInviteRequestNum();
    /// The player has seen them: they are new no more.
    void CheckGuildRequests() const;
    void CheckGuildInviteRequests() const;
    /// An invitation has gone out or come back. The friend window takes note of it.
    bool IsInviteRequestChange = false;
    /// The guild that he has applied to last takes everybody.
    bool IsFreeApplication = false;
    /// An invitation to a full guild was declined for the player, who needn't hear how that went.
    bool DenyInviteDialogSkip = false;

    /// Today's stamp can still be taken.
    bool CanGuildLogin() const;
    static std::uint32_t GetGuildPointNum();

    // Asking for items.
    /// He has asked for an item, and has to wait before he can again.
    bool IsInItemRequest = false;
    bool CanItemRequest() const { return IsBelongingGuild() && !IsInItemRequest; }
    /// Until then the others can give, and the one who has asked can't ask again.
    static DateTime ItemRequestEnd(DateTime askedAt);
    /// A whole second is left.
    static bool IsAhead(DateTime end);
    /// Moves the end of the player's own wait on to what his record and the log say.
    void SetItemRequestTime();
    DateTime ItemRequestDate() const { return itemRequestDate; }
    /// Tells in the field's menu who has asked or given since the last time, and that the player may ask again.
    void SetItemRequestNotification();

    // Missions.
    static std::string GetRankingText(bool empty, std::uint32_t rankingNum);
    static std::string GetPointText(bool empty, std::uint32_t point);
    /// Keeps a mark for each season that is shown now, and forgets the others.
    static void SetRewardDetailBadgeInfoList();
    static void SetRewardDetailCheckFlag(std::uint32_t seasonID, bool isChecked);
    /// Whether the player has looked at its rewards; true for a season without a mark.
    static bool GetRewardDetailCheckFlag(std::uint32_t seasonID);

    // What the windows keep until the title.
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
    bool isCanItemRequestNotification = false; // he has been told that he may ask
};

} // namespace yondel
