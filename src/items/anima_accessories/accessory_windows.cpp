/*
 * Gives the accessory windows bodies that do nothing themselves but call NOT_BUILT_YET. The
 * parameters are unnamed because no body reads them, so the callbacks handed in are neither stored
 * nor called here.
 */
#include "items/anima_accessories/accessory_windows.h"

#include "engine/log.h"

namespace yondel {

void UIAccessoryFilterWindow::Create(std::function<void()>) { NOT_BUILT_YET(); }
void UIAccessoryCompositionWindow::Create(const Shared<AccessoryInventoryInfo>&, std::function<void(WindowBase&)>)
{
    NOT_BUILT_YET();
}
void UIAccessoryEnhanceWindow::Create(const Shared<AccessoryInventoryInfo>&, std::function<void(WindowBase&)>)
{
    NOT_BUILT_YET();
}
void UIAccessorySynthesisWindow::Setup(const Shared<AccessoryInventoryInfo>&) { NOT_BUILT_YET(); }
void UIAccessoryDetailWindow::Setup(
    const Shared<AccessoryInventoryInfo>&, std::function<void()>, std::function<void()>, std::function<void()>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
