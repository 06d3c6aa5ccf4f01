#include "menus/campaigns/ui_event_info_window.h"

#include "engine/log.h"

namespace yondel {

void UIEventInfoWindow::Setup(std::uint32_t) { NOT_BUILT_YET(); }
void UIEventInfoWindow::OnClose() { NOT_BUILT_YET(); }

} // namespace yondel
