#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "protocol/enums.h"
#include "protocol/items_forward.h"
#include "protocol/structs_forward.h"
#include "ui/window/window_base.h"
#include "yondel/facilities/facility_editor_widgets.h"
#include "yondel/facilities/menus/sliding_panel.h"

namespace yondel {

class BeastFloor;
class CoreObjectData;
class FacilityCamera;
class FacilityFloor;
class FacilityGuides;
class FacilityMove;
class FacilityNpcs;
class FacilityObjectData;
class FacilityPresentations;
class FacilitySelection;
class FacilityTouches;
class ItemInventoryInfo;
class ListingShopObjectData;
class ModelLoads;
class NpcTalks;
class UIYondelObjectPartsInfo;

/// The editor for the facilities inside the yondel, which shows one floor at a time. This class holds the parts that do
/// the work; tutorials access them, too. Unless the settings say otherwise, all models are kept for the next opening.
class UIYondelFacilityEdit : public WindowBase, public FacilityEditorWidgets {
public:
    static constexpr std::uint32_t lastLevelWithoutAnimaEnhance = 15;
    UIYondelFacilityEdit();
    ~UIYondelFacilityEdit() override;

    WindowTag GetTags() const override
    {
        return WindowTag::Field | WindowTag::Child | WindowTag::FrequentlyUsedFieldUI;
    }
    void Open() override;
    void Close() override;
    /// False while the editor is only hidden behind another menu.
    bool IsClosed() const { return isClose; }
    void OnUpdate() override;

    /// Called with a facility that the player has chosen in the inventory or bought in the shop.
    bool OnSelectedItemFromOutSide(const Shared<ItemInventoryInfo>& item, WindowBase* opener);
    FacilityObjectData* SelectedFacilityObject() const;
    void SetSelectedFacilityObject(FacilityObjectData* facility);
    /// Does nothing without an editor.
    static void ClearSelection();
    bool IsProductEquipmentFacility() const;
    /// Whether a facility with this effect is on the floor that is being shown.
    bool HasFacility(enum_yondelfacility_effect_type::type effect) const;
    /// Selects the first facility with this effect.
    void SelectFacility(enum_yondelfacility_effect_type::type effect);
    void ChangeFloorToFacilityExist(std::uint32_t facilitySerial);
    /// Called when beasts have been released, which may be on the beast floor.
    void CheckIsBeastDeleted(const std::vector<std::uint32_t>& serials);
    void RemakeNpcAll(bool isStart);
    bool IsRemakeNpcNextTime = false;
    static Row<PersonTableData> GetFacilityRazuzPersonData();
    /// The base codes of all facilities that the player owns, each with the value 0.
    static std::map<std::uint64_t, std::uint32_t> GetInventoryFacilityLevelDic();

    void SetActiveFacilityUI(bool active);
    /// Also opens the core's menu. Does nothing while a facility is selected.
    void OpenTopMenu();
    void CloseTopMenu();
    void CloseCoreMenu();
    UIButton* GetButtonDecision() const;
    UIButton* GetCoreShopButton() const;

    void OnClickClose();
    void OnClickExteriorOpen();
    void OnClickInventoryOpen() { OpenFacilityInventory({}); }
    void OnClickLumpCollect();
    void OnClickUpFloor();
    void OnClickDownFloor();
    void OnClickBeastFloor();
    void OnClickAdventurerGuideOpen();
    void OnClickAdventurerGuideOpenForTutorial();
    void OnClickRazuzGuideOpen();
    void OnCoreMenuClickShop();
    void OnCoreMenuClickWarehouse();
    void OnClickTurnRight();
    void OnClickTurnLeft();
    void OnClickTurnUp();
    void OnClickTurnDown();
    void OnMoveMenuDecision();
    void OnMoveMenuCancel();
    void OnMoveMenuTurnRight();
    void OnMoveMenuTurnLeft();

    // Used by the editor's parts.
    const std::unique_ptr<FacilityCamera> camera;
    const std::unique_ptr<FacilityFloor> floor;
    const std::unique_ptr<CoreObjectData> CoreObjectInfo;
    const std::unique_ptr<FacilitySelection> selection;
    const std::unique_ptr<FacilityMove> move;
    const std::unique_ptr<FacilityGuides> guides;
    const std::unique_ptr<ListingShopObjectData> ListingShopObjectInfo;
    const std::unique_ptr<FacilityNpcs> npcs;
    const std::unique_ptr<NpcTalks> talks;
    const std::unique_ptr<BeastFloor> beasts;
    const std::unique_ptr<FacilityPresentations> presentations;

    template <class T> T& MakeOverlay(const Field<Template<T>>& from)
    {
        T& overlay = from.Make(&ObjectPartsUIRoot->transform);
        ShowThroughView(overlay);
        return overlay;
    }
    void OnLoadGround(SceneObject& ground);
    void OnFacilityListUpdated();
    void UpdateCoreModel();
    void UpdateBeastFloorButton();
    static void OpenFacilityInventory(std::function<void(WindowBase&)> then);
    static void OpenCoreShop(std::optional<std::uint64_t> recommendedCode);

private:
    using This = UIYondelFacilityEdit;

    /// Closes the editor, except during a presentation, whose notices would never come.
    void OnBackKey();
    void OnAppear() override;
    void OnDisappear() override;
    void ShowFloor();
    void DeleteAll();
    void HearFacilities();
    void HearWork();
    void HearFigures();
    void ShowThroughView(UIYondelObjectPartsInfo& overlay);
    void OpenCoreMenu();
    void UpdateFacilityShopBadgeStatus();
    void UpdateGuideButtons();
    void StartTutorial();
    Routine CreateUnrecievedHistoryRewardList();
    void RemakeAll();
    bool HasLevelChanged() const;
    void OnUpdateFacilityInstall();
    void OnUpdateYondelFacility(const std::vector<yondel_facility_diff_struct>& diffs);
    void OnUpdateOtherItemInventoryInfo();
    void OnResponceTakeTraininFacility(const A2C_response_take_training_facility& reply);

    Handlers<&This::OnClickClose, &This::OnClickExteriorOpen, &This::OnClickInventoryOpen, &This::OnClickLumpCollect,
        &This::OnClickUpFloor, &This::OnClickDownFloor, &This::OnClickBeastFloor, &This::OnClickAdventurerGuideOpen,
        &This::OnClickRazuzGuideOpen, &This::OnCoreMenuClickShop, &This::OnCoreMenuClickWarehouse,
        &This::OnClickTurnRight, &This::OnClickTurnLeft, &This::OnClickTurnUp, &This::OnClickTurnDown,
        &This::OnMoveMenuDecision, &This::OnMoveMenuCancel, &This::OnMoveMenuTurnRight, &This::OnMoveMenuTurnLeft>
        handlers;
    BackKey<&This::OnBackKey> backKey;

    const std::unique_ptr<FacilityTouches> touches;
    const std::unique_ptr<ModelLoads> CoreModelLoader;
    SlidingPanel coreMenu{{-420, 0}};
    std::uint32_t CoreModelID = 0; // the model of the core that is being shown
    bool isClose = true, IsRemakeAll = false;
};

} // namespace yondel
