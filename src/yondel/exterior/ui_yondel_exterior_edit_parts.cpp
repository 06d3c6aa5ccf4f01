/*
 * Lets the player add, select, move, hide, store and build up the parts of a yondel. SelectedParts
 * and currentViewMode are the state that the methods share: a tap or a new part sets them, the
 * menu buttons act on them, and OnClickCancel resets both. For placing, BeginPlacing hands the
 * part to the parts controller, which calls InstalledParts back with its position. Confirming
 * turns the view mode and the controller's placement into a request to the server, and then ends
 * the edit through OnClickCancel.
 */
#include "yondel/exterior/ui_yondel_exterior_edit.h"

#include "battle/formations/battle_power_notification_model.h"
#include "characters/menu_models/ui_model_view.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "core/object_helpers.h"
#include "core/settings/game_settings_helper.h"
#include "field/objects/field_manager.h"
#include "input_sound/sound/sound_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/badges/badge_manager.h"
#include "menus/tutorials/scripts/ui_tutorial_yondel_exterior.h"
#include "resources/wait_for_content.h"
#include "shop/ui_purchase_yondel_parts_info.h"
#include "shop/ui_shop_window.h"
#include "ui/dialog/message_windows.h"
#include "ui/dialog/notices.h"
#include "ui/widget/badge.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"
#include "yondel/exterior/exterior_guide.h"
#include "yondel/facilities/menus/facility_selection.h"
#include "yondel/parts/field_yondel_parts.h"
#include "yondel/parts/placing/ui_yondel_parts_controller.h"
#include "yondel/parts/placing/ui_yondel_parts_edit.h"
#include "yondel/parts/ui_yondel.h"
#include "yondel/parts/ui_yondel_parts_reinforced_menu.h"
#include "yondel/parts/windows/ui_yondel_parts_evolution_confirmation.h"
#include "yondel/parts/windows/ui_yondel_parts_info.h"
#include "yondel/parts/yondel_parts_field_data.h"
#include "yondel/tap_block.h"

