/*
 * Runs the panel for a lost battle and the question asked before running away.
 * UIBattleLoseWindow::Init fills in the price and starts a countdown, and from then on the buttons
 * and the countdown compete: whichever comes first decides. Giving up and reviving lead into each
 * other's dialogs, both of which work with the stone count taken in Init. Revive marks the panel
 * as recovering and hides it, while the other ways out go through Finish. UIBattleEscapeWindow
 * keeps its own object active only until its question is answered.
 */
#include "battle/results/ui_battle_lose_window.h"

#include "battle/battle_object_data.h"
#include "battle/hud/hud_utility.h"
#include "core/game_time.h"
#include "core/ui_utility.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_request.h"
#include "field/effects/effect_root_controller.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/string_table_helper.h"
#include "net/messages.h"
#include "protocol/battle.h"
#include "resources/window_index.h"
#include "shop/common_purchase_dialog.h"
#include "social/talk/real_time_talk_manager.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIBattleLoseWindow::Init(const DataResultLose& result)
{
    if (IsMove()) return DeleteEffectObject(); // the player hasn't answered the last defeat yet
    ClearFightEffects();
    isRecovering = false;
    ShowEffect(EffectID::BattleLose, 400);
    Begin();
    // Both amounts are kept as they are at this moment, and the buttons compare them later without
    // counting again. With a price of 5 and 3 stones, the 3 is printed in red; with 5 stones it
    // keeps the label's colour.
    useStone = result.recover_expense;
    haveStone = ItemInventoryModel::Get().GetStoneCount();
    descriptionLabel->SetText(TextOf("DIC_BATTLE_RESURRECTION_MESSAGE", useStone) +
                              Format(haveStone < useStone ? "[ff0000]{0}[-]" : "{0}", haveStone));
    mayContinue = result.type == enum_battle_losetype::dead_allcharacter;
    UIUtility::SetActive(objContinue, mayContinue);
    UIUtility::SetActive(objNotContinue, !mayContinue);
    StartRoutine(CountDown(result.timeout));
}
// The rest is divided as whole numbers, so with a timeout of 30000 the label says 27 after 2500
// have passed and 0 during the last second. The loop also ends once IsMove no longer holds, so
// Finish is reached in either case.
Routine UIBattleLoseWindow::CountDown(std::uint64_t timeout)
{
    const std::uint64_t end = GameTime::Now().time + timeout;
    for (std::uint64_t now; IsMove() && (now = GameTime::Now().time) < end;) {
        SetTextKey(timeoutLabel, "DIC_INFO_BATTLE_DEFEAT_LEFT_SECOND", (end - now) / 1000);
        co_await NextFrame();
    }
    Finish();
}
// The purchase dialog is a window of its own and would stay open after this panel has gone, for
// instance when the time runs out while the player is still deciding.
void UIBattleLoseWindow::OnDisappear()
{
    if (WindowManager::IsActiveWindow(WindowIndex::CommonPurchaseDialog))
        WindowManager::Delete(WindowIndex::CommonPurchaseDialog);
    FinishPanel::OnDisappear();
}

void UIBattleLoseWindow::OnGiveUpButton()
{
    DeleteEffectObject();
    OpenRizainWindow();
}
void UIBattleLoseWindow::OnRetryButton()
{
    DeleteEffectObject();
    if (haveStone >= useStone) return OpenPurchase();
    Tell("DIC_CMN_STONE_NOT_ENOUGH", {.asker = &WhileHearing()});
}

// Without a choice to offer, giving up takes effect at once. Otherwise the second answer leads to
// the purchase, and cancelling the purchase leads back here, so the player can go back and forth
// until the countdown ends.
void UIBattleLoseWindow::OpenRizainWindow()
{
    if (!mayContinue || haveStone < useStone) return Finish();
    CommonDialogManager::Open_TwoEditedText(
        {TextOf("DIC_RESULT_LOSE_CONF_MSG"), &WhileHearing()}, TextOf("DIC_CMN_YES"), TextOf("DIC_RESULT_LOSE_REBORN"),
        [this] { Finish(); }, [this] { OpenPurchase(); });
}
void UIBattleLoseWindow::OpenPurchase()
{
    WindowManager::CreateAndOpen<&CommonPurchaseDialog::SetUp>(
        CommonPurchaseDialog::Question{.title = TextOf("DIC_BATTLE_RESURRECTION_FINAL_TITLE"),
            .description = TextOf("DIC_BATTLE_RESURRECTION_FINAL_DESCRIPTION", useStone),
            .buyText = TextOf("DIC_CMN_YES"),
            .cancelText = TextOf("DIC_CMN_NO"),
            .onBuy = WhileAlive(WhileHearing(), [this] { Revive(); }),
            .onCancel = WhileAlive(WhileHearing(), [this] { OpenRizainWindow(); })});
}
void UIBattleLoseWindow::Revive()
{
    // The countdown may have finished the panel while the purchase dialog was open; a late answer
    // must not revive anyone.
    if (!IsMove()) return;
    // Set before the object is hidden, so that IsRecovering already tells a revival from a
    // surrender when the panel disappears.
    isRecovering = true;
    object.SetActive(false);
    ClearFightEffects();
    if (auto* root = EffectRootController::FindEffectRoot())
        for (BattleObjectData* fighter : FightersById())
            if (fighter->IsSelf() || fighter->IsNpcPlayer())
                root->CreateTransformEffectToController(
                    {.id = EffectID::BattleResuscitation}, EffectAttachment::To(*fighter));
    SoundManager::OneShotSE(Sound::SEID::BattleResuscitation);
    if (CameraComponent* camera = CameraUtil::FindCameraComponent()) camera->Stop = false;
}

void UIBattleEscapeWindow::Init(bool isEnigmaMode)
{
    if (CommonDialogManager::IsCommonDialogOpened()) return;
    // The same action serves the answer "no" and a forced close of the dialog. Without the second,
    // this object would stay active with no question on the screen.
    const auto cancel = WhileAlive(*this, [this] { ClickCancelButton(); });
    CommonDialogManager::AddForceCloseAction(cancel);
    AskYesNo(isEnigmaMode ? "DIC_RESULT_ESCAPE_INFO_ENIGMA" : "DIC_RESULT_ESCAPE_INFO",
        {.yes = [this] { ClickEscapeButton(); }, .no = cancel, .asker = &WhileHearing()});
}
// Only sends the request and hides the panel in the same way as a cancel; nothing here waits for
// the server's reply.
void UIBattleEscapeWindow::ClickEscapeButton()
{
    constexpr std::uint32_t escapeTalk = 39;
    Sender().Send(C2A_request_battle_escape{});
    ClickCancelButton();
    RealTimeTalkManager::Request(escapeTalk);
}

} // namespace yondel
