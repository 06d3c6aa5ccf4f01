#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "items/equipment/lists/basic_equipment_list_part.h"

namespace yondel {

class CharacterInventoryInfo;

/// The accessories that a character wears, below its equipment.
class UIAccessoryList : public YondelBehaviour, public IUIBasicEquipmentList {
public:
    void Setup(const Shared<CharacterInventoryInfo>& character, bool isOperability);
    void Release() override;
    void Disable() override;
};

} // namespace yondel
