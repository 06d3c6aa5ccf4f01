/*
 * Runs the exterior editor's view modes, its core menu and the overlays on the yondel's parts.
 * OnAppear subscribes to the model, the inventory and the field and enters CORE. From then on
 * ChangeViewMode decides which panels, labels and touch controls fit the mode, while OnUpdate
 * moves the panels and drives the guide. When a new model is reported, ReloadUIYondel hands its
 * camera to the part selection and recounts the worn parts. Windows opened from the core menu
 * suspend moving the yondel until they close.
 */
#include "yondel/exterior/ui_yondel_exterior_edit.h"

#include "battle/formations/battle_power_utility.h"
#include "characters/menu_models/ui_model_view.h"
#include "core/object_helpers.h"
#include "core/settings/game_settings_helper.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/own_player.h"
#include "input_sound/input/press_gestures.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "menus/badges/badge_manager.h"
#include "menus/game_menu/exterior_slot_dialogs.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/tutorials/tutorial_manager.h"
#include "player/user_flag_keys.h"
#include "shop/ui_shop_window.h"
#include "ui/widget/badge.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/exterior/exterior_guide.h"
#include "yondel/exterior/ui_yondel_exterior_slot_info.h"
#include "yondel/facilities/figures/figure_overlays.h"
#include "yondel/facilities/yondel_warehouse.h"
#include "yondel/parts/placing/ui_yondel_parts_controller.h"
#include "yondel/parts/placing/ui_yondel_parts_edit.h"
#include "yondel/parts/placing/ui_yondel_parts_select_controller.h"
#include "yondel/parts/ui_yondel.h"
#include "yondel/parts/ui_yondel_parts_evolution_info.h"
#include "yondel/parts/ui_yondel_parts_reinforced_menu.h"
#include "yondel/parts/windows/ui_yondel_body_info.h"
#include "yondel/parts/yondel_parts_field_data.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

namespace {

using Editor = UIYondelExteriorEdit;

// Worn parts whose code has no table row are left out, so callers can read each row without a null
// check, but the list may be shorter than equipparts.
std::vector<Row<YondelPartsData>> EquippedParts(const SelfPlayerFieldData& player)
{
    std::vector<Row<YondelPartsData>> parts;
    for (const equip_yondel_parts_struct& part : player.YondelInfo.equipparts)
        if (const auto data = YondelPartsTableHelper::GetItem(part.code)) parts.push_back(data);
    return parts;
}

/// If the player owns two equal parts, starts the tutorial about combining them into a stronger one.
void ExplainStrengthening()
{
    const auto& tutorials = TutorialManager::GetInstance();
    const auto& owned = ItemInventoryModel::Get().YondelPartsInventoryDic();
    // Each entry also counts itself, so a twin exists from a count of 2. With the codes 7, 9 and
    // 7, the first entry already gives 2.
    const auto hasTwin = [&](const auto& entry) {
        return owned.CountWith<&ItemInventoryInfo::ItemCode>(entry.second->ItemCode) > 1;
    };
    if (tutorials && std::ranges::any_of(owned, hasTwin) && !UIYondelAlertRazuz::IsBattleEventStacked() &&
        !WindowManager::IsActiveWindow(WindowIndex::TutorialYondelExterior))
        tutorials->StartMenuTutorial(UserFlagKey::IndexTutorialYondelExteriorStrength);
}

} // namespace

Editor::UIYondelExteriorEdit() : guide(new ExteriorGuide(*this)) {}
Editor::~UIYondelExteriorEdit() = default;

void Editor::OnCreate()
{
    // One axis for each rotate button, in the order of rotateButtons: left, up, down, right. The
    // loop stops at the shorter of the two lists.
    constexpr Vec3 axes[] = {{0, 1, 0}, {-1, 0, 0}, {1, 0, 0}, {0, -1, 0}};
    for (std::size_t i = 0; i < std::min(rotateButtons.size(), std::size(axes)); ++i) {
        rotateButtons[i]->SetActionHoldPress(*this, [this, axis = axes[i]] {
            // The new turn is multiplied from the left, so it goes about the axes of the model's
            // parent. The buttons thus keep their directions however far the model has been
            // turned. While no model is loaded, a press does nothing.
            if (const auto& model = uiYondel->YondelModel)
                model->transform.SetLocalRotation(TurnAbout(axis, 10) * model->transform.LocalRotation());
        });
    }
    uiYondelPartsController = &object.Need<UIYondelPartsController>();
}

