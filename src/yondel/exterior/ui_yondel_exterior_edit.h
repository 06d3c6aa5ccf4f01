/*
 * Declares the exterior editor, which holds the player's selection, the current view mode and the
 * widgets for both. The guide reads this state through the public members and puts its panel into
 * the editor's overlay root with MakeOverlay. Button handlers and server notifications lead to
 * private steps, many of which meet in ChangeViewMode. Overlays, effects and the selected part
 * belong to the model that is shown, so they have to be renewed or dropped when it is replaced.
 */
#pragma once
#include "core/shared.h"
#include "field/effects/effect_handle.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"
#include "yondel/facilities/menus/sliding_panel.h"

namespace yondel {

class ExteriorGuide;
class HoldPressButton;
class ItemInventoryInfo;
class UINotificationBadgeController;
class UIYondel;
class UIYondelExteriorEditDescriptionDialog;
class UIYondelExteriorEditSlotSaveLoadDialog;
class UIYondelExteriorSlotInfo;
class UIYondelFacilityRecommendationInfo;
class UIYondelObjectPartsInfo;
class UIYondelPartsController;
class UIYondelPartsEdit;
class UIYondelPartsEvolutionInfo;
class UIYondelPartsReinforcedMenu;
class YondelPartsFieldData;
struct YondelExteriorSlotInfo;

/// The editor for the yondel's body, cover and parts, and for presets of them. It changes nothing itself: the model is
/// rebuilt when the server has confirmed a change.
class UIYondelExteriorEdit : public WindowBase {
public:
    // In the three modes PARTS_SELECT, PARTS_EDIT and PARTS_MOVE a part is being handled, so a
    // reload of the model cancels them. CORE and NONE both show the core menu, but only CORE
    // refreshes the badge and plays the sound.
    enum class VIEW_MODE {
        PARTS_SELECT,
        PARTS_EDIT,
        PARTS_MOVE,
        PARTS_STORE,
        CORE,
        SWITCH_BODY,
        VISIBLE_PARTS_PREVIEW,
        NONE
    };
    UIYondelExteriorEdit();
    // Defined in the .cpp, because guide can only be deleted where ExteriorGuide is a complete
    // type.
    ~UIYondelExteriorEdit() override;

    // The window carries the same tags as UIYondelCharacter.
    WindowTag GetTags() const override { return WindowTag::Field | WindowTag::Child; }
    void Open() override;
    // Clears the guide before the window closes and, if the window was open, sends the yondel's
    // status.
    void Close() override;
    void OnCreate() override;
    void OnUpdate() override;
    // The guide needs this to tell whether the player is at the core, where a part that isn't worn
    // leads to the shop.
    VIEW_MODE ViewMode() const { return currentViewMode; }
    // False while the model's view is missing. ShowThroughView and ReloadUIYondel read the view
    // without this test, so they must run when it exists.
    bool IsModelViewIsLoaded() const;
    static bool IsEvolution();

    // Called with the player's choice in the inventory or the shop.
    void AddYondelBody(const Shared<ItemInventoryInfo>& item);
    void ChangeYondelCover(const Shared<ItemInventoryInfo>& item);
    // The item is taken by value, so the routine shares ownership of it for as long as it runs.
    Routine AddYondelParts(Shared<ItemInventoryInfo> item, Ref<WindowBase> opener);

    // The part that the player has tapped, and the buttons for it.
    Ref<YondelPartsFieldData> SelectedParts;
    void OnSelectParts(YondelPartsFieldData* part);
    void OnSelectedAnything(SceneObject* tapped);
    void OnClickMoveParts();
    void OnClickStoreParts();
    void OnClickEnable();
    void OnClickInfo();
    void OnSelectedMenuClickBuildUp();
    void OnClickPartsEditConfirm();
    void OnClickCancel();
    UIButton* GetConfirmButton() const;
    const Ref<UIYondelPartsController>& PartsController() const { return uiYondelPartsController; }