namespace yondel {

namespace {

using Editor = UIYondelExteriorEdit;
using enum Editor::VIEW_MODE;

/// To detach a part, the server only needs its serial.
setting_yondel_parts_struct Detaching(std::uint32_t serial)
{
    // Read as x, y, z, w, the direction is the identity quaternion, so even the unused grid holds
    // a valid rotation.
    return {.attach = 0, .parts = {.serial = serial, .grid = {.direction = {0, 0, 0, 1}}}};
}

setting_yondel_parts_struct Attaching(std::uint32_t serial, UIYondelPartsController& placed)
{
    // Both values come from the controller, so BeginPlacing must have started it for the part with
    // this serial.
    return {.attach = 1,
        .parts = {.serial = serial, .movable = placed.IsInstallYondelBody, .grid = placed.GetPartsEditInfo()}};
}

} // namespace

void Editor::AddYondelBody(const Shared<ItemInventoryInfo>& item)
{
    // The request is sent from the answer to the question. Only the serial is captured, so an open
    // question doesn't hold on to the item.
    Ask("DIC_YONDEL_AVATAR_CHANGE_WARNING", [serial = item->Serial] {
        FieldManager::SendRequestYondelEquip(serial);
        BattlePowerNotificationModel::Instance().NotifyYondelDelayed();
    });
}

void Editor::ChangeYondelCover(const Shared<ItemInventoryInfo>& item)
{
    // A cover is requested by its item code, unlike a body or a part, which is requested by its
    // serial.
    FieldManager::SendRequestYondelCover(item->ItemCode);
}

Routine Editor::AddYondelParts(Shared<ItemInventoryInfo> item, Ref<WindowBase> opener)
{
    // The window owns the routine, so the routine ends when the window is destroyed.
    placing.Stop();
    // Stopping the previous routine first matters because both would write SelectedParts and
    // AttachYondelParts. Whether the opener is a shop window is settled here and passed on as a
    // bool, so the new routine doesn't depend on that window staying open. A null opener counts as
    // not just bought.
    placing = StartRoutine(PlaceNewPart(std::move(item), dynamic_cast<UIShopWindow*>(opener.Get()) != nullptr));
    co_await Running(placing);
}

// Places a part that isn't worn yet. Things can change during each wait, so what was true before
// it is checked again after it: the item is looked up in the inventory, the model is tested once
// more, and a selection made in the meantime is cancelled.
Routine Editor::PlaceNewPart(Shared<ItemInventoryInfo> item, bool isJustBought)
{
    constexpr float longestLoad = 30;
    if (SelectedParts) OnClickCancel();
    co_await WaitForContent(longestLoad, [this] { return bool(uiYondel->YondelModel); });
    if (isJustBought) co_await ShopBuyProduction(item->ItemCode);
    const auto owned = ItemInventoryModel::Get().FindEquipYondelPartBySerial(item->Serial);
    if (!owned) co_return;
    co_await FieldYondelParts::PreloadYondelPartsAsync(owned);
    // The model can still be missing after the waits, and the lines below dereference it.
    if (!uiYondel->YondelModel) co_return;
    if (SelectedParts) OnClickCancel(); // tapped while the new part was being loaded
    AttachYondelParts = FieldYondelParts::MakeYondelParts(*owned,
        [](YondelPartsFieldData& part) { part.ColorCtrl = &part.object.Need<CharacterMaterialColorController>(); });
    if (!AttachYondelParts) co_return;

    AttachYondelParts->transform.SetPosition(uiYondel->YondelModel->transform.Position());
    AttachYondelParts->transform.SetParent(&uiYondel->YondelModel->transform);
    SetLayerRecursively(AttachYondelParts->object, uiYondel->YondelModel->layer);
    // This has to come before PlaceInSight, because it tells the controller which part, model and
    // camera to work with.
    BeginPlacing(*AttachYondelParts);
    ChangeViewMode(PARTS_EDIT);
    UIUtility::SetLabelText(selectedPartsLabel, NameWithLevel(*owned->Data()));
    if (auto* tutorial = IfOpen<UITutorialYondelExterior>(WindowIndex::TutorialYondelExterior))
        tutorial->OnSetItemStart();
    // The yondel's origin is on the ground between its feet, where its body hides the part.
    uiYondelPartsController->PlaceInSight();
}

// Moves the yondel aside, plays the purchase action, shows the bought part and moves the yondel
// back. At a speed of 1, each move is given 1 / 1 = 1 second, so with the second for the action
// the scene takes three seconds plus the time that the purchase window needs.
Routine Editor::ShopBuyProduction(std::uint64_t itemCode)
{
    constexpr Vec3 purchaseCorePosition{2.5f, -7.3f, 12};
    constexpr float purchaseCoreLerpSpeed = 1, attentionCoreActionWaitTime = 1;
    uiYondel->SetOperation(false);
    // The lock is set after operation is switched off and released before it is switched on again,
    // so neither SetOperation call is made while the lock is held.
    uiYondel->LockIsOperation = true;
    // The block lasts as long as this local variable, which means across all the waits below, and
    // it also ends if the routine is destroyed early.
    const TapBlock noTaps(invalidInteractiveColliderObject);
    // This must be read before the target is changed, or the way back would lead to the purchase
    // position.
    const Vec3 home = uiYondel->GroundTargetPositionLerp.Get();
    uiYondel->GroundTargetPositionLerp.Set(purchaseCorePosition, purchaseCoreLerpSpeed);
    co_await Seconds(1 / purchaseCoreLerpSpeed);
    uiYondel->YondelCoreObject.RequestPurchaseExteriorAction();
    co_await Seconds(attentionCoreActionWaitTime);
    co_await UIPurchaseYondelPartsInfo::Present(WindowIndex::PurchaseYondelPartsExteriorInfo, itemCode);
    uiYondel->GroundTargetPositionLerp.Set(home, purchaseCoreLerpSpeed);
    uiYondel->YondelCoreObject.RequestIdleAction();
    co_await Seconds(1 / purchaseCoreLerpSpeed);
    uiYondel->LockIsOperation = false;
    uiYondel->SetOperation(true);
}

void Editor::OnSelectParts(YondelPartsFieldData* part)
{
    // While a part is selected, taps on other parts are ignored until the selection is cancelled.
    // In SWITCH_BODY the model may show a stored exterior instead of the worn one, so its parts
    // can't be selected.
    if (!part || SelectedParts || currentViewMode == SWITCH_BODY) return;
    SelectedParts = part;
    SoundManager::OneShotSE(OrEmpty(part->PartsData).uiTappedSe);
    ChangeViewMode(PARTS_SELECT);
}

void Editor::OnSelectedAnything(SceneObject* tapped)
{
    if (tapped != ColliderObject.Get() || currentViewMode == CORE) return;
    // While a part is being placed, the same collider object is in use by the parts controller, so
    // a tap on it must not end the placing.
    if (currentViewMode != PARTS_SELECT && currentViewMode != NONE) return;
    OnClickCancel();
    ChangeViewMode(CORE);
}

void Editor::OpenSelectedMenu()
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    // The inventory record is preferred to the data of the part on the model, which is the
    // fallback when the serial isn't found. SelectedParts must be set before this method is
    // called.
    const auto owned = inventory.FindEquipYondelPartBySerial(SelectedParts->Serial);
    const YondelPartsData& data = OrEmpty(owned ? owned->Data() : SelectedParts->PartsData);
    UIUtility::SetLabelText(selectedPartsLabel, NameWithLevel(data));
    Bounce(&SelectedParts->object);
    // A part with an expiry time gets the reinforced menu instead of the normal one. If that menu
    // doesn't open, the selection is cancelled, so that no part stays selected without a menu.
    if (owned && owned->EvolutionExpirdAt != 0) {
        ReinforcedEditMenu->Set(owned->Serial, data, true, owned->EvolutionExpirdAt);
        ReinforcedEditMenu->onBuildUp = [this] { OnSelectedMenuClickBuildUp(); };
        return ReinforcedEditMenu->Open() ? reinforcedMenu.SlideIn(reinforcedPanel) : OnClickCancel();
    }
    selectedMenu.SlideIn(selectedMenuPanel);
    buildUpBadge->SetVisible(inventory.IsCanEvolutionYondelParts(data.evolutionCostCode, 0));
    UIUtility::SetActive(hiddenMark, SelectedParts->IsInvisible);
    UIUtility::SetActive(shownMark, !SelectedParts->IsInvisible);
    UIUtility::SetActive(SelectedMenuBuildUpButton, data.evolutionCode != 0);
}

