/*
 * Drives the input shared by the tabs for founding and editing a party. The purpose and option
 * bits live in members, while the name stays in its input widget until a derived class reads it.
 * Each player change updates its value first and then calls OnEdited, so an override sees the new
 * state. Derived classes send their requests through CoverDuring, which blocks the form while an
 * answer is pending.
 */
#include "social/party/tabs/field_party_form.h"

#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/ngword_table_helper.h"
#include "player/user_info_model.h"
#include "social/party/field_party_model.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

void FieldPartyForm::OnAppear()
{
    // Starts uncovered, whatever an earlier request left behind.
    UIUtility::SetActive(frontFilterObj, false);
    partyNameInput->characterLimit = static_cast<int>(GameSettingsHelper::FieldPartyNameLimit.Value());
    partyNameInput->SetDefaultText(TextOf("DIC_FIELD_PARTY_INPUT_TEN_CHARACTERS_LABEL"));
    // The list is filled on each appearance, so without Clear its entries would double.
    partyPurposePopList->Clear();
    for (const auto purpose : FieldPartyModel::purposes)
        partyPurposePopList->AddItem(FieldPartyModel::GetPurposeStringFromType(purpose));
    partyPurposePopList->AddItem(FieldPartyModel::GetPurposeStringFromType(FieldPartyPurposeType::ALL));
    ShowChoices();
}

void FieldPartyForm::ShowChoices()
{
    partyPurposePopList->SetValue(FieldPartyModel::GetPurposeStringFromType(selectingPurposeType), false);
    UIUtility::SetActive(publicMark, (optionFlag & FieldPartyInfo::PUBLICPARTY) != 0);
    UIUtility::SetActive(penetrableMark, (optionFlag & FieldPartyInfo::PENETRABLEPARTY) != 0);
    UIUtility::SetActive(inviteOnlyMark, (optionFlag & FieldPartyInfo::INVIETONLY) != 0);
}

void FieldPartyForm::EnableOptions(bool enable)
{
    for (const auto& button : optionButtons) UIUtility::EnableButton(button, enable);
}

void FieldPartyForm::Flip(FieldPartyInfo::OptionSettings option)
{
    // XOR toggles one bit and leaves the others. From the initial public and penetrable flags, a
    // click on public leaves penetrable alone, and a second click brings public back.
    optionFlag ^= option;
    ShowChoices();
    OnEdited();
}

void FieldPartyForm::OnUpdateNameField()
{
    // The name is checked only while the player is typing it.
    if (partyNameInput->IsSelected()) NgwordTableHelper::OnUpdateNameField(*partyNameInput);
    OnEdited();
}

void FieldPartyForm::OnPurposePopListValueChanged()
{
    // The type is recovered from the shown text, so each purpose needs a distinct string.
    selectingPurposeType = FieldPartyModel::GetPurposeTypeFromString(partyPurposePopList->Value());
    OnEdited();
}

std::optional<std::string> FieldPartyForm::CheckedName()
{
    if (NgwordTableHelper::IsNameContainNGWord(partyNameInput->Value())) {
        Tell("DIC_FIELD_PARTY_DIALOG_INPUT_INCLUDE_NGWORD_DIALOG");
        return std::nullopt;
    }
    // The default is also written into the field, so the player sees the name that is sent.
    if (partyNameInput->Value().empty())
        partyNameInput->SetValue(TextOf("DIC_FIELD_PARTY_ITEM_INPUT_COMMENT_DEFAULT", UserInfoModel::Get().Name));
    return partyNameInput->Value();
}

void FieldPartyForm::CoverDuring(const std::function<bool(Outcome)>& send, Outcome then)
{
    const bool isSent = send(WhileAlive(WhileHearing(), [this, then](bool success) {
        UIUtility::SetActive(frontFilterObj, false);
        SafeInvoke(then, success);
    }));
    // Covers only if a request went out, as otherwise no callback would uncover the tab. The
    // callback has to run after `send` returns, or this line would cover the tab again.
    UIUtility::SetActive(frontFilterObj, isSent);
}

} // namespace yondel
