#pragma once
#include "social/party/field_party_info.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

/// A party's name, purpose and options as the player edits them: to found one, or to change his own.
class FieldPartyForm : public UIView {
public:
    void OnClickPublic() { Flip(FieldPartyInfo::PUBLICPARTY); }
    void OnClickPenetable() { Flip(FieldPartyInfo::PENETRABLEPARTY); }
    void OnClickInviteOnly() { Flip(FieldPartyInfo::INVIETONLY); }
    void OnUpdateNameField();
    void OnPurposePopListValueChanged();

protected:
    void OnAppear() override;
    /// After each change that he makes.
    virtual void OnEdited() {}
    void ShowChoices();
    void EnableOptions(bool enable);
    /// An empty one gets the player's. None when the player has been told that it can't be used.
    std::optional<std::string> CheckedName();
    /// Covers the tab while a request is under way. `send` gets the callback for it, and answers whether it was sent.
    using Outcome = std::function<void(bool success)>;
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
