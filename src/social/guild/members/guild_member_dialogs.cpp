/*
 * Two dialogs about a single guild member: one asks the server for a new rank, the other asks it
 * to remove the member. Both fill their widgets in SetUp and send their request from
 * OnClickConfirm. While the member window is open, the rank dialog stays and waits: the model's
 * events lead to ShowResult, which swaps the question for the result once the member's rank equals
 * the one asked for. The expulsion dialog closes at once and leaves the member's name with the
 * member window.
 */
#include "social/guild/members/guild_member_dialogs.h"

#include "core/settings/game_settings_helper.h"
#include "net/network_manager.h"
#include "protocol/enums.h"
#include "protocol/social.h"
#include "social/guild/guild_model.h"
#include "social/guild/members/ui_guild_member_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"

namespace yondel {
namespace {

namespace Rank = enum_guild_auth_level;

} // namespace

void UIGuildAuthLevelUpdateDialog::OnAppear()
{
    Hear<&UIGuildAuthLevelUpdateDialog::ShowResult>(GuildModel::Get().OnUpdateGuildMemberInfoDict);
    Hear<&UIGuildAuthLevelUpdateDialog::ShowResult>(GuildModel::Get().OnUpdateGuildMemberData);
}

void UIGuildAuthLevelUpdateDialog::SetUp(const Shared<GuildMemberInfo>& member)
{
    accountId = member->AccountId;
    // A rank left from an earlier request would let ShowResult announce a change that nobody has
    // asked for yet.
    askedRank.reset();
    ChangeContainer->SetActive(true);
    ResultContainer->SetActive(false);
    uiGuildMemberCell->SetUp(member, UIGuildMemberCell::CellType::Member);
    // Ranks up to rank2 all start on the rank1 toggle, so confirming without a change asks for
    // rank1 even for a member at rank2.
    rank1Toggle->SetValue(member->AuthLevel <= Rank::rank2);
    aceToggle->SetValue(member->IsAce());
    subMasterToggle->SetValue(member->IsSubMaster());

    const auto self = GuildModel::Get().SelfGuildMemberInfo();
    const bool mayAppoint = self && self->IsMaster();
    subMasterToggle->object.Need<BoxCollider>().SetEnabled(mayAppoint);
    subMasterLabel->SetAlpha(mayAppoint ? 1 : 0.35f);
}

void UIGuildAuthLevelUpdateDialog::OnClickConfirm()
{
    const GuildModel& model = GuildModel::Get();
    const auto member = model.GetGuildMember(accountId);
    // The member may have left or become the master since the dialog was opened.
    if (!member || member->IsMaster()) return Close();
    if (!subMasterToggle->Value() && !aceToggle->Value() && !rank1Toggle->Value()) return;
    const auto limit = GameSettingRows::Read_Num<std::uint32_t>("GUILD_SUBMASTER_LIMIT", 0, "0");
    // With a limit of 1, one sub-master already counted gives 1 >= 1, and nothing is sent.
    if (subMasterToggle->Value() && model.GetSubMasterNum(accountId) >= limit)
        return Tell("DIC_GUILD_DIALOG_SUBMASTER_FULL", limit);
    askedRank = subMasterToggle->Value() ? Rank::sub_master : aceToggle->Value() ? Rank::ace : Rank::rank1;
    Sender().Send(C2A_request_guild_member_auth_update{.account_id = accountId, .authlevel = *askedRank});
    if (!IfOpen<UIGuildMemberWindow>()) return Close();
    ShowResult(); // if the member already has this rank, the model raises no event
}

void UIGuildAuthLevelUpdateDialog::ShowResult()
{
    const auto member = GuildModel::Get().GetGuildMember(accountId);
    // Changes to other members lead here too. While askedRank is empty it equals no rank, so the
    // question stays.
    if (!member || member->AuthLevel != askedRank) return;
    uiGuildMemberCell->SetUp(member, UIGuildMemberCell::CellType::Member);
    ChangeContainer->SetActive(false);
    ResultContainer->SetActive(true);
    SetTextKey(ChangeResultLabel, "DIC_GUILD_DIALOG_CHANGE_RANK_OK", GuildModel::GetRankName(member->AuthLevel));
}

void UIGuildExpulsionConfirmDialog::SetUp(const Shared<GuildMemberInfo>& member)
{
    memberInfo = member;
    uiGuildMemberCell->SetUp(member, UIGuildMemberCell::CellType::Member);
    SetTextKey(titleLabel, "DIC_GUILD_DIALOG_LEAVE_CONFIRM");
}

void UIGuildExpulsionConfirmDialog::OnClickConfirm()
{
    if (!memberInfo) return;
    // The name is handed over before the request goes out, so the window has it when the reply
    // comes.
    if (auto* window = IfOpen<UIGuildMemberWindow>()) window->LeaveMemberName = memberInfo->Name;
    Sender().Send(C2A_request_guild_leave{.account_id = memberInfo->AccountId});
    Close();
}

} // namespace yondel
