#include "items/icons/register.h"

#include "items/icons/ui_honor_icon.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/icons/ui_item_data_icon_settings.h"
#include "resources/resources_manager.h"
#include "resources/window_index.h"

namespace yondel {

void RegisterItemIcons() { RegisterFor<UIItemDataIconSettings, UIItemDataIcon, UIHonorIcon>(ResourceID::ItemDataIcon); }

} // namespace yondel
