#pragma once
#include "core/yondel_behaviour.h"
#include "items/equipment/equipment_inventory_info.h"
#include "ui/forward.h"

namespace yondel {

/// An item that the player can risk in an attempt.
class UIEquipmentLimitBreakMaterialCell : public YondelBehaviour {
public:
    void Setup(const EquipmentInventoryInfo& equipInfo, bool showsPossessionCount, std::function<void()> onClick = {});
    /// The selected item shows a lock when it is protected, otherwise a warning.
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
