/*
 * Hands each call to NOT_BUILT_YET and leaves the message unread.
 */
#include "menus/ui_news_window.h"

#include "engine/log.h"

namespace yondel {

void UINewsWindow::PushMessage(const std::string&) { NOT_BUILT_YET(); }

} // namespace yondel
