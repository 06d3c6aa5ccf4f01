#pragma once
#include "core/yondel_behaviour.h"
#include "items/equipment/equipment_inventory_info.h"
#include "ui/forward.h"

namespace yondel {

/// An item that can be risked.
class UIEquipmentLimitBreakMaterialCell : public YondelBehaviour {
public:
    void Setup(const EquipmentInventoryInfo& equipInfo, bool showsPossessionCount, std::function<void()> onClick = {});
    /// A chosen one shows a lock while it is protected, and a warning while it isn't.
    void ShowChoice(bool isSelected, bool isProtected);
    std::uint64_t Code() const { return code; }
    void OnClickCell() { SafeInvoke(clickAction); }

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<SceneObject>> selectFrame{"selectFrame"}, lockIcon{"lockIcon"};
    Handlers<&UIEquipmentLimitBreakMaterialCell::OnClickCell> handlers;

    std::uint64_t code = 0;
    std::function<void()> clickAction;
};

} // namespace yondel
