#pragma once
#include "engine/routine.h"
#include "items/inventory/item_inventory_info.h"
#include "masterdata/records.h"

namespace yondel {

class UIYondelFacilityEdit;

/// Presentations during which the editor ignores taps: for a new level of the yondel, and for a facility that has just
/// been bought.
class FacilityPresentations {
public:
    explicit FacilityPresentations(UIYondelFacilityEdit& editor) : editor(editor) {}

    /// Replaces a level-up presentation that is still running.
    void StartLevelUp(std::uint32_t oldLevel);
    bool IsLevelUpRunning() const { return !levelUp.Done(); }
    /// Ends with the player placing the facility.
    void StartPurchaseDirection(Shared<ItemInventoryInfo> item);
    /// Puts the camera back and enables taps again.
    void Stop();

private:
    Routine UpdateYondelExpNotify(std::uint32_t oldLevel);
    Routine ReformFloors();
    Routine PurchaseDirection(Shared<ItemInventoryInfo> item);

    UIYondelFacilityEdit& editor;
    Running levelUp, purchase;
};

} // namespace yondel
