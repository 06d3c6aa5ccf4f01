#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "items/inventory/item_inventory_info.h"
#include "ui/forward.h"

namespace yondel {

class CountPicker;

/// Shows an item and lets the player choose how many to spend.
class UILevelUpMaterialInfoCell : public YondelBehaviour {
public:
    /// With `isMaxLevel`, the count can't be raised.
    void SetUp(const Shared<StackItemInventoryInfo>& item, bool isMaxLevel = false, std::uint32_t defaultCount = 0);
    /// Called when the count changes, and by SetUp.
    std::function<void(const StackItem&, std::uint32_t count)> onUpdateMaterialCount;

    const Shared<StackItemInventoryInfo>& Item() const { return itemInfo; }
    UIItemDataIcon& ItemIcon() const { return *itemIcon; }

    std::uint32_t CurrCount() const;
    void ResetCount();
    void UpdateIsNoMoreChooseStatus(bool noMore);
    /// The limit for the count, at most as many as the player has.
    std::uint32_t LimitCount() const;
    void SetLimitCount(std::optional<std::uint32_t> limit);

private:
    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<UILabel>> materialName{"materialName"}, allCountLabel{"allCountLabel"};
    Field<Ref<CountPicker>> countPicker{"countPicker"};

    Shared<StackItemInventoryInfo> itemInfo;
    std::uint32_t maxCount = 0;
    std::optional<std::uint32_t> limitCount;
};

} // namespace yondel
