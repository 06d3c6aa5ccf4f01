#pragma once
#include "field/effects/effect_handle.h"
#include "items/equipment/board/board_pan_and_zoom.h"
#include "items/equipment/board/board_parts.h"
#include "items/equipment/board/board_requests.h"
#include "items/equipment/equipment_inventory_info.h"
#include "ui/window/field_window.h"

#include <map>

namespace yondel {

class UIEquipmentBoardConfirmDialog;
class UIRuneListView;
class UIRuneStatusPopup;
class UIStackItemCount;

/// The board of an item, on which the player opens slots with runes; of one that he doesn't wear it can only be looked
/// at. Where the slots lie is not in the master data: below `slotRoot` stands an "EquipmentSlot_N" for each code.
class UIEquipmentBoard : public FieldWindow, public BoardPanAndZoom {
public:
    using Equipment = Shared<EquipmentInventoryInfo>;

    /// From the character window, with the tutorial that explains boards.
    static void OpenWorn(const Equipment& equipment, const Shared<CharacterInventoryInfo>& wearer);
    void Set(Equipment equipment);

    /// A dry run asks what it would cost, which a dialog then shows.
    void SendEquipmentBoardRequest(std::uint32_t slotCode, bool dryRun, std::uint32_t campaignCode);
    /// Opens these and all on the way to them.
    void StartAutoEquipment(std::vector<std::uint32_t> targetSlotCodes);

    void OnClickButtonRuneEffect();
    void OnClickCheckbox();
    void OpenRuneEasySetWindow();

    // For the tutorials.
    /// 0 is the centre; none for a slot that isn't shown.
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

    // The picture.
    void Redraw();
    void SetupSlots();
    void SetupLines();
    void UpdateAwakeLabel();
    Routine DrawLine(std::vector<std::uint32_t> openedSlots, bool isEasySet);
    Routine GrowLine(std::uint32_t parentCode, std::uint32_t slotCode, float duration);
    Routine ShakeEffect(std::uint32_t slotCode);
    void StopDrawing();

    Field<Ref<SceneObject>> slotRoot{"slotRoot"};
    Field<Ref<UIEquipmentBoardCenterSlot>> centerSlot{"centerSlot"};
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
    Row<CampaignData> paidCampaign; // of the last opening

    std::map<std::uint32_t, Ref<UIEquipmentBoardSlot>> slotDict;
    std::map<std::pair<std::uint32_t, std::uint32_t>, Ref<Line>> lines; // by slot and parent
    std::vector<Ref<SceneObject>> furtherLines;                         // those that are no slot's own
    Ref<SceneObject> growingLine;
    Running lineDrawing;
    std::vector<EffectHandle> effects;
};

} // namespace yondel
