#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// Shows the count and limit of one part of the inventory, at the time when this object was created.
class UIInventoryCount : public YondelBehaviour {
public:
    enum class InventoryType { Material, Equipment, YondelParts, Accessory, Monster };
    void OnCreate() override;

private:
    Field<Ref<UILabel>> countLabel{"countLabel"};
    Field<InventoryType> displayInventoryType{"displayInventoryType"};
};
bool ReadName(std::string_view name, UIInventoryCount::InventoryType& type);

} // namespace yondel
