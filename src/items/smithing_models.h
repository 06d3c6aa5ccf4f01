#pragma once
#include "core/common.h"
#include "engine/event.h"
#include "items/inventory/item_inventory_info.h"
#include "ui/widget/badge.h"

namespace yondel {

class CharacterInventoryInfo;

/// Making equipment.
class EquipSmithingModel : public Model {
public:
    static EquipSmithingModel& Get() { return GetModel<EquipSmithingModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
    Event<const std::vector<std::uint64_t>&> OnNotifyEquipSmithingComplete; // item codes
    static void SendEquipmentProductShortening(const StackItemInventoryInfo& item, std::uint32_t count);
    static UINotificationBadge::BadgeType CreateEquipSmithingBadgeType(const CharacterInventoryInfo& character);
};

/// Raising the limits of equipment.
class EquipmentLimitBreakModel : public Model {
public:
    static EquipmentLimitBreakModel& Get() { return GetModel<EquipmentLimitBreakModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
    static UINotificationBadge::BadgeType CreateEquipLimitBreakBadgeType(const CharacterInventoryInfo& character);
};

/// Making items out of others.
class SynthesisModel : public Model {
public:
    static SynthesisModel& Get() { return GetModel<SynthesisModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
};

/// Making accessories out of others.
class AccessorySynthesisModel : public Model {
public:
    static AccessorySynthesisModel& Get() { return GetModel<AccessorySynthesisModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
};

/// Turning animas into others.
class AnimaConverterModel : public Model {
public:
    static AnimaConverterModel& Get() { return GetModel<AnimaConverterModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
};

} // namespace yondel
