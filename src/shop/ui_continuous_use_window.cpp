/*
 * Answers both calls with NOT_BUILT_YET and reads no arguments, so Confirmed and UseCount keep
 * their values.
 */
#include "shop/ui_continuous_use_window.h"

#include "engine/log.h"

namespace yondel {

void UIContinuousUseWindow::Setup(const Shared<StackItemInventoryInfo>&, std::uint32_t, std::int32_t)
{
    NOT_BUILT_YET();
}
void UIContinuousUseWindow::UpdateRemainingValue(const Shared<StackItemInventoryInfo>&, std::int32_t)
{
    NOT_BUILT_YET();
}

} // namespace yondel
