#pragma once
#include "items/inventory/accessory_inventory.h"
#include "items/inventory_windows/inventory_tabs.h"
#include "modes/shared/pending_request.h"
#include "net/hearing.h"
#include "protocol/structs.h"

namespace yondel {

class UIInventoryWindowBase;

/// Several accessories of one group become a new one. The first one decides the rule.
class AccessorySynthesisModel : public ListeningModel {
public:
    static AccessorySynthesisModel& Get() { return GetModel<AccessorySynthesisModel>(); }

    // From the first material on, until the last one has left.
    bool IsSynthesisMode = false;
    std::uint32_t SrcGroupID = 0;
    AccessoryInfos Materials; // one place for each that is needed; none in an empty one
    const AccessoryRecyleData& RecycleData() const;
    std::vector<Row<AccessoryEquipmentData>> DestAccessories() const;
    AccessoryInfos Chosen() const;
    bool IsEnabledSynthesis() const { return IsSynthesisMode && Chosen().size() == Materials.size(); }

    /// Into the place that the player went for, or the first empty one. One that doesn't fit is left out.
    void AddMaterial(const Shared<AccessoryInventoryInfo>& material);
    void RemoveMaterial(std::size_t place);
    Event<> OnRefresh;
    void Refresh() { OnRefresh(); }
    void Reset() override;

    /// For the material of this place.
    void OpenInventoryWindow(std::size_t place);
    InventoryTabs::TabTypes GetInventoryTabs() const { return {InventoryTabs::InventoryTabType::Accessory}; }
    void UpdateInventoryTabs(UIInventoryWindowBase& window) const;

    bool HasCostItem() const;
    /// Only when the player still has them to spare, and what it costs.
    void SendRequestAccessoryRecycle(const AccessoryInfos& shown);
    Event<const accessory_item_struct&> OnRcvAccessorySynthesis;

private:
    void Listen() override;
    void UpdateMaterials();

    std::size_t CellIndex = 0;
    PendingRequest pending;
};

} // namespace yondel
