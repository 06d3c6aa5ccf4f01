/*
 * Founds a party from the values the base form has gathered. A name that fails the check ends the
 * attempt before anything is sent. Success moves an open window to the Management tab, while
 * failure shows a dialog and leaves the input as it was.
 */
#include "social/party/tabs/ui_field_party_part_create.h"

#include "items/icons/ui_item_data_icon.h"
#include "social/party/field_party_model.h"
#include "social/party/ui_field_party_member_info.h"
#include "social/party/ui_field_party_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

// Defined here because the header only forward-declares the type that charaInfo refers to.
UIFieldPartyPartCreate::UIFieldPartyPartCreate() = default;

void UIFieldPartyPartCreate::OnAppear()
{
    FieldPartyForm::OnAppear();
    if (charaInfo) charaInfo->SetUpDummyCellAsSelf();
}

void UIFieldPartyPartCreate::OnClickCreateParty()
{
    const auto name = CheckedName();
    if (!name) return;
    // The first lambda may capture the local name by reference, as CoverDuring calls it before
    // returning. The second runs later and captures nothing.
    CoverDuring(
        [&](Outcome end) {
            return FieldPartyModel::Get().SendRequestCreateParty(*name, optionFlag, selectingPurposeType, end);
        },
        [](bool success) {
            if (!success) return Tell("DIC_FIELD_PARTY_DIALOG_CREATE_FIALED");
            UIFieldPartyWindow::ShowTabIfOpen(UIFieldPartyWindow::Tab::Management);
        });
}

} // namespace yondel
