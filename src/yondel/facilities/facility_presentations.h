#pragma once
#include "engine/routine.h"
#include "items/inventory/item_inventory_info.h"
#include "masterdata/records.h"

namespace yondel {

class UIYondelFacilityEdit;

/// What the editor plays by itself, while no tap reaches it: a new level of the yondel, and a facility just bought.
class FacilityPresentations {
public:
    explicit FacilityPresentations(UIYondelFacilityEdit& editor) : editor(editor) {}

    /// In the place of one that is under way.
    void StartLevelUp(std::uint32_t oldLevel);
    bool IsLevelUpRunning() const { return !levelUp.Done(); }
    /// It ends with placing the facility.
    void StartPurchaseDirection(Shared<ItemInventoryInfo> item);
    /// The camera goes back, and taps count again.
    void Stop();

private:
    Routine UpdateYondelExpNotify(std::uint32_t oldLevel);
    Routine ReformFloors();
    Routine PurchaseDirection(Shared<ItemInventoryInfo> item);
    void BlockTaps(bool block);

    UIYondelFacilityEdit& editor;
    Running levelUp, purchase;
};

} // namespace yondel
