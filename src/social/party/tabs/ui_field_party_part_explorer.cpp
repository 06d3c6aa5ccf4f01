/*
 * Searches for parties, filters them by purpose and lets the player ask to join one. A search
 * refills the model's list, and UpdateListByFilter turns that list into cells, so a filter change
 * needs no new request. The filter panel edits selectingTypeListTemp, which reaches the model on
 * confirmation. A join click travels from the cell through its callback to the model, and the
 * result either opens the Management tab or starts a new search.
 */
#include "social/party/tabs/ui_field_party_part_explorer.h"

#include "items/icons/ui_item_data_icon.h"
#include "modes/shared/ranking_list.h"
#include "social/party/field_party_model.h"
#include "social/party/ui_field_party_member_info.h"
#include "social/party/ui_field_party_window.h"
#include "social/profile/ui_user_information.h"
#include "ui/dialog/notices.h"
#include "ui/motion/colors.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

void UIFieldPartyCell::SetupCell(const Party& party, std::function<void(const Party&)> wantJoin)
{
    partyInfo = party;
    ActionWantJoin = std::move(wantJoin);
    // A party without leader info gets a default member, so the labels below need no null checks.
    const FieldPartyMemberInfo leader = party->GetLeaderInfo() ? *party->GetLeaderInfo() : FieldPartyMemberInfo();
    const auto character = leader.GetMemberAsCharacter();
    if (character)
        characterIcon->Show(character);
    else
        characterIcon->Clear();
    characterIcon->ShowCollider(false);
    ShowPlayersName(partyNameLabel, party->PartyName);
    SetTextKey(characterLevelLabel, "DIC_CMN_LV_FORMAT", leader.Level);
    ShowPlayersName(characterNameLabel, leader.Name);
    SetLabelText(areaInfoLabel, leader.GetAreaName());
    ShowPlayersName(guildLabel, leader.GuildName());
    SetLabelText(purposeLabel, FieldPartyModel::GetPurposeStringFromType(party->PartyPurposeType));
    SetLabelText(createTimeLabel, party->CreatedTimeStr);
    SetTextKey(playerCountLabel, "DIC_CMN_FRACTION_FORMAT5", party->GetPartyMemberCount(), party->MaxMemberCount);
    SetActive(inviteOnlyRootObj, party->isInviteOnlyParty());
    // The colour is set in both cases, so a cell that showed an invite-only party before turns
    // white again.
    PlydraExtensions::SetColorAllWithoutDisable(
        *joinButton, party->isInviteOnlyParty() ? Color(inviteOnlyJoinBtnColor) : Color{1, 1, 1, 1});
}

void UIFieldPartyCell::OnClickJoin()
{
    // The button only changes its colour for an invite-only party and can still be clicked, so
    // this check is what holds back the request.
    if (partyInfo->isInviteOnlyParty()) return Tell("DIC_FIELD_PARTY_DIALOG_JOIN_ERROR_INVITE_ONLY");
    SafeInvoke(ActionWantJoin, partyInfo);
}

void UIFieldPartyCell::OnClickDetail() { UIUserInformation::Show(partyInfo->LeaderId, {.hideButtons = true}); }

void UIFieldPartyPartExplorer::OnAppear()
{
    OnClickCloseFilter();
    const auto* window = object.Above<UIFieldPartyWindow>();
    // A force-opened window shows the results the model already holds instead of requesting new
    // ones.
    if (window && window->ForceOpened())
        UpdateListByFilter();
    else
        UpdateList();
}

void UIFieldPartyPartExplorer::UpdateList()
{
    // Old cells and the message go first, so neither stands for the new search while it is
    // pending.
    cellList.Clear();
    SetActive(noPartyMessage, false);
    // The success flag is ignored: after a failure, the list is drawn from whatever the model
    // holds.
    FieldPartyModel::Get().SendRequestGetPartyList(
        FieldPartyModel::party_request_count, WhileAlive(WhileHearing(), [this](bool) { UpdateListByFilter(); }));
}

