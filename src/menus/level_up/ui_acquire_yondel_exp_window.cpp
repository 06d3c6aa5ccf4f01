/*
 * Tells the player about experience that the yondel has gained, first with a filling gauge and
 * then, if the level has risen, with an effect, a dialog of the new stats and a message for each
 * unlock. The short Setup reads the old and the new experience from the player's notification and
 * hands them to the long one, which fills the labels and starts either ShowGain or ShowLevelUp.
 * Both routines end in Finish, which clears the notification and closes the window. Levels are
 * looked up from the total experience throughout, so the gauge and the labels follow one table.
 */
#include "menus/level_up/ui_acquire_yondel_exp_window.h"

#include "battle/formations/battle_power_notification_model.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/own_player.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/notices/ui_unlock_message_window.h"
#include "menus/level_up/experience.h"
#include "menus/level_up/ui_level_up_result_dialog.h"
#include "ui/widgets.h"
#include "ui/window/window_routines.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {
namespace {

// Without a row for this experience the result is an empty one, whose nextExp of 0 makes FillGauge
// stop.
const YondelLevelTableData& LevelAt(std::uint32_t exp)
{
    return OrEmpty(DatabaseAsset::GetInstance().GetYondelLevelData(exp));
}

// Takes the levels after the old one up to and including the new one: a rise from 1 to 3 announces
// 2 and 3, but not 1 again. Each message must be closed before the next one opens.
Routine AnnounceUnlocks(std::uint64_t oldLevel, std::uint64_t newLevel)
{
    for (const auto facility :
        All(Master().YondelFacilityTable, From(&YondelFacilityData::evolitionUnlockYondelLevel, oldLevel + 1),
            UpTo(&YondelFacilityData::evolitionUnlockYondelLevel, newLevel))) {
        co_await ShowUntilClosed<UIUnlockMessageWindow>([facility](UIUnlockMessageWindow& window) {
            const char* key = facility->level == 1 ? "DIC_YONDEL_LEVEL_RESULT_UNLOCK_FORMAT1"
                                                   : "DIC_YONDEL_LEVEL_RESULT_UNLOCK_FORMAT2";
            window.Set(*facility, std::string(facility->name), TextOf(key, facility->name));
        });
    }
}

} // namespace

void UIAcquireYondelExpWindow::OnAppear() { UIUtility::SetActive(firstResultWindow, false); }
// Only hides the first window. ShowGain waits for this and then finishes, so the notification is
// cleared there.
void UIAcquireYondelExpWindow::OnClickClose() { UIUtility::SetActive(firstResultWindow, false); }

bool UIAcquireYondelExpWindow::Setup()
{
    const SelfPlayerFieldData* player = OwnPlayer();
    if (!player || !player->YondelExpNotification.IsNeedNotify()) return false;
    FieldManager::ForceSelfMoveStop(false);
    const auto body = ItemInventoryModel::Get().FindYondelBody(player->YondelInfo.main_body_serial);
    const IYondelItemData data = body ? body->Data() : nullptr;
    // Without an old value the new one stands in for it, and the gain is shown as 0.
    const auto [oldExp, newExp] = player->YondelExpNotification;
    return Setup(
        data ? std::optional(data.Icon) : std::nullopt, std::string(data.Name), oldExp.value_or(*newExp), *newExp);
}

