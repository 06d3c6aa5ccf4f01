/*
 * Runs the start and end of a result page: Begin marks it as moving, and the first confirmation
 * shrinks it and clears that mark after a delay.
 */
#include "menus/level_up/stages/result_stage.h"

#include "core/object_helpers.h"
#include "core/settings/game_config.h"
#include "ui/widgets.h"

namespace yondel {

void ResultStage::Begin()
{
    isMove = true;
    isConfirmed = false;
    SwitchConfirmButtonActive(!Config::GetGameConfig().AutoResultSpeed);
}

void ResultStage::SwitchConfirmButtonActive(bool active) { UIUtility::SetActive(confirmObject, active); }

void ResultStage::OnConfTap()
{
    // The tap and the timer can both arrive; only the first one after Begin gets through, so
    // OnConfirmed runs once.
    if (std::exchange(isConfirmed, true)) return;
    SwitchConfirmButtonActive(false);
    OnConfirmed();
    TweenScale::Begin(object, scaleSeconds, Vec3(0));
    Delay(*this, secondsAfterConfirm, [this] { isMove = false; });
}

} // namespace yondel
