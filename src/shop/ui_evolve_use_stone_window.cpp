/*
 * Passes a call of SetUp to NOT_BUILT_YET without reading its arguments.
 */
#include "shop/ui_evolve_use_stone_window.h"

#include "engine/log.h"

namespace yondel {

void UIEvolveUseStoneWindow::SetUp(const std::vector<ShortageItemData>&, std::uint32_t, std::function<void()>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
