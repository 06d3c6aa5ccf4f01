#pragma once
#include "protocol/social_forward.h"
#include "social/guild/members/ui_guild_member_cell.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Lists the members of a guild; some cell types list only those to whom their buttons apply.
class UIGuildMember : public YondelBehaviour {
public:
    void Setup(UIGuildMemberCell::CellType type);
    /// Call after a change of the members: keeps the scroll position.
    void UpdateGuildMemberCells(UIGuildMemberCell::CellType type);
    std::size_t MemberIndex() const { return cells.Entries().size(); }

private:
    Field<Ref<CarouselTableView>> uiTable{"uiTable"};
    Field<Template<UIGuildMemberCell>> baseUiGuildMemberCell{"baseUiGuildMemberCell"};
    CarouselList<UIGuildMemberCell, Shared<GuildMemberInfo>> cells{&GuildMemberInfo::AccountId};
};

/// The members of the player's guild: to view, to manage, or to choose the next master.
class UIGuildMemberWindow final : public FieldWindow {
public:
    void Setup(UIGuildMemberCell::CellType type);
    void OnClickSortName();
    /// The name of the member whom the player has expelled last.
    std::string LeaveMemberName;

private:
    void OnAppear() override;
    void ShowMembers();
    void OnMasterChangeStep(bool& step);
    void OnLeaveResult(const A2C_guild_member_leave_result& reply);

    Field<Ref<UIGuildMember>> uiGuildMember{"uiGuildMember"};
    Field<Ref<UILabel>> centerLavel{"centerLavel"};
    Field<Ref<UIPopupList>> sortList{"sortList"};
    Handlers<&UIGuildMemberWindow::OnClickSortName> handlers;
    UIGuildMemberCell::CellType cellType = UIGuildMemberCell::CellType::Member;
    // A change of the master is complete when both messages have arrived, in either order.
    bool isUpdateMemberInfo = false, isUpdateMemberTransfer = false;
};

} // namespace yondel
