#pragma once
#include "items/inventory/item_inventory_info.h"
#include "yondel/facilities/floor/facility_object_data.h"
#include "yondel/facilities/menus/sliding_panel.h"

namespace yondel {

class UIYondelFacilityEdit;

/// Moves the selected facility, or places one from the inventory. A facility that is being moved occupies no blocks.
class FacilityMove : public Tracked {
public:
    using Item = Shared<ItemInventoryInfo>;
    explicit FacilityMove(UIYondelFacilityEdit& editor) : editor(editor) {}

    /// Whether a facility is being moved by the player.
    bool EnableObjectInteractive() const { return bool(moved); }
    void OpenMoveMenu();
    void MoveTo(GridPlace block);
    /// 1 turns to the right.
    void Turn(float direction);
    /// Sends nothing if the facility doesn't fit there. `onReceiveMoveEnd` is called after the server's answer.
    void OnMoveMenuDecision(std::function<void()> onReceiveMoveEnd = {});
    void OnMoveMenuCancel();
    /// Cancels without asking the player and without waiting for an answer.
    void ResetMoveMenuPos();

    /// Selects the facility if it is installed, else places it or replaces the selected one with it. False when the
    /// player is told why this isn't possible.
    bool OnSelectedItemFromOutSide(const Item& item, bool isJustBought);
    void StartInstallationMode(const Item& item);
    Event<const Item&> SelectedItemFromOutSideFinish;

    void OnSelectionChanged();
    void OnFacilityListUpdated();
    void Update(float seconds) { menu.Update(seconds); }

private:
    bool Take(const Item& item, bool isJustBought, std::optional<std::uint32_t> replacedSerial);
    void Lift();
    void CloseMoveMenu();
    void OnUpdateYondelFacilitySet();
    void Abandon();
    void PutOnFloor(FacilityObjectData& facility);
    bool Replace(const FacilityObjectData& before, const ItemInventoryInfo& item, const YondelFacilityData& data);

    UIYondelFacilityEdit& editor;
    SlidingPanel menu{{0, -420}};
    Ref<FacilityObjectData> moved;
    std::optional<std::function<void()>> afterAnswer; // set while waiting for the server's answer
    std::function<void()> onceReady;                  // applies a choice that was made before the floor had loaded
};

} // namespace yondel
