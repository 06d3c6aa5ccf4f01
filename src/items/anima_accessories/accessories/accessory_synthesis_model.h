#pragma once
#include "items/inventory/accessory_inventory.h"
#include "items/inventory_windows/inventory_tabs.h"
#include "modes/shared/pending_request.h"
#include "net/hearing.h"
#include "protocol/structs.h"

namespace yondel {

class UIInventoryWindowBase;

/// Turns several accessories of one group into a new one. The first material decides the recipe.
class AccessorySynthesisModel : public ListeningModel {
public:
    static AccessorySynthesisModel& Get() { return GetModel<AccessorySynthesisModel>(); }

    // True from the first material on, until the last one is taken out.
    bool IsSynthesisMode = false;
    std::uint32_t SrcGroupID = 0;
    AccessoryInfos Materials; // one entry for each material of the recipe; none while it is missing
    const AccessoryRecyleData& RecycleData() const;
    std::vector<Row<AccessoryEquipmentData>> DestAccessories() const;
    AccessoryInfos Chosen() const;
    bool IsEnabledSynthesis() const { return IsSynthesisMode && Chosen().size() == Materials.size(); }

    /// Puts the material into the place that the player has tapped, or else into the first empty one. Ignores one that
    /// doesn't fit the recipe.
    void AddMaterial(const Shared<AccessoryInventoryInfo>& material);
    void RemoveMaterial(std::size_t place);
    Event<> OnRefresh;
    void Refresh() { OnRefresh(); }
    void Reset() override;

    /// Opens the inventory, where the player picks the material for this place.
    void OpenInventoryWindow(std::size_t place);
    InventoryTabs::TabTypes GetInventoryTabs() const { return {InventoryTabs::InventoryTabType::Accessory}; }
    void UpdateInventoryTabs(UIInventoryWindowBase& window) const;

    bool HasCostItem() const;
    /// Sends nothing when the player lacks a shown material or the items that the synthesis costs.
    void SendRequestAccessoryRecycle(const AccessoryInfos& shown);
    Event<const accessory_item_struct&> OnRcvAccessorySynthesis;

private:
    void Listen() override;
    void UpdateMaterials();

    std::size_t CellIndex = 0;
    PendingRequest pending;
};

} // namespace yondel
