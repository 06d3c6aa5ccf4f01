/*
 * Gives the windows for universal anima and enhancement values bodies that do nothing themselves
 * but call NOT_BUILT_YET; arguments and callbacks stay unused.
 */
#include "items/anima_accessories/anima_windows.h"

#include "engine/log.h"

namespace yondel {

void UIUniversalAnimaChangeWindow::Setup(const Shared<StackItemInventoryInfo>&, const Shared<StackItemInventoryInfo>&,
    const Shared<CharacterInventoryInfo>&, std::uint64_t, std::uint32_t, std::function<void(std::uint32_t)>)
{
    NOT_BUILT_YET();
}
void UIAnimaEnhanceValueWindow::Setup(const Shared<CharacterInventoryInfo>&, std::function<void()>, bool)
{
    NOT_BUILT_YET();
}

} // namespace yondel
