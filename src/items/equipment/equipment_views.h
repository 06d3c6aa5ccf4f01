#pragma once
#include "core/shared.h"
#include "ui/window/window_base.h"

namespace yondel {

class CharacterInventoryInfo;
class EquipmentInventoryInfo;

/// What a character wears, and what it could.
class UIEquipmentListController : public YondelBehaviour {
public:
    void Initialize(const Shared<CharacterInventoryInfo>& characterInventoryInfo, bool isOperability);
};

/// The runes of a worn item.
class UIEquipmentBoard : public WindowBase {
public:
    void Set(const Shared<EquipmentInventoryInfo>& equipment);
};

} // namespace yondel
