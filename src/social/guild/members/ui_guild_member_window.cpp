/*
 * Lists the members for one cell type: GuildModel supplies them sorted, two checks remove those
 * who can't be managed or can't become master, and the list is refilled when the model reports a
 * change. While a new master is being chosen, updates of the member dictionary count as a step of
 * the transfer instead, and the window closes once both steps are done. The type given to Setup
 * steers all of this.
 */
#include "social/guild/members/ui_guild_member_window.h"

#include "core/game_time.h"
#include "core/settings/game_settings_helper.h"
#include "protocol/enums.h"
#include "protocol/social.h"
#include "social/guild/guild_model.h"
#include "social/guild/members/ui_guild_maintenance.h"
#include "social/guild/ui_guild_window.h"
#include "social/player_text.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

using CellType = UIGuildMemberCell::CellType;

// The master gets everyone but the master, another maintainer only those who aren't maintainers. A
// player who isn't a maintainer gets the full list, for which ShowButtons hides the maintenance
// buttons.
bool CheckMaintenanceMember(const GuildMemberInfo& member)
{
    const auto self = GuildModel::Get().SelfGuildMemberInfo();
    if (!self || !self->IsMaintainer()) return true;
    return self->IsMaster() ? !member.IsMaster() : !member.IsMaintainer();
}

/// A master who hasn't logged in for too long loses the guild, so such a member can't become master.
bool CheckMasterChangeMember(const GuildMemberInfo& member)
{
    const auto days = GameSettingRows::Read_Num<std::uint32_t>("GUILD_MASTER_RELEGATION_DAY_NUM", 0, "0");
    // With a limit of 14 days, a last login 13 days ago still qualifies and one 14 days ago
    // doesn't; a limit of 0 leaves nobody with a past login.
    return !member.IsMaster() && (GameTime::DateNow() - member.LastGuildLoginDate).TotalDays() < days;
}

} // namespace

void UIGuildMember::Setup(CellType type)
{
    // Clearing first makes the list begin at its top, unlike a bare refill.
    cells.Clear();
    UpdateGuildMemberCells(type);
}

void UIGuildMember::UpdateGuildMemberCells(CellType type)
{
    auto members = GuildModel::Get().GuildMemberSortList(type != CellType::OtherGuildMember);
    std::erase_if(members, [type](const auto& member) {
        return (type == CellType::MasterChange && !CheckMasterChangeMember(*member)) ||
               (type == CellType::MemberMaintenance && !CheckMaintenanceMember(*member));
    });
    cells.Refill(uiTable, baseUiGuildMemberCell, std::move(members),
        [type](UIGuildMemberCell& cell, const auto& member) { cell.SetUp(member, type); });
}

void UIGuildMemberWindow::OnAppear()
{
    GuildModel& model = GuildModel::Get();
    Hear(model.OnUpdateGuildMemberInfoDict,
        [this] { cellType == CellType::MasterChange ? OnMasterChangeStep(isUpdateMemberInfo) : ShowMembers(); });
    Hear(model.OnUpdateGuildMemberTransferDict, [this] { OnMasterChangeStep(isUpdateMemberTransfer); });
    Hear<&UIGuildMemberWindow::ShowMembers>(model.OnUpdateGuildMemberData);
    Hear<&UIGuildMemberWindow::OnLeaveResult>();
}

void UIGuildMemberWindow::Setup(CellType type)
{
    cellType = type;
    // Steps left over from an earlier transfer must not count towards the next one.
    isUpdateMemberInfo = isUpdateMemberTransfer = false;
    GuildModel::Get().MyMemberSort = GuildModel::MemberSortKey::Default;
    sortList->items = GuildModel::GetSortPopupListLabels();
    sortList->SetValue(sortList->items.front(), false);
    uiGuildMember->Setup(cellType);
    ShowMembers();
}

void UIGuildMemberWindow::ShowMembers()
{
    uiGuildMember->UpdateGuildMemberCells(cellType);
    // MemberIndex is the number of listed members. Plain viewing gets no notice, even for an empty
    // list.
    UIUtility::SetActive(centerLavel, uiGuildMember->MemberIndex() == 0 && cellType != CellType::Member);
    SetTextKey(centerLavel,
        cellType == CellType::MasterChange ? "DIC_GUILD_EMPTY_MASTER_CHANGE" : "DIC_GUILD_EMPTY_MEMBER_MANAGEMENT");
}

void UIGuildMemberWindow::OnClickSortName()
{
    GuildModel::Get().SortChange(sortList->Value(), true);
    uiGuildMember->Setup(cellType);
}

void UIGuildMemberWindow::OnMasterChangeStep(bool& step)
{
    step = true;
    // If the transfer arrives first, isUpdateMemberInfo is still false and the window waits for
    // the member update. Outside MasterChange that flag is never set, so a transfer by itself
    // doesn't close the window.
    if (!isUpdateMemberInfo || !isUpdateMemberTransfer) return;
    const auto* guild = UIGuildWindow::GetInstance();
    if (auto* maintenance = guild ? guild->UiGuildMaintenance() : nullptr) maintenance->Setup();
    Tell("DIC_GUILD_DIALOG_MASTER_CHANGE_OK");
    Close();
}

void UIGuildMemberWindow::OnLeaveResult(const A2C_guild_member_leave_result& reply)
{
    // LeaveMemberName must be set before the reply arrives, since the text takes the name from
    // there.
    if (reply.result == enum_result_state::success)
        return Tell("DIC_GUILD_DIALOG_LEAVE_OK", PlayerText::Literal(LeaveMemberName));
    Tell(reply.result == enum_result_state::error_guild_in_enigma_season ? "DIC_GUILD_DIALOG_LEAVE_NG_DURING_ENIGMA"
                                                                         : "DIC_GUILD_DIALOG_LEAVE_NG");
}

} // namespace yondel
