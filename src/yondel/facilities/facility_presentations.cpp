/*
 * Plays two timed sequences in the facility editor: one after the yondel has gained experience,
 * one after a facility has been bought. The level-up routine first waits for the purchase routine,
 * while a purchase made during a level-up skips its own sequence and goes straight to placing the
 * facility. Tap blocks and camera close-ups are locals of the routines, so they end with the
 * routine that holds them, whether it finishes or is stopped.
 */
#include "yondel/facilities/facility_presentations.h"

#include "core/object_helpers.h"
#include "menus/level_up/ui_acquire_yondel_exp_window.h"
#include "menus/tutorials/tutorial_manager.h"
#include "player/user_flag_keys.h"
#include "shop/ui_purchase_yondel_parts_info.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_routines.h"
#include "yondel/facilities/figures/facility_guides.h"
#include "yondel/facilities/floor/facility_camera.h"
#include "yondel/facilities/floor/facility_floor.h"
#include "yondel/facilities/menus/facility_move.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/tap_block.h"

namespace yondel {

namespace {

constexpr Vec3 levelupAttentionGroundCameraPosition{0, 22, -18}, attentionCoreCameraPosition{0, 13, -18};
constexpr float startFloorLevelUpEffectTime = 0.1f, floorLevelUpEffectLoopTime = 0.5f, cameraWaitTime = 1,
                attentionCoreActionWaitTime = 1, longestGroundLoad = 10;

bool IsInTheWay(WindowIndex index)
{
    using enum WindowIndex;
    // AcquireYondelExpWindow is in the list although the level-up sequence opens it itself: one
    // left over from an earlier notice has to close before the next one opens.
    return index == YondelPartsInfo || index == ShopWindow || index == AcquireYondelExpWindow ||
           index == EvolutedYondelPartsInfo || index == WarningMessageWindow;
}

} // namespace

void FacilityPresentations::Stop()
{
    levelUp.Stop();
    purchase.Stop();
    // ReformFloors makes these two calls as its last steps. A routine stopped halfway does not get
    // that far, so they are made here too.
    editor.floor->OnFinishLevelupProduction();
    editor.floor->DeleteFloorModelUpdateEffect();
}

void FacilityPresentations::StartLevelUp(std::uint32_t oldLevel)
{
    if (IsLevelUpRunning()) Stop();
    levelUp = editor.StartRoutine(UpdateYondelExpNotify(oldLevel));
}

Routine FacilityPresentations::UpdateYondelExpNotify(std::uint32_t oldLevel)
{
    // Both presentations move the camera and put it back, so they must not overlap.
    co_await purchase;
    while (WindowManager::IsActiveWindow(IsInTheWay)) co_await Seconds(1);
    // Taps are blocked from here on and not during the waits above, where the player may still
    // have to close the windows being waited for.
    const TapBlock noTaps(editor.invalidInteractiveColliderObject);
    editor.guides->SetRecommendation(false);
    co_await ShowUntilClosed<UIAcquireYondelExpWindow>([](UIAcquireYondelExpWindow& window) {
        if (!window.Setup()) window.Close();
    });

    const Row<YondelLevelTableData> level = editor.floor->YondelLevelData;
    // The flag belongs to the level reached, so levels jumped over are not looked up. Going from 4
    // to 6 gives a difference of 2 and reforms the floors whatever the flag says; going from 4 to
    // 5 gives 1 and leaves it to the flag.
    if (level->isLevelupProduction || level->level - oldLevel > 1) {
        co_await ReformFloors();
        Tell("DIC_YONDEL_FACILITY_UNLOCK_BLOCK_MESSAGE");
        co_await DialogClosed();
    } else {
        editor.UpdateCoreModel();
        editor.floor->SetupGround();
    }
    if (!level->levelupMessage.empty()) {
        CommonDialogManager::Open_Ok(std::string(level->levelupMessage));
        co_await DialogClosed();
    }
    if (const auto& tutorials = TutorialManager::GetInstance()) {
        tutorials->StartMenuTutorial(UserFlagKey::IndexTutorialYondelLevelUp);
        if (oldLevel == UIYondelFacilityEdit::lastLevelWithoutAnimaEnhance)
            tutorials->StartMenuTutorial(UserFlagKey::IndexTutorialAnimaEnhance);
    }
}

Routine FacilityPresentations::ReformFloors()
{
    FacilityFloor& floor = *editor.floor;
    co_await Seconds(startFloorLevelUpEffectTime);
    // The close-up lasts until this routine returns, so it is over before UpdateYondelExpNotify
    // shows its message.
    const FacilityCamera::CloseUp closeUp(*editor.camera, levelupAttentionGroundCameraPosition);
    co_await Seconds(cameraWaitTime);
    floor.OpenFloorModelUpdateEffect();
    co_await Seconds(FacilityFloor::floorLevelUpEffectOpenTime);
    // Set before SetupGround because the wait below watches for it to be cleared. That wait gives
    // up after 10 seconds, so a ground that does not finish loading cannot hold up the sequence
    // and its tap block for good.
    floor.isReleasingBlocks = true;
    floor.SetupGround();
    editor.UpdateCoreModel();
    co_await WaitAtMost(longestGroundLoad, [&floor] { return !floor.isReleasingBlocks; });
    co_await Seconds(floorLevelUpEffectLoopTime);
    floor.KickFloorModelUpdateEffectTrigger();
    co_await Seconds(FacilityFloor::floorLevelUpEffectCloseTime);
    floor.OnFinishLevelupProduction();
    floor.DeleteFloorModelUpdateEffect();
}

void FacilityPresentations::StartPurchaseDirection(Shared<ItemInventoryInfo> item)
{
    // The level-up sequence may be holding the camera and the tap block, so the facility is placed
    // without a second close-up.
    if (IsLevelUpRunning()) return editor.move->StartInstallationMode(item);
    purchase.Stop();
    purchase = editor.StartRoutine(PurchaseDirection(std::move(item)));
}

Routine FacilityPresentations::PurchaseDirection(Shared<ItemInventoryInfo> item)
{
    const TapBlock noTaps(editor.invalidInteractiveColliderObject);
    const FacilityCamera::CloseUp closeUp(*editor.camera, attentionCoreCameraPosition);
    co_await Seconds(cameraWaitTime);
    editor.CoreObjectInfo->RequestPurchaseAction();
    co_await Seconds(attentionCoreActionWaitTime);
    co_await UIPurchaseYondelPartsInfo::Present(WindowIndex::PurchaseYondelPartsInfo, item->ItemCode);
    editor.CoreObjectInfo->RequestIdleAction();
    // The tap block and the close-up are still in place during this call. They end right after it,
    // when the locals of the routine are destroyed.
    editor.move->StartInstallationMode(item);
}

} // namespace yondel
