#include "shop/ui_shop_window.h"

#include "engine/log.h"

namespace yondel {

void UIShopWindow::OpenShopWindow(std::uint32_t, std::uint32_t, std::optional<std::uint64_t>, std::function<void()>,
    bool, std::optional<std::uint64_t>)
{
    NOT_BUILT_YET();
}
void UIShopWindow::SetUp(std::uint32_t, std::uint32_t, std::optional<std::uint64_t>, std::function<void()>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
