#pragma once
#include "core/shared.h"
#include "ui/window/window_base.h"

namespace yondel {

class ItemInventoryInfo;

/// Leads the player through placing his first part.
class UITutorialYondelExterior : public WindowBase {
public:
    void OnSetItemStart(const Shared<ItemInventoryInfo>& item);
};

} // namespace yondel
