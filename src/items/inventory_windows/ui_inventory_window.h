#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// The standard window of the inventory.
class UIInventoryWindow : public WindowBase {};

} // namespace yondel
