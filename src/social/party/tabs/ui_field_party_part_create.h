#pragma once
#include "social/party/tabs/field_party_form.h"

namespace yondel {

class UIFieldPartyMemberInfo;

/// The tab in which the player founds a party. Keeps the player's choices.
class UIFieldPartyPartCreate final : public FieldPartyForm {
public:
    UIFieldPartyPartCreate();
    void OnClickCreateParty();

private:
    void OnAppear() override;

    Field<Ref<UIFieldPartyMemberInfo>> charaInfo{"charaInfo"};
    Handlers<&UIFieldPartyPartCreate::OnClickCreateParty> handlers;
};

} // namespace yondel