void UIFieldPartyPartExplorer::UpdateListByFilter()
{
    const FieldPartyModel& model = FieldPartyModel::Get();
    // Filters a copy. The model keeps its full results, so a wider filter can bring parties back.
    auto parties = model.fieldPartyInfoList;
    std::erase_if(parties, [&](const auto& party) { return !model.IsExistPartyPurpose(party->PartyPurposeType); });
    const auto join = [this](const FieldPartyModel::Party& party) {
        FieldPartyModel::RequestJoinToParty(
            party, WhileAlive(*this, [this](bool success) { ActionWantJoinResult(success); }));
    };
    cellList.Fill(
        uITable, fieldpartyCellTemplate, parties, [&](auto& cell, const auto& party) { cell.SetupCell(party, join); });
    SetActive(noPartyMessage, parties.empty());
}

void UIFieldPartyPartExplorer::ActionWantJoinResult(bool success)
{
    Tell(success ? "DIC_FIELD_PARTY_DIALOG_REQUEST_JOIN_SUCCESS" : "DIC_FIELD_PARTY_DIALOG_REQUEST_JOIN_FAIL");
    // After a failed join the list is requested anew, since the shown results may be out of date.
    if (!success) return UpdateList();
    UIFieldPartyWindow::ShowTabIfOpen(UIFieldPartyWindow::Tab::Management);
    OnClickFilterAllorNoth();
}

void UIFieldPartyPartExplorer::OnClickOpenFilter()
{
    SetActive(filterRootObj, true);
    // Starting from the model's selection drops toggles that were left unconfirmed last time.
    selectingTypeListTemp = FieldPartyModel::Get().SelectingTypeList;
    ShowFilter();
}

void UIFieldPartyPartExplorer::ShowFilter()
{
    const auto& purposes = FieldPartyModel::purposes;
    // Stops at the shortest of the three lists: with six purposes but five marks, five rows are
    // set and no index runs over.
    for (std::size_t i = 0; i < std::min({std::size(purposes), purposeMarks.size(), purposeLabels.size()}); ++i) {
        SetLabelText(purposeLabels[i], FieldPartyModel::GetPurposeStringFromType(purposes[i]));
        SetActive(purposeMarks[i], std::ranges::count(selectingTypeListTemp, purposes[i]) > 0);
    }
    // Comparing sizes is enough as long as the selection has no duplicates, which
    // OnClickFilterButton preserves by erasing a purpose before it could be added twice.
    SetActive(allPurposesMark, selectingTypeListTemp.size() == std::size(purposes));
}

void UIFieldPartyPartExplorer::OnClickFilterButton(int index)
{
    if (index < 0 || index >= std::ssize(FieldPartyModel::purposes)) return;
    const FieldPartyPurposeType purpose = FieldPartyModel::purposes[index];
    // std::erase returns how many entries it removed. Zero means the purpose wasn't selected, so
    // it is added; otherwise the click has just deselected it.
    if (std::erase(selectingTypeListTemp, purpose) == 0) selectingTypeListTemp.push_back(purpose);
    ShowFilter();
}

void UIFieldPartyPartExplorer::OnClickFilterAllorNoth()
{
    FieldPartyModel::Get().SetPartyPurposeAll();
    // Copied back from the model so that the panel's selection and the active filter agree.
    selectingTypeListTemp = FieldPartyModel::Get().SelectingTypeList;
    ShowFilter();
}

void UIFieldPartyPartExplorer::OnClickCloseFilter()
{
    SetActive(filterRootObj, false);
    SetActive(filterEnableMark, FieldPartyModel::Get().IsFilterEnable());
}

void UIFieldPartyPartExplorer::OnClickConfirmAndCloseFilter()
{
    // The model must take the selection first: both the list and the filter mark are then derived
    // from it.
    FieldPartyModel::Get().UpdateList(selectingTypeListTemp);
    UpdateListByFilter();
    OnClickCloseFilter();
}

} // namespace yondel
