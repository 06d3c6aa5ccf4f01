/*
 * Shows the player's own party and keeps the form in step with it while its leader may be editing.
 * Party updates from the model arrive in ActionUpdatePartyInfo, which feeds them to the `settings`
 * draft and redraws the form and members from there. Edits go into the same draft through
 * OnEdited, and OnClickUpdate sends them. Actions on members come from the cells and ask for
 * confirmation before a request is sent.
 */
#include "social/party/tabs/ui_field_party_part_management.h"

#include "core/settings/game_config.h"
#include "items/icons/ui_item_data_icon.h"
#include "social/party/field_party_model.h"
#include "social/party/ui_field_party_window.h"
#include "social/player_text.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

void UIFieldPartyPartManagement::OnAppear()
{
    FieldPartyForm::OnAppear();
    // A new draft for each appearance, so edits from an earlier visit don't return.
    settings = {};
    FieldPartyModel& model = FieldPartyModel::Get();
    UIUtility::SetActive(alwaysJoinBtlMark, !Config::GetGameConfig().IsNeverJoinBattle);
    // Listening starts before the request below, so its update can't be missed. A party that is
    // already known is shown in the meantime.
    Hear<&UIFieldPartyPartManagement::ActionUpdatePartyInfo>(model.ActionUpdatePartyInfo);
    if (model.isJoiningParty()) ActionUpdatePartyInfo(model.fieldPartyInfo);
    model.SendRequestGetSelfPartyInfo();
}

void UIFieldPartyPartManagement::OnEdited()
{
    // Stores all three values together, so changing a single option also records the name as it
    // stands in the field.
    settings.Set({partyNameInput->Value(), optionFlag, selectingPurposeType});
}

void UIFieldPartyPartManagement::ShowSettings()
{
    // Works on a copy and sets the members before the name field. Should SetValue report a change,
    // OnEdited would then store matching values, and the copy would stay intact.
    const auto [name, options, purpose] = *settings;
    optionFlag = options;
    selectingPurposeType = purpose;
    partyNameInput->SetValue(name);
    ShowChoices();
}

void UIFieldPartyPartManagement::ActionUpdatePartyInfo(const std::shared_ptr<const FieldPartyInfo>& party)
{
    // No party means the player has left or was never in one, so the window moves on to founding
    // one.
    if (!party) {
        memberCellList.Clear();
        return UIFieldPartyWindow::ShowTabIfOpen(UIFieldPartyWindow::Tab::Create);
    }
    const bool isLeader = FieldPartyModel::Get().IsLeader();
    // Only a leader has edits to keep. A player who loses the lead also loses the unsent ones, and
    // the party's values show instead.
    if (!isLeader) settings = {};
    settings.Take({party->PartyName, party->OptionFlag, party->PartyPurposeType});
    ShowSettings();
    EnableOptions(isLeader);
    UIUtility::SetActive(updateBtnObj, isLeader);
    UIUtility::SetActive(refreshBtnObj, !isLeader);
    UIUtility::SetLabelText(partyMemberCountLabel, std::to_string(party->GetPartyMemberCount()));
    UIUtility::SetLabelText(partyMemberMaxCountLabel, Format("/ {0}", party->MaxMemberCount));
    memberCellList.Refill(memberTable, memberTemplate, party->MembersInOrder(),
        [&](auto& cell, const FieldPartyMemberInfo& member) { ShowMember(cell, *party, member); });
}

void UIFieldPartyPartManagement::ShowMember(
    UIFieldPartyMemberInfo& cell, const FieldPartyInfo& party, const FieldPartyMemberInfo& member)
{
    cell.ShowOfOwnParty(party, member);
    cell.ActionLeaveParty = [this] { RequestLeaveParty(); };
    cell.ActionRemoveMember = [this](const auto& chosen) { RequestReMoveMember(chosen); };
    cell.ActionChangeLeader = [this](const auto& chosen) { RequestChangeLeaderTo(chosen); };
}

void UIFieldPartyPartManagement::OnClickSettingJoinBattle()
{
    // The setting is negative and the mark positive, so the old value is the new mark. If
    // IsNeverJoinBattle was true, it becomes false and the mark appears.
    const bool joins = Config::GetGameConfig().IsNeverJoinBattle;
    Config::GetGameConfig().IsNeverJoinBattle = !joins;
    UIUtility::SetActive(alwaysJoinBtlMark, joins);
}

void UIFieldPartyPartManagement::OnClickUpdate()
{
    FieldPartyModel& model = FieldPartyModel::Get();
    if (!model.IsLeader()) return CoverDuring([&](Outcome end) { return model.SendRequestGetSelfPartyInfo(end); });
    const auto name = CheckedName();
    if (!name) return;
    // The draft learns what is being sent before the request starts, so that Answer can settle it.
    // It takes the checked name, which may be the default rather than what was typed.
    settings.Send({*name, optionFlag, selectingPurposeType});
    CoverDuring([&](Outcome end) { return model.SendRequestChangeParam(*name, optionFlag, selectingPurposeType, end); },
        [this](bool success) {
            settings.Answer(success);
            ShowSettings();
        });
}

void UIFieldPartyPartManagement::RequestLeaveParty()
{
    // A leader who is the sole member is warned that leaving dissolves the party; with two
    // members, the usual question appears.
    const bool isLast = FieldPartyModel::Get().IsLeader() && FieldPartyModel::Get().GetFieldPartyMemberCount() == 1;
    Ask(isLast ? "DIC_FIELD_PARTY_DIALOG_LEAVE_DISSOLUTION" : "DIC_FIELD_PARTY_DIALOG_LEAVE", [] {
        if (FieldPartyModel::Get().SendRequestLeaveParty()) Tell("DIC_FIELD_PARTY_DIALOG_LEAVE_SUCCESS");
    });
}

void UIFieldPartyPartManagement::RequestReMoveMember(const FieldPartyMemberInfo& member)
{
    // Copies the id, because the answer to the dialog comes later, when `member` may no longer
    // exist. The guard around the lambda covers `this` in the same way.
    const auto remove = [this, id = member.AccountId] {
        CoverDuring([id](Outcome end) { return FieldPartyModel::Get().SendRequestRemoveMember(id, end); },
            [](bool success) {
                if (!success) Tell("DIC_FIELD_PARTY_DIALOG_REMOVE_MEMBER_FAIL");
            });
    };
    Ask("DIC_FIELD_PARTY_DIALOG_REMOVE_MEMBER", WhileAlive(*this, remove), PlayerText::Literal(member.Name));
}

void UIFieldPartyPartManagement::RequestChangeLeaderTo(const FieldPartyMemberInfo& member)
{
    const auto change = [this, id = member.AccountId] {
        CoverDuring([id](Outcome end) { return FieldPartyModel::Get().SendRequestChangeLeader(id, end); });
    };
    Ask("DIC_FIELD_PARTY_DIALOG_CHANGE_LEADER", WhileAlive(*this, change), PlayerText::Literal(member.Name));
}

} // namespace yondel
