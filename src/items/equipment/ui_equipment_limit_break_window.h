#pragma once
#include "core/shared.h"
#include "ui/window/window_base.h"

namespace yondel {

class CharacterInventoryInfo;

/// Takes equipment beyond its limit.
class UIEquipmentLimitBreakWindow : public WindowBase {
public:
    enum class EquipmentType { Main };
    void Setup(const Shared<CharacterInventoryInfo>& character, EquipmentType type);
};

} // namespace yondel
