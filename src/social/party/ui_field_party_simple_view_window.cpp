/*
 * Shows one party and lets the player ask to join it or turn it down. Setup keeps the party's id
 * for the request, and OnDisappear drops it. Joining and closing both end by handing the outcome
 * to the opener's callback, which is taken out of its field first so that it runs at most once.
 */
#include "social/party/ui_field_party_simple_view_window.h"

#include "items/icons/ui_item_data_icon.h"
#include "modes/shared/ranking_list.h"
#include "social/party/field_party_model.h"
#include "social/party/ui_field_party_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIFieldPartySimpleViewWindow::Show(const std::shared_ptr<const FieldPartyInfo>& party, OnClose onClose)
{
    // The lambda shares ownership of the party, which therefore still exists when Setup reads it.
    WindowManager::CreateAndOpen<UIFieldPartySimpleViewWindow>([party, onClose](auto& window) {
        window.OnViewWindowClose = onClose;
        window.Setup(*party);
    });
}

void UIFieldPartySimpleViewWindow::Setup(const FieldPartyInfo& party)
{
    partyId = party.PartyId;
    memberList.Fill(memberTable, cellTemplate, party.PartyMemberList,
        [&](auto& cell, const FieldPartyMemberInfo& member) { cell.ShowOfOtherParty(party, member); });
    ShowPlayersName(partyNameLabel, party.PartyName);
    UIUtility::SetLabelText(memberCountLabel, std::to_string(party.GetPartyMemberCount()));
    // The list's length serves as the maximum, so it must contain the empty places too: two
    // members in a list of three read as 2 of 3.
    SetTextKey(memberMaxCountLabel, "DIC_CMN_MAX_FORMAT", party.PartyMemberList.size());
}

void UIFieldPartySimpleViewWindow::OnDisappear()
{
    memberList.Clear();
    partyId.reset();
}

void UIFieldPartySimpleViewWindow::OnclickJoin()
{
    if (!partyId) return;
    FieldPartyModel::Get().SendRequestWantToJoint(
        *partyId, WhileAlive(*this, [this](bool success) { OnJoinResult(success); }));
}

void UIFieldPartySimpleViewWindow::OnJoinResult(bool success)
{
    // Closes after a refusal as well; success then leads on to the player's own party.
    Close();
    Tell(success ? "DIC_FIELD_PARTY_DIALOG_REQUEST_JOIN_SUCCESS" : "DIC_FIELD_PARTY_DIALOG_REQUEST_JOIN_FAIL");
    if (success) WindowManager::CreateAndOpen<&UIFieldPartyWindow::OnClickTabManagement>();
    // Emptying the field before the call also lets the callback set a new one without its being
    // wiped afterwards.
    SafeInvoke(std::exchange(OnViewWindowClose, {}), success);
}

void UIFieldPartySimpleViewWindow::OnClickClose()
{
    Close();
    SafeInvoke(std::exchange(OnViewWindowClose, {}), false);
}

} // namespace yondel
