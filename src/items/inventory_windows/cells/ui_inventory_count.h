#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// How full one part of the inventory was when this came up first.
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