void Editor::Open()
{
    WindowBase::Open();
    // This only leaves a request. The guide acts on it in OnUpdate, once the core's model is
    // there.
    guide->OnOpen();
    UpdateYondelPartsEquipCount();
    ExplainStrengthening();
}

void Editor::Close()
{
    guide->DeleteAll();
    // IsOpen must be asked before the base class closes the window. Closing a window that isn't
    // open sends nothing to the server.
    if (IsOpen()) ItemInventoryModel::SendYondelStatus();
    WindowBase::Close();
}

void Editor::OnAppear()
{
    BlurWhileOpen();
    if (const auto& badges = BadgeManager::GetInstance())
        Hear<&This::OnUpdateNewYondelParts>(badges->OnUpdateNewYondelParts);
    Hear<&This::ReloadUIYondel>(uiYondel->NotifyCreateYondelModel);
    Hear<&This::CreateEvolutionUI>(uiYondel->NotifyCreateEvolutionUI);
    // The overlays are rebuilt from the changed inventory, and a selection is dropped because the
    // selected part's item may have changed or gone.
    Hear(ItemInventoryModel::Get().OnUpdateYondelpartsInfos, [this] {
        CreateEvolutionUI();
        if (SelectedParts) OnClickCancel();
    });
    if (const auto& field = FieldManager::GetInstance()) {
        Hear<&This::OnUpdateYondelBody>(field->NotifyUpdateYondelBody);
        Hear<&This::OnUpdateYondelBody>(field->NotifyUpdateYondelCover);
    }
    HearPresets();
    UIUtility::SetActive(invalidInteractiveColliderObject, false);
    // This comes last, since it sets panels, labels and the field menu from whatever mode an
    // earlier appearance left behind.
    ChangeViewMode(VIEW_MODE::CORE);
}

void Editor::OnDisappear()
{
    // These two steps don't need uiYondel, so they also run when the window is being destroyed.
    placing.Stop();
    reinforceEffect.Release();
    if (!uiYondel) return; // the window is being destroyed
    uiYondel->LockIsOperation = false;
    OnClickCancel();
    for (SlidingPanel* panel : Panels()) panel->SnapOut();
    // Takes back the flag that ChangeViewMode sets for the field menu in the CORE, NONE and
    // preview modes.
    WindowManager::SetTemporarilyHideWindow(
        *this, WindowIndex::FieldMenu, false, FieldMenuTemporarilyHideInfo::OpenFieldMenuBar);
}

void Editor::OnUpdate()
{
    for (SlidingPanel* panel : Panels()) panel->Update(object.GetScene().time.delta);
    guide->Update();
}

std::array<SlidingPanel*, 6> Editor::Panels()
{
    // OnUpdate and OnDisappear go through this list. A panel that is missing from it would neither
    // move nor snap out.
    return {&selectedMenu, &reinforcedMenu, &coreMenu, &visiblePreview, &presets, &saveBar};
}

bool Editor::IsModelViewIsLoaded() const { return uiYondel && uiYondel->YondelView; }
bool Editor::IsEvolution() { return ItemInventoryModel::Get().IsReinforceYondelParts(); }
UIButton* Editor::GetConfirmButton() const { return confirmButton.Get(); }
void Editor::ShowThroughView(UIYondelObjectPartsInfo& overlay)
{
    // The view must be loaded by now, because the camera is read at once. An overlay made for an
    // earlier view keeps that view's camera until this is called again.
    overlay.TargetCamera = uiYondel->YondelView->ViewCamera();
}

