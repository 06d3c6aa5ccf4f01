/*
 * Gives the title cell and the title window bodies that consist of NOT_BUILT_YET.
 */
#include "menus/honor_titles.h"

#include "engine/log.h"

namespace yondel {

void UIHonorCell::Setup(std::uint64_t, const IconData&, const std::string&) { NOT_BUILT_YET(); }
void UIHonorInformationWindow::Show() { NOT_BUILT_YET(); }

} // namespace yondel
