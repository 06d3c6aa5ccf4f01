#pragma once
#include "core/yondel_behaviour.h"
#include "items/inventory_windows/inventory_entry.h"
#include "ui/forward.h"

namespace yondel {

/// The common base of the cells of both inventory windows.
class UIInventoryCellBase : public YondelBehaviour {
public:
    UIInventoryCellBase();
    const InventoryEntry& Item() const { return item; }
    std::uint64_t ItemCode() const { return item ? item.Code() : 0; }

    void ShowNewNotificaitionBadge(bool isNew);

protected:
    /// Sets the entry, draws its icon with all marks and returns its master data.
    IYondelItemData ShowIconOf(const InventoryEntry& entry);

    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<UILabel>> itemCountLabel{"itemCountLabel"};
    Field<Ref<SceneObject>> disabledFilter{"disabledFilter"};

private:
    Field<Ref<UIStringBadgeController>> newNotificationController{"newNotificationController"};

    InventoryEntry item;
};

} // namespace yondel
