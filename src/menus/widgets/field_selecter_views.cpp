/*
 * Switches the tabs and buttons of the library between normal use and the choice of a character
 * for the field. ShowFieldUse and HideFieldUse are opposites, but nothing is remembered between
 * them: hiding turns all six tabs on, whatever was visible before.
 */
#include "menus/widgets/field_selecter_views.h"

#include "player/user_info_model.h"
#include "ui/widgets.h"

namespace yondel {

FieldSelecterViews::FieldSelecterViews() = default;

void FieldSelecterViews::ShowFieldUse(FieldUse use)
{
    UIUtility::SetActive(FieldAvatarUseDeckLeaderRoot, use == FieldUse::Avatar);
    UIUtility::SetActive(FieldServantRoot, use == FieldUse::Servant);
    UIUtility::SetActive(TabHero, use == FieldUse::Avatar);
    UIUtility::SetActive(TabBeast, true);
    UIUtility::SetActiveObjects({TabVIP, TabMaterial, TabEquipment, TabBoss}, false);
    if (use == FieldUse::Servant) UpdateFieldServantButtonState();
}

void FieldSelecterViews::HideFieldUse()
{
    UIUtility::SetActive(FieldAvatarUseDeckLeaderRoot, false);
    UIUtility::SetActive(FieldServantRoot, false);
    UIUtility::SetActiveObjects({TabHero, TabBeast, TabVIP, TabMaterial, TabEquipment, TabBoss}, true);
}

void FieldSelecterViews::UpdateFieldServantButtonState()
{
    if (!FieldServantRoot) return;
    // A serial of 0 means that no servant is displayed, so there is none to remove and the button
    // is disabled.
    const bool hasServant = UserInfoModel::Get().FieldDisplayServantSerial != 0;
    FieldServantRoot->SetEnabled(hasServant);
    // The icon is tinted separately from the button, so it borrows the colour of the matching
    // button state.
    if (FieldServantIcon)
        FieldServantIcon->SetColor(
            FieldServantRoot->LookOf(hasServant ? UIButton::State::Normal : UIButton::State::Disabled).color);
    if (FieldServantLabel) FieldServantLabel->SetEffect(hasServant ? TextEffect::Shadow : TextEffect::None);
}

} // namespace yondel