void Editor::ChangeViewMode(VIEW_MODE mode)
{
    using enum VIEW_MODE;
    // Leaving the preview makes the hidden parts visible again. As the old mode is compared, this
    // also happens when the preview is entered a second time.
    if (std::exchange(currentViewMode, mode) == VISIBLE_PARTS_PREVIEW)
        for (YondelPartsFieldData* part : uiYondel->Parts()) part->object.SetActive(true);
    // For PARTS_MOVE, isPlacing is true and rests is false: the core menu leaves, the edit menu
    // appears and the warning stays as it is. For CORE it is the other way round, and the warning
    // and the label are cleared.
    const bool isPlacing = mode == PARTS_EDIT || mode == PARTS_MOVE, rests = mode == CORE || mode == NONE;
    selectedMenu.SlideOut();
    reinforcedMenu.SlideOut();
    coreMenu.Slide(coreMenuPanel, rests);
    presets.Slide(presetsPanel, mode == SWITCH_BODY);
    saveBar.Slide(savePanel, mode == SWITCH_BODY);
    visiblePreview.Slide(visiblePreviewPanel, mode == VISIBLE_PARTS_PREVIEW);
    UIYondel::SetBlinkParts(SelectedParts.Get(), isPlacing || mode == PARTS_SELECT);
    UIUtility::SetActive(PartsEditMenu, isPlacing);
    // Operation is switched on here but not off in the other modes. PauseTouchFor is what switches
    // it off.
    if (isPlacing || mode == NONE) uiYondel->SetOperation(true);
    if (!isPlacing) {
        UIUtility::SetActive(warningMessage, false);
        UIUtility::SetLabelText(selectedPartsLabel, "");
    }
    if (mode == CORE) OnUpdateNewYondelParts();
    if (mode == CORE || mode == VISIBLE_PARTS_PREVIEW) SoundManager::OneShotSE(Sound::SEID::FacilityCore);
    WindowManager::SetTemporarilyHideWindow(*this, WindowIndex::FieldMenu, rests || mode == VISIBLE_PARTS_PREVIEW,
        FieldMenuTemporarilyHideInfo::OpenFieldMenuBar);
    // This must stay behind the SlideOut calls above, which would send the menu away again.
    if (mode == PARTS_SELECT) OpenSelectedMenu();
}

void Editor::ReloadUIYondel()
{
    // The part that was being edited was destroyed with the old model.
    using enum VIEW_MODE;
    if (currentViewMode == PARTS_SELECT || currentViewMode == PARTS_EDIT || currentViewMode == PARTS_MOVE)
        OnClickCancel();
    // The selection works through the view's camera, so it has to be set up again for each new
    // model.
    object.Need<UIYondelPartsSelectController>().Initialization(
        uiYondel->YondelView->ViewCamera(), *this, *ColliderObject);
    UpdateYondelPartsEquipCount();
}

void Editor::UpdateYondelPartsEquipCount()
{
    if (!OwnPlayer()) return;
    const YondelLevelTableData& level = OrEmpty(OwnPlayer()->YondelLevelData());
    // The order must match equipCountLabels, because the labels are filled by index.
    const std::pair<YondelPartsCategory, std::uint32_t> slots[] = {{YondelPartsCategory::Main, level.mainWeaponSlot},
        {YondelPartsCategory::Sub, level.subWeaponSlot}, {YondelPartsCategory::Armor, level.armorSlot},
        {YondelPartsCategory::Accessory, level.optionSlot}};
    const auto parts = EquippedParts(*OwnPlayer());
    for (std::size_t i = 0; i < std::min(equipCountLabels.size(), std::size(slots)); ++i) {
        const auto isOfIt = [&](Row<YondelPartsData> part) {
            return part->category == static_cast<std::uint32_t>(slots[i].first);
        };
        // With two main weapons worn and a mainWeaponSlot of 4, the first label reads "2 / 4".
        UIUtility::SetLabelText(
            equipCountLabels[i], Format("{0} / {1}", std::ranges::count_if(parts, isOfIt), slots[i].second));
    }
    UIUtility::SetLabelText(battlePowerLabel, std::to_string(BattlePowerUtility::GetYondelBattlePower()));
}

