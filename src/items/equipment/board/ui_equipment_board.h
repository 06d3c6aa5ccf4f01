#pragma once
#include "field/effects/effect_handle.h"
#include "items/equipment/board/board_pan_and_zoom.h"
#include "items/equipment/board/board_parts.h"
#include "items/equipment/board/board_requests.h"
#include "items/equipment/equipment_inventory_info.h"
#include "ui/window/field_window.h"

#include "engine/object_template.h"

#include <map>

namespace yondel {

class UIEquipmentBoardConfirmDialog;
class UIRuneListView;
class UIRuneStatusPopup;
class UIStackItemCount;

/// The rune board of an item, on which the player opens slots. The board of an item that nobody wears can only be
/// looked at. The layout places the slots: `slotRoot` has an "EquipmentSlot_N" for each slot code that it knows. A
/// board with other codes is arranged as a whole.
class UIEquipmentBoard : public FieldWindow, public BoardPanAndZoom {
public:
    using Equipment = Shared<EquipmentInventoryInfo>;

    /// Opens the board from the character window, with the tutorial that explains boards.
    static void OpenWorn(const Equipment& equipment, const Shared<CharacterInventoryInfo>& wearer);
    void Set(Equipment equipment);

    /// With `dryRun` the server only says what opening the slot would cost; a dialog then shows it.
    void SendEquipmentBoardRequest(std::uint32_t slotCode, bool dryRun, std::uint32_t campaignCode);
    /// Opens these slots and all slots on the way to them.
    void StartAutoEquipment(std::vector<std::uint32_t> targetSlotCodes);

    void OnClickButtonRuneEffect();
    void OnClickCheckbox();
    void OpenRuneEasySetWindow();

    // Used by the tutorials.
    /// 0 is the centre. None for a slot that isn't shown.
    SceneObject* GetSlotObject(std::uint32_t slotCode) const;
    bool IsDrowLineing() const { return !lineDrawing.Done(); }
    Event<UIEquipmentBoardConfirmDialog&> onOpenConfirmDialog;
    Event<EffectController&> onCreateEffect;
    Equipment inventoryInfo;

    void OnCreate() override;
    void OnUpdate() override;

private:
    using Purpose = BoardRequests::Purpose;
    using Line = UIEquipmentBoardRelationLine;

    void OnAppear() override;
    void OnDisappear() override;
    void FollowInventory();
    void OnWearerUpdated();
    const EquipmentBoardInfo& Board() const { return *inventoryInfo->equipmentBoardInfo; }
    Row<CampaignData> RunningCampaign() const;
    bool TakesTaps() const;

    void OnSlotClick(std::uint32_t slotCode);
    void Send(Purpose purpose, std::vector<std::uint32_t> slotCodes, std::uint32_t campaignCode);
    void OnAnswered(const BoardRequests::Request& request, const BoardRequests::Reply& reply);
    void ShowTrial(const BoardRequests::Request& request, const BoardRequests::Reply& reply);
    void OpenConfirmDialog(std::uint32_t slotCode, std::vector<std::uint32_t> openSlots, std::uint32_t result);

    // Draws the board.
    void Redraw();
    void PlaceSlots();
    void SetupSlots();
    void SetupLines();
    void UpdateAwakeLabel();
    Routine DrawLine(std::vector<std::uint32_t> openedSlots, bool isEasySet);
    Routine GrowLine(std::uint32_t parentCode, std::uint32_t slotCode, float duration);
    Routine ShakeEffect(std::uint32_t slotCode);
    void StopDrawing();

    Field<Ref<SceneObject>> slotRoot{"slotRoot"};
    Field<Ref<UIEquipmentBoardCenterSlot>> centerSlot{"centerSlot"};
    Field<Template<UIEquipmentBoardSlot>> slotTemplate{"slotTemplate"};
    Field<Template<Line>> relationLineTemplate{"relationLineTemplate"};
    Field<Template<UIRuneStatusPopup>> statusPopupTemplate{"statusPopupTemplate"};
    Field<Ref<UIRuneListView>> runeListView{"runeListView"};
    Field<Ref<UIToggle>> showConfirmDialogToggle{"showConfirmDialogToggle"};
    Field<Ref<AnimationPlayer>> boardShakeAnim{"boardShakeAnim"};
    Field<Ref<UIStackItemCount>> goldInfo{"goldInfo"};
    Field<Ref<UILabel>> levelLabel{"levelLabel"};
    Field<std::vector<Ref<SceneObject>>> disableViewModeObjects{"disableViewModeObjects"};
    Handlers<&UIEquipmentBoard::OnClickButtonRuneEffect, &UIEquipmentBoard::OnClickCheckbox,
        &UIEquipmentBoard::OpenRuneEasySetWindow>
        handlers;

    BoardRequests requests;
    bool isViewerMode = true;
    Row<CampaignData> paidCampaign; // the campaign that was running at the last request

    std::map<std::uint32_t, Vec3> layoutPlaces; // of the slots that the layout knows
    std::map<std::uint32_t, Ref<UIEquipmentBoardSlot>> slotDict;
    std::map<std::pair<std::uint32_t, std::uint32_t>, Ref<Line>> lines; // by slot and parent
    // the lines from a slot to its second and further parents
    std::vector<Ref<SceneObject>> furtherLines;
    Ref<SceneObject> growingLine;
    Running lineDrawing;
    std::vector<EffectHandle> effects;
};

} // namespace yondel
