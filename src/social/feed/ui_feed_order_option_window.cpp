#include "social/feed/ui_feed_order_option_window.h"

#include "engine/log.h"

namespace yondel {

void UIFeedOrderOptionWindow::OpenFeedOrderOptionWindow() { NOT_BUILT_YET(); }

} // namespace yondel