bool UIAcquireYondelExpWindow::Setup(
    const std::optional<IconData>& iconData, const std::string& name, std::uint32_t oldExp, std::uint32_t afterExp)
{
    // Keeps the unsigned difference below from wrapping around if the new value is the smaller
    // one.
    afterExp = std::max(afterExp, oldExp);
    const Gain gain{iconData, name, oldExp, afterExp, LevelAt(oldExp), LevelAt(afterExp)};
    const bool hasRisen = gain.afterLevel.level != gain.oldLevel.level;
    UIUtility::SetLabelText(resultNameLabel, name);
    if (resultYondelIcon) iconData ? resultYondelIcon->SetupOnlyIcon(*iconData) : resultYondelIcon->Clear();
    SetTextKey(resultAddExpLabel, "DIC_YONDEL_LEVEL_RESULT_ADD_EXP_FORMAT", afterExp - oldExp);
    UIUtility::SetProgressBarValue(resultExpGauge, GaugeFraction(oldExp, gain.oldLevel));
    UIUtility::SetLabelText(resultLevelLabel, std::to_string(gain.oldLevel.level));
    UIUtility::SetLabelText(resultAfterLevelLabel, std::to_string(gain.afterLevel.level));
    UIUtility::SetActive(resultLevelupAfterLevelObject, hasRisen);
    // After a rise there is nothing to close here, because ShowLevelUp hides the first window
    // itself.
    UIUtility::SetActive(resultCloseButton, !hasRisen);
    UIUtility::SetActive(firstResultWindow, isShowAddExpWindow);
    // An earlier routine must end first, or two of them would drive the same gauge.
    showing.Stop();
    showing = StartRoutine(hasRisen ? ShowLevelUp(gain) : ShowGain(gain));
    return true;
}

Routine UIAcquireYondelExpWindow::ShowGain(Gain gain)
{
    if (isShowAddExpWindow) {
        co_await Seconds(expGaugeStartWaitTime);
        co_await FillGauge(gain);
        co_await Until([this] { return !firstResultWindow->Active(); });
    }
    Finish();
}

Routine UIAcquireYondelExpWindow::ShowLevelUp(Gain gain)
{
    co_await Seconds(expGaugeStartWaitTime);
    if (isShowAddExpWindow) co_await FillGauge(gain);
    co_await Seconds(0.5f);
    // The position is held as a reference and checked in the callback, since the object may be
    // gone by the time the effect exists.
    EffectRootController::CreateOneShotUIEffect({.id = EffectID::YondelLevelupEffect},
        [place = Ref<SceneObject>(resultLevelupEffectPosition)](EffectController& effect) {
            if (place) effect.transform.SetPosition(place->transform.Position());
        });
    co_await Seconds(levelupEffectWaitTime);
    UIUtility::SetActive(firstResultWindow, false);
    co_await ShowUntilClosed<UILevelUpResultDialog>([gain](UILevelUpResultDialog& dialog) {
        dialog.SetUpYondel(
            gain.icon.value_or(IconData{}), gain.name, gain.oldLevel, gain.afterLevel, gain.afterExp - gain.oldExp);
        BattlePowerNotificationModel::Instance().NotifyYondel();
        YondelFacilityInstallModel::Get().UpdateYondelBp();
    });
    // Waits for the stats dialog to be closed, so the messages don't cover it.
    co_await AnnounceUnlocks(gain.oldLevel.level, gain.afterLevel.level);
    Finish();
}

Routine UIAcquireYondelExpWindow::FillGauge(Gain gain)
{
    for (std::uint32_t shown = gain.oldExp; resultExpGauge && shown < gain.afterExp;) {
        const YondelLevelTableData level = LevelAt(shown);
        if (level.nextExp <= shown) break; // there is no higher level
        // Counts the current level too: from level 1 to 3 it is 3, then 2, then 1, so the gauge
        // slows down towards the end.
        const double levelsToGo = double(gain.afterLevel.level) - level.level + 1;
        // With a speed of 1, 3 levels to go, a level of 100 experience and a frame of 0.02
        // seconds, the step is 6.
        const double step =
            expGaugeSpeed * levelsToGo * (level.nextExp - level.totalExp) * object.GetScene().time.delta;
        // At least 1, so that a very short frame still moves on, and at most the rest, so that the
        // sum ends exactly at afterExp.
        shown += TruncateTo<std::uint32_t>(std::clamp<double>(step, 1, gain.afterExp - shown));
        resultExpGauge->SetValue(GaugeFraction(shown, LevelAt(shown)));
        co_await NextFrame();
    }
}

// The player is looked up again, because the routines may have waited for a long time since Setup.
void UIAcquireYondelExpWindow::Finish()
{
    if (SelfPlayerFieldData* player = OwnPlayer()) player->YondelExpNotification.Clear();
    Close();
}

} // namespace yondel
