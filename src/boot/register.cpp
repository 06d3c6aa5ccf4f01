#include "boot/register.h"

#include "boot/ui_link_age_confirm_window.h"
#include "resources/resources_manager.h"

namespace yondel {

void RegisterBootWindows() { RegisterFor<UILinkAgeConfirmWindow>(WindowIndex::LinkAgeConfirmWindow); }

} // namespace yondel
