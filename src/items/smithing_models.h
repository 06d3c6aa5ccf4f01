/*
 * Declares two models, each reached through its own Get, which asks GetModel for the instance.
 * Their state is public, so windows can read and change it directly, without a setter that would
 * notice. The receiver methods come in pairs for setting up and removing.
 */
#pragma once
#include "core/common.h"
#include "engine/event.h"
#include "items/inventory/item_inventory_info.h"
#include "items/inventory_windows/inventory_tabs.h"
#include "net/hearing.h"
#include "resources/window_index.h"
#include "ui/widget/badge.h"
#include "yondel/facilities/facility_work.h"

namespace yondel {

// A forward declaration is enough, because the window is only taken by reference here.
class UIInventoryWindowBase;

/// Making accessories out of others.
class AccessorySynthesisModel : public Model {
public:
    static AccessorySynthesisModel& Get() { return GetModel<AccessorySynthesisModel>(); }

    // While the player picks materials in the inventory.
    bool IsSynthesisMode = false;
    std::uint32_t SrcGroupID = 0;
    AccessoryInfos Materials;
    InventoryTabs::TabTypes GetInventoryTabs() const;
    void UpdateInventoryTabs(UIInventoryWindowBase& window);
    void Refresh();
    void Reset() override;
    void OnSetupReceiver();
    void OnRemoveReceiver();
};

/// Turning animas into others.
class AnimaConverterModel : public Model {
public:
    static AnimaConverterModel& Get() { return GetModel<AnimaConverterModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
    // Empty means that there is no work to show, so check it before reading.
    std::optional<FacilityWork> AnimaConverterInProgressInfo;
    Event<> OnNotifyActiveAnimaConverter;
    void OnSendRequestAnimaConverterDetail(std::uint32_t facilitySerial);
    void OnSendAnimaConverterTake(std::uint32_t facilitySerial);
};

} // namespace yondel