void Editor::BeginPlacing(YondelPartsFieldData& part)
{
    SelectedParts = &part;
    uiYondel->YondelEditOperation(true);
    uiYondelPartsController->Begin(*ColliderObject, part, *uiYondel->YondelModel, uiYondel->YondelView->ViewCamera(),
        std::bind_front(&This::InstalledParts, this));
    partsEdit->Set(*uiYondelPartsController);
    // The button starts enabled; from then on InstalledParts switches it according to the
    // distance.
    UIUtility::EnableButton(confirmButton, true);
}

void Editor::OnClickMoveParts()
{
    if (!SelectedParts) return;
    BeginPlacing(*SelectedParts);
    // OnClickCancel enables PositionCtrl again and calls SwitchYondelPartsCollider(true), so a
    // move has to end through it, whether it is confirmed or not.
    if (auto* collider = SelectedParts->object.Get<MeshCollider>()) collider->SetEnabled(false);
    if (SelectedParts->PositionCtrl) SelectedParts->PositionCtrl->SetEnabled(false);
    ChangeViewMode(PARTS_MOVE);
}

void Editor::InstalledParts(const Transform& part, bool isInstalledYondelBody)
{
    // Only the distance decides whether the player can confirm. With a limit of 3, a part at
    // distance 2 that isn't on the body brings up a warning but can be confirmed, while a part at
    // exactly 3 is too far. If both conditions fail, the distance message is shown.
    const bool isNear = glm::distance(part.Position(), uiYondel->YondelModel->transform.Position()) <
                        static_cast<float>(GameSettingsHelper::YondelPartsInstallLimitDistance.Value());
    UIUtility::EnableButton(confirmButton, isNear);
    UIUtility::SetActive(warningMessage, !isNear || !isInstalledYondelBody);
    SetTextKey(warningMessage, isNear ? "DIC_YONDEL_ON_THE_PARTS" : "DIC_YONDEL_PARTS_DISTANCE");
}

