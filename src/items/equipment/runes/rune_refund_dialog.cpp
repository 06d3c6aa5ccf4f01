/*
 * Plays the sounds of a dialog and shows how much of the runes is refunded. Derived dialogs call
 * ShowRefund, which sets the label and makes one of three groups of objects visible: full refund,
 * partial refund or no runes.
 */
#include "items/equipment/runes/rune_refund_dialog.h"

#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "ui/widgets.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

void RuneRefundDialog::Open()
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    FieldWindow::Open();
}

void RuneRefundDialog::Close()
{
    SoundManager::OneShotSE(Sound::SEID::WindowClose);
    FieldWindow::Close();
}

void RuneRefundDialog::ShowRefund(bool hasRunes)
{
    // The base ratio and the facility's bonus are added as percentage points: 50 + 30 = 80 shows
    // the partial group, while 50 + 50 = 100 or more shows the full one.
    const std::uint32_t percent = GameSettingsHelper::EquipmentChangeRedemptionRuneRatio +
                                  YondelFacilityInstallModel::Get().AddRedemptionRuneRate();
    redemptionRuneLabel->SetText(hasRunes ? TextOf("DIC_EQUIP_CHANGE_MSG_RUNE_FORMAT", percent) : "");
    UIUtility::SetActiveObjects(displayObjectsOnAllRedemption, hasRunes && percent >= 100);
    UIUtility::SetActiveObjects(displayObjectsOnSomeRedemption, hasRunes && percent < 100);
    UIUtility::SetActiveObjects(displayObjectsOnNoRune, !hasRunes);
}

} // namespace yondel