// Gives each worn part an overlay with its evolution state. The overlays are kept and used again,
// so their number grows but doesn't shrink. With five overlays and three parts, the last two are
// switched off. A part that the inventory doesn't know as equipped gets no visible overlay either.
void Editor::CreateEvolutionUI()
{
    reinforceEffect.Release();
    const auto parts = uiYondel->Parts();
    while (evolutionOverlays.size() < parts.size()) evolutionOverlays.emplace_back(&MakeOverlay(ObjectPartsTemplate));
    for (std::size_t i = 0; i < evolutionOverlays.size(); ++i) {
        const auto owned =
            i < parts.size() ? ItemInventoryModel::Get().FindEquipYondelPartBySerial(parts[i]->Serial) : nullptr;
        UIYondelPartsEvolutionInfo& overlay = *evolutionOverlays[i];
        overlay.object.SetActive(bool(owned));
        if (!owned) continue;
        overlay.TargetObject = &parts[i]->transform;
        overlay.Set(*owned, [this, &overlay] {
            // Set before the effect is requested, so that completion releases the handle even if
            // the effect is still on its way.
            overlay.evolutionComplete = WhileAlive(*this, [this] { reinforceEffect.Release(); });
            EffectRootController* root = EffectRootController::FindEffectRoot();
            if (!root) return;
            // The effect loops and has to be ended through reinforceEffect. Completion, the next
            // rebuild of the overlays and OnDisappear all release it.
            root->CreateEffectToController({.id = EffectID::YondelPartsReinforce, .loop = true},
                reinforceEffect.Expect([part = overlay.TargetObject](EffectController& effect) {
                    // The part may be destroyed before the effect arrives, so the target is tested
                    // again here.
                    if (part) Utility::LinkObjectAndLayer(part->object, effect.object);
                }));
        });
    }
}

void Editor::OnUpdateYondelBody()
{
    EffectRootController::CreateOneShotUIEffect(
        {.id = EffectID::UpdateYondelBody}, WhileAlive(*this, [this](EffectController& effect) {
            // The model may still be loading.
            if (!uiYondel->YondelView) return;
            // The effect takes the layer of the view's object and the position of the model's
            // root, so that it appears with the yondel and not with the rest of the interface.
            SetLayerRecursively(effect.object, uiYondel->YondelView->object.layer);
            effect.transform.SetPosition(uiYondel->YondelView->ModelRootTransform().Position());
        }));
}

void Editor::OnUpdateNewYondelParts()
{
    if (const auto& badges = BadgeManager::GetInstance())
        inventoryNewItemBadgeController->SetVisible(badges->NewYondelPartsCount() > 0);
}

void Editor::PauseTouchFor(WindowBase& sideWindow)
{
    uiYondel->SetOperation(false);
    // Opening the same window again must not add a second listener, so this editor's earlier ones
    // are removed first.
    sideWindow.ActionOnClose.RemoveAll(*this);
    sideWindow.ActionOnClose.Add(*this, [this](WindowBase&) { uiYondel->SetOperation(true); });
}

void Editor::OnClickYondelStatus()
{
    WindowManager::CreateAndOpen<UIYondelBodyInfo>(WhileAlive(*this, [this](UIYondelBodyInfo& window) {
        PauseTouchFor(window);
        // Without a body the window still opens, but it is given no data.
        if (const auto body = FieldManager::YondelBodyInfo())
            window.Set(body->Data(), OwnPlayer()->YondelLevelData(), EquippedParts(*OwnPlayer()));
    }));
}

void Editor::OnClickWarehouse()
{
    ShowYondelWarehouse(*this, InventoryTabs::InventoryTabType::YondelParts,
        WhileAlive(*this, [this](UIInventoryWindowBase& inventory) { PauseTouchFor(inventory); }));
}

void Editor::OnClickShop()
{
    constexpr std::uint32_t partsCategory = 100;
    WindowManager::CreateAndOpen<UIShopWindow>(WhileAlive(*this, [this](UIShopWindow& shop) {
        // While the shop is the active window, the guide's NextStep no longer asks the player to
        // go there.
        PauseTouchFor(shop);
        shop.SetUp(GameSettingsHelper::YondelCoreShopCode, partsCategory, {}, {});
    }));
}

void Editor::OnClickOpenFacility()
{
    // The callback captures nothing from the editor, which closes right after this call.
    UIGameMenu::Show([](UIGameMenu& menu) { menu.OpenInterior(); });
    Close();
}

void Editor::OnClickVisiblePartsPreview()
{
    ChangeViewMode(VIEW_MODE::VISIBLE_PARTS_PREVIEW); // this also ends an earlier preview
    // Parts can be hidden only after the mode change, which may have just shown them all. The
    // label's text is set later for the same reason: the mode change empties it.
    for (YondelPartsFieldData* part : uiYondel->Parts()) part->object.SetActive(!part->IsInvisible);
    SetTextKey(selectedPartsLabel, "DIC_YONDEL_VISIBLE_PREVIEW");
}

void Editor::OnClickVisiblePreviewCancel() { ChangeViewMode(VIEW_MODE::CORE); }

} // namespace yondel