void Editor::OnClickStoreParts()
{
    if (!SelectedParts) return;
    // The mode has to be set first, because OnClickPartsEditConfirm chooses the request by it.
    ChangeViewMode(PARTS_STORE);
    OnClickPartsEditConfirm();
}

void Editor::OnClickPartsEditConfirm()
{
    if (!SelectedParts) return;
    const std::uint32_t serial = SelectedParts->Serial;
    switch (currentViewMode) {
    case PARTS_EDIT:
        // The server expects a record for the replaced part first, even if there is none.
        FieldManager::SendRequestYondelPartsEquip({Detaching(0), Attaching(serial, *uiYondelPartsController)});
        BadgeManager::CheckYondelPart(serial);
        break;
    case PARTS_MOVE:
        FieldManager::SendRequestYondelPartsEquip({Attaching(serial, *uiYondelPartsController)});
        break;
    case PARTS_STORE:
        FieldManager::SendRequestYondelPartsEquip({Detaching(serial)});
        break;
    default:
        return;
    }
    // The requests above need the mode and the controller's placement. OnClickCancel resets the
    // one and ends the other, so it has to come after them.
    OnClickCancel();
    BattlePowerNotificationModel::Instance().NotifyYondelDelayed();
}

void Editor::OnClickCancel()
{
    // This has to happen before PartsEditFinish clears SelectedParts. Without a selection the
    // method still resets the view, so it can be called in any state.
    if (SelectedParts && SelectedParts->PositionCtrl) SelectedParts->PositionCtrl->SetEnabled(true);
    uiYondel->SwitchYondelPartsCollider(true);
    ChangeViewMode(NONE);
    PartsEditFinish();
}

void Editor::PartsEditFinish()
{
    SelectedParts = nullptr;
    // AttachYondelParts is set only for a new part, so a worn part that was selected or moved is
    // not deleted here. Both pointers are cleared before the object is deleted, so that neither is
    // left pointing at it.
    if (const auto part = std::exchange(AttachYondelParts, nullptr)) {
        part->DeleteThisObject();
        guide->SetRecommendation(false);
        guide->ChangeRecommendationTarget();
    }
    uiYondel->YondelEditOperation(false);
    if (uiYondelPartsController) uiYondelPartsController->End();
}

void Editor::OnClickEnable()
{
    if (!SelectedParts) return;
    // The message describes the state after the change: for a hidden part wasHidden is true, so
    // false is sent as the new invisible state and the message for a visible part is shown.
    const bool wasHidden = SelectedParts->IsInvisible;
    FieldManager::SendRequestYondelPartsInvisbile(SelectedParts->Serial, !wasHidden);
    UIWarningMessageWindow::OpenWarningMessageWindow(
        TextOf(wasHidden ? "DIC_YONDEL_PARTS_VISIBLE_MESSAGE" : "DIC_YONDEL_PARTS_INVISIBLE_MESSAGE"));
    OnClickCancel();
}

void Editor::OnClickInfo()
{
    if (!SelectedParts) return;
    // The part is captured at the click, so a later change of SelectedParts doesn't change what
    // the window shows. If the part is gone when the window is ready, the window closes itself.
    WindowManager::CreateAndOpen<UIYondelPartsExteriorInfo>(
        WhileAlive(*this, [this, part = SelectedParts](UIYondelPartsExteriorInfo& window) {
            PauseTouchFor(window);
            if (part)
                window.Set(*part, true);
            else
                window.Close();
        }));
}

void Editor::OnSelectedMenuClickBuildUp()
{
    // This also serves as the build-up action of the reinforced menu. The inventory record is kept
    // for the window, so the selection may change before it opens, but whether the part is worn is
    // looked up only then.
    const auto owned =
        SelectedParts ? ItemInventoryModel::Get().FindEquipYondelPartBySerial(SelectedParts->Serial) : nullptr;
    if (!owned) return;
    WindowManager::CreateAndOpen<UIYondelPartsEvolutionConfirmation>(
        WhileAlive(*this, [this, owned](UIYondelPartsEvolutionConfirmation& window) {
            PauseTouchFor(window);
            window.Set(owned->Serial, owned->ItemCode, ItemInventoryModel::Get().IsEquipmentParts(owned->Serial));
        }));
}

} // namespace yondel
