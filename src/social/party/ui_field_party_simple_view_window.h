/*
 * Declares a window for a single party, opened through the static Show, which sets the callback
 * and then fills the window. The cells, the party id and the callback belong to one showing of the
 * window.
 */
#pragma once
#include "social/party/field_party_info.h"
#include "social/party/ui_field_party_member_info.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Shows a party that the player could join.
class UIFieldPartySimpleViewWindow final : public FieldWindow {
public:
    using OnClose = std::function<void(bool hasJoined)>;
    // The callback gets true after a successful request to join, and false after a failed one or
    // when the player closes the window.
    static void Show(const std::shared_ptr<const FieldPartyInfo>& party, OnClose onClose);

    void Setup(const FieldPartyInfo& party);
    OnClose OnViewWindowClose;

    void OnclickJoin();
    void OnClickCancel() { OnClickClose(); }
    void OnClickClose() override;

private:
    void OnAppear() override { HideWhileOpen({WindowIndex::CharacterWindow}); }
    void OnDisappear() override;
    void OnJoinResult(bool success);

    Field<Template<UIFieldPartyMemberInfo>> cellTemplate{"cellTemplate"};
    Field<Ref<UITable>> memberTable{"memberTable"};
    Field<Ref<UILabel>> partyNameLabel{"partyNameLabel"}, memberCountLabel{"memberCountLabel"},
        memberMaxCountLabel{"memberMaxCountLabel"};
    Handlers<&UIFieldPartySimpleViewWindow::OnclickJoin, &UIFieldPartySimpleViewWindow::OnClickCancel> handlers;
    CellList<UIFieldPartyMemberInfo> memberList;
    // Set by Setup and empty once the window has disappeared; without it, OnclickJoin sends
    // nothing.
    std::optional<std::uint32_t> partyId;
};

} // namespace yondel
