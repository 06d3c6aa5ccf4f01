#pragma once
#include "items/inventory/item_inventory_info.h"
#include "yondel/facilities/floor/facility_object_data.h"
#include "yondel/facilities/menus/sliding_panel.h"

namespace yondel {

class UIYondelFacilityEdit;

/// Moving the selected facility, and placing one from the inventory. Meanwhile it covers no blocks.
class FacilityMove : public Tracked {
public:
    using Item = Shared<ItemInventoryInfo>;
    explicit FacilityMove(UIYondelFacilityEdit& editor) : editor(editor) {}

    /// The facility follows the finger.
    bool EnableObjectInteractive() const { return bool(moved); }
    void OpenMoveMenu();
    void MoveTo(GridPlace block);
    /// 1 is right.
    void Turn(float direction);
    /// Nothing is sent where it doesn't fit. The callback follows the answer.
    void OnMoveMenuDecision(std::function<void()> onReceiveMoveEnd = {});
    void OnMoveMenuCancel();
    /// Without a question, and without waiting for an answer.
    void ResetMoveMenuPos();

    /// Selects it, places it, or puts it in the place of the selected one; false when the player is told why not.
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
    std::optional<std::function<void()>> afterAnswer; // while a decision waits
    std::function<void()> onceReady;                  // what was chosen before the floor was there
};

} // namespace yondel