    // The buttons in the menu of the yondel's core.
    void OnClickYondelStatus();
    void OnClickWarehouse();
    void OnClickShop();
    void OnClickOpenFacility();
    void OnClickVisiblePartsPreview();
    void OnClickVisiblePreviewCancel();

    // Presets. The view opens when the server has sent the list.
    void OnClickSaveExterior();
    void OnClickSaveCancel();
    void OnClickSaveYondelSlotInfo();
    void OnClickLoadYondelSlotInfo();

    // Created in the constructor and never replaced, so the editor's methods use it without a null
    // check.
    const std::unique_ptr<ExteriorGuide> guide;
    // Can be null in OnDisappear when the window is being destroyed, which is why that method
    // tests it. Other methods expect it to be set.
    Field<Ref<UIYondel>> uiYondel{"uiYondel"};
    Field<Template<UIYondelFacilityRecommendationInfo>> RecommendationTemplate{"RecommendationTemplate"};
    // Makes an overlay below ObjectPartsUIRoot and points it at the camera of the yondel's view. T
    // must derive from UIYondelObjectPartsInfo and be complete where this is called, and the view
    // must be loaded.
    template <class T> T& MakeOverlay(const Field<Template<T>>& from)
    {
        T& overlay = from.Make(&ObjectPartsUIRoot->transform);
        ShowThroughView(overlay);
        return overlay;
    }

private:
    using This = UIYondelExteriorEdit;

    void OnAppear() override;
    void OnDisappear() override;
    void ShowThroughView(UIYondelObjectPartsInfo& overlay);
    // Brings the panels, touch control, labels, blinking and field menu in line with the mode.
    // Changing currentViewMode without it would leave them in the state of the old mode.
    void ChangeViewMode(VIEW_MODE mode);
    // The size is part of the type, so a new panel needs a change here as well as in the list.
    std::array<SlidingPanel*, 6> Panels();
    void OpenSelectedMenu();
    void BeginPlacing(YondelPartsFieldData& part);
    void InstalledParts(const Transform& part, bool isInstalledYondelBody);
    void PartsEditFinish();
    Routine PlaceNewPart(Shared<ItemInventoryInfo> item, bool isJustBought);
    Routine ShopBuyProduction(std::uint64_t itemCode);
    void ReloadUIYondel();
    // Refreshes the battle power too, and does nothing while there is no player.
    void UpdateYondelPartsEquipCount();
    void CreateEvolutionUI();
    // Heard for changes of the body and of the cover, which both play the same effect.
    void OnUpdateYondelBody();
    void OnUpdateNewYondelParts();
    /// Blocks moving the yondel until `sideWindow` has closed.
    void PauseTouchFor(WindowBase& sideWindow);

    void HearPresets();
    void OnUpdateYondelExteriorSlotInfo(const std::vector<YondelExteriorSlotInfo>& slots);
    void OnUpdateYondelExteriorDescription(const YondelExteriorSlotInfo& slot);
    void OnExteriorPreview(const YondelExteriorSlotInfo& slot);
    void ResetPreviewMode();
    void ResetDefaultUI();
    void MarkPanels();

