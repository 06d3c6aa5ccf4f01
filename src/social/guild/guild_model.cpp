/*
 * Keeps the client's records of the player's guild in step with the server's messages. Listen
 * registers the handlers, which store a message's content and in many cases then raise an event,
 * so that listeners read the new state. Messages with the whole guild pass through SetAll, which
 * uses the same setters as the messages with a single part. Most messages replace a whole record
 * list, while results about one member or request change a single entry.
 */
#include "social/guild/guild_model.h"

#include "boot/common_dialog_template.h"
#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "net/network_manager.h"
#include "protocol/dungeons.h"
#include "protocol/enums.h"
#include "protocol/field.h"
#include "protocol/social.h"
#include "social/friends/friend_model.h"
#include "social/guild/history/guild_history_info.h"
#include "ui/dialog/notices.h"

#include <algorithm>

namespace yondel {
namespace {

// Makes new records on each call. A member record fetched before a replacement is therefore no
// longer the one that later updates change.
GuildModel::Members MembersOf(const std::vector<guild_member_information_struct>& list)
{
    GuildModel::Members members;
    for (const auto& member : list) members.Put(member.account_id, Shared<GuildMemberInfo>::Make(member));
    return members;
}

// Every result but success counts as failure, so a handler that treats one error specially has to
// test for it first, as OnAgreeResult does.
bool HasFailed(const auto& reply) { return reply.result != enum_result_state::success; }

} // namespace

void GuildModel::Listen()
{
    ListenToGuild();
    Hear<A2C_get_guild_request_data>([this](const auto& reply) { SetOwnedRequests(reply.request_data); });
    // The rank itself changes with A2C_guild_member_auth_update.
    Hear<A2C_response_guild_member_auth_update>([](const auto& reply) {
        if (HasFailed(reply)) CommonDialogTemplate::TellRefusal(reply.result);
    });
    Hear<A2C_guild_invite_receive>([this](const auto& news) {
        SetOwnedRequests(news.request_data);
        OnUpdateOwnedGuildInviteRequestInfoDict();
    });
    Hear<A2C_guild_aplly_result>([this](const auto& reply) {
        if (HasFailed(reply)) return;
        SetOwnedRequests(reply.request_data);
        OnUpdateOwnedGuildRequestInfoDict();
    });
    Hear<A2C_response_search_guild_member>([this](const auto& reply) {
        OtherGuildMemberInfoDict = MembersOf(reply.members);
        OnUpdateOtherGuildMemberInfoDict();
    });
    Hear<A2C_response_guild_item_request_history>([this](const auto& reply) {
        GuildItemRequestHistoryInfoList = {reply.history.begin(), reply.history.end()};
        OnUpdateGuildItemRequestHistoryInfoList();
    });
    // The type of each method's parameter tells which message it handles.
    Hear<&GuildModel::OnRequestAllData, &GuildModel::OnInviteResult, &GuildModel::OnApprovalResult,
        &GuildModel::OnAgreeResult, &GuildModel::OnLeaveResult, &GuildModel::OnAuthUpdate,
        &GuildModel::OnMasterTransfer, &GuildModel::OnDailyStamp, &GuildModel::OnPlayerInformation,
        &GuildModel::OnHistory, &GuildModel::OnEnigmaBoard>();
}

void GuildModel::ListenToGuild()
{
    Hear<A2C_area_initialize>([this](const auto& area) { TakeOwnPlayer(area.self); });
    Hear<A2C_block_change>([this](const auto& block) { TakeOwnPlayer(block.self); });
    Hear<A2C_area_updata_player>([this](const auto& update) { TakeOwnPlayer(update.playerdata); });
    Hear<A2C_guild_create_result>([this](const auto& reply) {
        if (!HasFailed(reply)) SetAll(reply.guilddata);
    });
    Hear<A2C_request_guild_dissolution_result>([this](const auto& reply) {
        if (!HasFailed(reply)) Clear();
    });
    // The braces build a guild_information_struct, so the parts must stand in the order of its
    // fields.
    Hear<A2C_get_guild_all_data>(
        [this](const auto& all) { SetAll({all.guild_data, all.member_data, all.request_data, all.setting_data}); });
    Hear<A2C_get_guild_data>([this](const auto& reply) { SetGuild(reply.guild_data); });
    Hear<A2C_get_guild_member_data>([this](const auto& reply) { SetMembers(reply.member_data); });
    Hear<A2C_update_guild_member>([this](const auto& update) { SetMembers(update.member); });
    Hear<A2C_get_guild_setting_data>([this](const auto& reply) { GuildSettingInfo.emplace(reply.setting_data); });
    Hear<A2C_guild_setting_update>([this](const auto& update) { GuildSettingInfo.emplace(update.setting_info); });
}

void GuildModel::TakeOwnPlayer(const field_self_playerinformation_struct& self)
{
    // The logs, the item history and the other guild's members don't come with this data, so they
    // would survive without Clear. As Clear also drops GuildInfo, SetGuild then finds no former
    // guild and doesn't raise the history event.
    Clear();
    UpdateGuild(self);
}

void GuildModel::Clear()
{
    GuildInfo.reset();
    GuildSettingInfo.reset();
    GuildMemberInfoDict = OtherGuildMemberInfoDict = {};
    GuildItemRequestHistoryInfoList.clear();
    GuildRequestInfoDict = GuildInviteRequestInfoDict = OwnedGuildRequestInfoDict =
        OwnedGuildInviteRequestInfoDict = {};
    GuildHistoryDict = GuildCommentHistoryDict = GuildNotifyHistoryDict = EnigmaCommentHistoryDict = {};
}

void GuildModel::UpdateGuild(const field_self_playerinformation_struct& self) { SetAll(self.guildinfo); }

// Asks for the first page only, with `num` set to 100. No further page is requested here.
void GuildModel::RequestGuildRequests() { Sender().Send(C2A_get_guild_request_all_data{.page = 0, .num = 100}); }

void GuildModel::SetAll(const guild_information_struct& all)
{
    SetGuild(all.guild);
    SetMembers(all.member);
    SetOwnedRequests(all.request);
    GuildSettingInfo.emplace(all.setting);
}

void GuildModel::SetGuild(const guild_data_information_struct& guild)
{
    // Compared before `emplace` overwrites the former id. A change from guild 7 to 9, or to 0 for
    // no guild, drops the logs. The same id again keeps them, and so does a first guild with none
    // before it.
    const bool isAnother = GuildInfo && GuildInfo->GuildId != guild.guild_id;
    GuildInfo.emplace(guild);
    // Must follow `emplace`, because IsBelongingGuild reads the new record. Id 0 switches the flag
    // off.
    Config::GetGameConfig().OpenGuildChat = IsBelongingGuild();
    OnUpdateGuildInfoDict();
    if (!isAnother) return;
    // The old entries belong to the former guild.
    GuildHistoryDict = GuildCommentHistoryDict = GuildNotifyHistoryDict = EnigmaCommentHistoryDict = {};
    OnUpdateGuildHistoryDict();
}

void GuildModel::SetMembers(const std::vector<guild_member_information_struct>& members)
{
    GuildMemberInfoDict = MembersOf(members);
    OnUpdateGuildMemberData();
}

// Replaces both lists and raises no event, which is left to the callers. Invitations from a guild
// whose master is on the black list are left out. The black list is read only here, so a later
// change to it takes effect with the next replacement.
void GuildModel::SetOwnedRequests(const std::vector<guild_request_information_struct>& requests)
{
    OwnedGuildRequestInfoDict = OwnedGuildInviteRequestInfoDict = {};
    for (const auto& request : requests) {
        const auto info = Shared<GuildRequestInfo>::Make(request);
        if (info->Type == enum_guild_accept_type::apply) OwnedGuildRequestInfoDict.Put(info->GuildId, info);
        if (info->Type == enum_guild_accept_type::invite &&
            !FriendModel::Get().IsInBlackList(info->GuildInfoData.MasterId))
            OwnedGuildInviteRequestInfoDict.Put(info->GuildId, info);
    }
}

void GuildModel::OnRequestAllData(const A2C_get_guild_request_all_data& reply)
{
    GuildRequestInfoDict = GuildInviteRequestInfoDict = {};
    for (const auto& request : reply.request_all_data.request_all) {
        const auto info = Shared<GuildRequestInfo>::Make(request);
        if (info->Type == enum_guild_accept_type::invite) GuildInviteRequestInfoDict.Put(info->AccountId, info);
        // A full guild shows no applications. While GuildInfo is missing, CheckMemberFull is false
        // and they are kept.
        if (info->Type == enum_guild_accept_type::apply && !CheckMemberFull())
            GuildRequestInfoDict.Put(info->AccountId, info);
    }
    OnUpdateGuildRequestInfoDict();
}

void GuildModel::OnInviteResult(const A2C_guild_invite_result& reply)
{
    // Friend lists and profiles invite too, so a refusal is told here and not by UIGuildRequestWindow.
    if (HasFailed(reply))
        return Tell(reply.flag == enum_request_type::request ? "DIC_GUILD_DIALOG_SEND_INVITE_NG"
                                                             : "DIC_GUILD_DIALOG_CANCEL_INVITE_NG");
    if (reply.flag == enum_request_type::cancel) {
        // The flag is set only if there was an invitation to remove, but the event is raised in
        // either case.
        if (GuildInviteRequestInfoDict.Remove(reply.account_id)) IsInviteRequestChange = true;
        OnUpdateGuildInviteRequestInfoDict();
    } else if (reply.flag == enum_request_type::request) {
        // The new invitation isn't added here. The whole list is requested again, and
        // OnRequestAllData stores it and raises the event.
        RequestGuildRequests();
        IsInviteRequestChange = true;
    }
}

void GuildModel::OnApprovalResult(const A2C_guild_approval_result& reply)
{
    if (HasFailed(reply)) return;
    // The server sends the new member later, hence the + 1.
    const bool isFull =
        reply.flag == enum_request_type::request && GuildInfo && GetGuildMemberNum() + 1 >= GuildInfo->MemberMax;
    // With 29 members and a maximum of 30, accepting one fills the guild, so all applications go,
    // as OnRequestAllData would also leave them out. With 28 members, or after a rejection, only
    // this applicant is removed.
    if (isFull) GuildRequestInfoDict.Clear();
    GuildRequestInfoDict.Remove(reply.account_id);
    OnUpdateGuildRequestInfoDict();
}

void GuildModel::OnAgreeResult(const A2C_guild_agree_result& reply)
{
    // Tested before HasFailed, which would also catch this error and return. The guild turned out
    // to be full, so the invitation is declined for the player. The answer to that carries the
    // cancel flag and can't enter this branch again.
    if (reply.result == enum_result_state::error_guild_limit && reply.flag == enum_request_type::request) {
        DenyInviteDialogSkip = true;
        Sender().Send(C2A_request_guild_agree{.guild_id = reply.guild_id, .flag = enum_request_type::cancel});
    } else if (HasFailed(reply)) {
        return;
    }
    // Reached after a success and after the automatic decline. Any other failure keeps the
    // invitation, so the player can try again.
    OwnedGuildInviteRequestInfoDict.Remove(reply.guild_id);
    OnUpdateOwnedGuildInviteRequestInfoDict();
}

void GuildModel::OnLeaveResult(const A2C_guild_member_leave_result& reply)
{
    // Remove tells whether the member was listed, so an unknown account raises no event.
    if (!HasFailed(reply) && GuildMemberInfoDict.Remove(reply.leave_account_id)) OnUpdateGuildMemberInfoDict();
}

void GuildModel::OnAuthUpdate(const A2C_guild_member_auth_update& update)
{
    const auto member = GetGuildMember(update.account_id);
    // `exchange` stores the new level and returns the old one, so the event is raised only for a
    // real change: 2 to 3 raises it, 3 to 3 doesn't.
    if (member && std::exchange(member->AuthLevel, update.authlevel) != update.authlevel) OnUpdateGuildMemberInfoDict();
}

/// The server sends the former master's new rank in a separate message.
void GuildModel::OnMasterTransfer(const A2C_guild_response_master_transfer& reply)
{
    if (HasFailed(reply)) return CommonDialogTemplate::TellRefusal(reply.result);
    // The master is recorded twice, as an id in the guild and as a rank in the member's record.
    // Both have to change together, or lookups by id and by rank would disagree. Either record may
    // be missing and is then skipped.
    if (GuildInfo) GuildInfo->MasterId = reply.account_id;
    if (const auto master = GetGuildMember(reply.account_id)) master->AuthLevel = enum_guild_auth_level::master;
    OnUpdateGuildMemberTransferDict();
}

void GuildModel::OnDailyStamp(const A2C_guild_response_daily_stamp& reply)
{
    if (HasFailed(reply)) return;
    // The reply's own count isn't used: the player's stamp adds one to the number already stored.
    if (GuildInfo) ++GuildInfo->LoginMemberCount;
    // The reply counts in units a thousand times finer than GuildDate takes, so 5000 becomes 5.
    // The login time in OnPlayerInformation is passed on undivided.
    if (const auto self = SelfGuildMemberInfo()) self->DailyTimestamp = GuildDate(reply.daily_timestamp / 1000);
    OnUpdateLoginMemberCount();
}

void GuildModel::OnPlayerInformation(const A2C_response_field_player_information& reply)
{
    const auto& player = reply.target_info;
    if (reply.result == enum_result_state::error_player_not_found) return;
    // IsBelongingGuild comes first because it also ensures that GuildInfo exists before its id is
    // read. Players of other guilds are ignored.
    if (!IsBelongingGuild() || player.guild_info.guild_id != GuildInfo->GuildId) return;
    // A member who is logged in gets the current time instead of the time of their last login.
    if (const auto member = GetGuildMember(player.member_info.account_id))
        member->LastGuildLoginDate =
            player.last_login.logined ? GameTime::DateNow() : GuildDate(player.last_login.time);
    OnUpdateGuildMemberInfoDict();
}

void GuildModel::OnHistory(const A2C_request_get_guild_history& reply)
{
    // EnigmaCommentHistoryDict stays, because its entries come with a message of their own.
    GuildHistoryDict = GuildCommentHistoryDict = GuildNotifyHistoryDict = {};
    for (const auto& entry : reply.history.history) {
        // The full log and one of the two partial lists share the same record. `info` refers into
        // the full log, which doesn't grow again before the second list has taken its copy.
        const auto& info = GuildHistoryDict.emplace_back(Shared<GuildHistoryInfo>::Make(entry));
        (entry.type == enum_guild_log_type::comment ? GuildCommentHistoryDict : GuildNotifyHistoryDict).push_back(info);
    }
    OnUpdateGuildHistoryDict();
}

void GuildModel::OnEnigmaBoard(const A2C_response_enigma_board& reply)
{
    EnigmaCommentHistoryDict.clear();
    for (const auto& message : reply.message)
        EnigmaCommentHistoryDict.push_back(Shared<GuildHistoryInfo>::Make(message, GuildInfo ? GuildInfo->GuildId : 0));
    // Sorts by time, oldest first. The stable sort keeps the server's order for messages with
    // equal times.
    std::ranges::stable_sort(EnigmaCommentHistoryDict, {}, &GuildHistoryInfo::CreatedAtRoot);
    // The board shares this event with the guild's log, so listeners are called for a change in
    // either.
    OnUpdateGuildHistoryDict();
}

} // namespace yondel
