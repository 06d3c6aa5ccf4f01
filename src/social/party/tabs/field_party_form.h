#pragma once
#include "social/party/field_party_info.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

/// The form for a party's name, purpose and options, for founding a party or changing one's own.
class FieldPartyForm : public UIView {
public:
    void OnClickPublic() { Flip(FieldPartyInfo::PUBLICPARTY); }
    void OnClickPenetable() { Flip(FieldPartyInfo::PENETRABLEPARTY); }
    void OnClickInviteOnly() { Flip(FieldPartyInfo::INVIETONLY); }
    void OnUpdateNameField();
    void OnPurposePopListValueChanged();

protected:
    void OnAppear() override;
    /// Called after each change by the player.
    virtual void OnEdited() {}
    void ShowChoices();
    void EnableOptions(bool enable);
    /// The typed name; if that is empty, one with the player's name. None if the name isn't allowed: then a dialog has
    /// told the player.
    std::optional<std::string> CheckedName();
    using Outcome = std::function<void(bool success)>;
    /// Covers the tab while a request is open. `send` gets the request's callback, and returns whether the request was
    /// sent.
    void CoverDuring(const std::function<bool(Outcome)>& send, Outcome then = {});

    Field<Ref<UIInput>> partyNameInput{"partyNameInput"};
    std::uint32_t optionFlag = FieldPartyInfo::PUBLICPARTY | FieldPartyInfo::PENETRABLEPARTY;
    FieldPartyPurposeType selectingPurposeType = FieldPartyPurposeType::ALL;

private:
    void Flip(FieldPartyInfo::OptionSettings option);

    Field<Ref<UIPopupList>> partyPurposePopList{"partyPurposePopList"};
    Field<Ref<SceneObject>> publicMark{"publicMark"}, penetrableMark{"penetrableMark"},
        inviteOnlyMark{"inviteOnlyMark"}, frontFilterObj{"frontFilterObj"};
    Field<std::vector<Ref<UIButton>>> optionButtons{"optionButtons"};
    Handlers<&FieldPartyForm::OnClickPublic, &FieldPartyForm::OnClickPenetable, &FieldPartyForm::OnClickInviteOnly,
        &FieldPartyForm::OnUpdateNameField, &FieldPartyForm::OnPurposePopListValueChanged>
        formHandlers;
};

} // namespace yondel