    Field<Ref<SceneObject>> ColliderObject{"ColliderObject"}, ObjectPartsUIRoot{"ObjectPartsUIRoot"},
        invalidInteractiveColliderObject{"invalidInteractiveColliderObject"};
    Field<Ref<SceneObject>> selectedMenuPanel{"selectedMenuPanel"}, coreMenuPanel{"coreMenuPanel"},
        visiblePreviewPanel{"visiblePreviewPanel"}, presetsPanel{"presetsPanel"}, savePanel{"savePanel"},
        PartsEditMenu{"PartsEditMenu"}, reinforcedPanel{"reinforcedPanel"}, hiddenMark{"hiddenMark"},
        shownMark{"shownMark"};
    Field<Ref<UIYondelPartsEdit>> partsEdit{"partsEdit"};
    Field<Ref<UIYondelPartsReinforcedMenu>> ReinforcedEditMenu{"ReinforcedEditMenu"};
    Field<Ref<UIButton>> confirmButton{"confirmButton"}, SelectedMenuBuildUpButton{"SelectedMenuBuildUpButton"};
    Field<Ref<UILabel>> selectedPartsLabel{"selectedPartsLabel"}, warningMessage{"warningMessage"},
        battlePowerLabel{"battlePowerLabel"};
    // UpdateYondelPartsEquipCount fills these by index. With fewer labels, the last categories are
    // left out.
    Field<std::vector<Ref<UILabel>>> equipCountLabels{"equipCountLabels"}; // main weapon, sub weapon, armour, accessory
    Field<Ref<UINotificationBadgeController>> inventoryNewItemBadgeController{"inventoryNewItemBadgeController"},
        buildUpBadge{"selectedMenuBuildupButtonNotificationController"};
    // The order decides the axis that OnCreate gives to each button, so swapping two buttons swaps
    // their turns.
    Field<std::vector<Ref<HoldPressButton>>> rotateButtons{"rotateButtons"}; // left, up, down, right
    Field<Template<UIYondelPartsEvolutionInfo>> ObjectPartsTemplate{"ObjectPartsTemplate"};
    Field<Ref<UIYondelExteriorSlotInfo>> currentSlotInfo{"currentSlotInfo"};
    Field<std::vector<Ref<UIYondelExteriorSlotInfo>>> exteriorSlotInfos{"exteriorSlotInfos"};
    Field<Ref<UIYondelExteriorEditDescriptionDialog>> descriptionDialog{"descriptionDialog"};
    Field<Ref<UIYondelExteriorEditSlotSaveLoadDialog>> saveLoadDialog{"saveLoadDialog"};
    Handlers<&This::OnClickMoveParts, &This::OnClickStoreParts, &This::OnClickEnable, &This::OnClickInfo,
        &This::OnSelectedMenuClickBuildUp, &This::OnClickPartsEditConfirm, &This::OnClickCancel,
        &This::OnClickYondelStatus, &This::OnClickWarehouse, &This::OnClickShop, &This::OnClickOpenFacility,
        &This::OnClickVisiblePartsPreview, &This::OnClickVisiblePreviewCancel, &This::OnClickSaveExterior,
        &This::OnClickSaveCancel, &This::OnClickSaveYondelSlotInfo, &This::OnClickLoadYondelSlotInfo>
        handlers;

    // Starts as NONE until OnAppear enters CORE. ChangeViewMode compares the old value to notice
    // the end of a preview.
    VIEW_MODE currentViewMode = VIEW_MODE::NONE;
    // A panel added here must also be listed in Panels, or it won't be updated each frame.
    SlidingPanel selectedMenu{{0, -420}}, coreMenu{{-420, 0}}, visiblePreview{{0, -300}}, presets{{-700, 0}},
        saveBar{{0, -300}}, reinforcedMenu{{0, -300}};
    // Looked up once in OnCreate, so it can't be used before that.
    Ref<UIYondelPartsController> uiYondelPartsController;
    Ref<YondelPartsFieldData> AttachYondelParts; // a new part that is being placed
    // The index follows uiYondel->Parts(). Overlays beyond the number of parts are inactive and
    // wait to be used again.
    std::vector<Ref<UIYondelPartsEvolutionInfo>> evolutionOverlays;
    // One handle serves all the overlays, so releasing it ends the effect whichever part it was
    // started for.
    EffectHandle reinforceEffect;
    // OnDisappear stops this, so that no placing goes on while the window is hidden.
    Running placing;
    std::uint32_t previewSlot = 0; // 0: the exterior that the yondel wears
    bool awaitsPresets = false;
};

} // namespace yondel
