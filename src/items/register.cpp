#include "items/register.h"

#include "items/boosts/ui_boost_item_indicator.h"
#include "items/icons/register.h"
#include "items/notices/field_notices.h"
#include "items/notices/ui_unlock_message_window.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterItemComponents()
{
    RegisterItemIcons();
    RegisterComponent<UIBoostItemIndicator>();
    RegisterComponent<UIFieldItemRequestNotification>();
    RegisterComponent<UIFieldLibraryNotification>();
    RegisterComponent<UIFieldMaterialNotification>();
    RegisterComponent<UIFieldMaterialNewPopNotification>();
    RegisterComponent<UIFieldMaterialInfo>();
    RegisterFor<UIUnlockMessageWindow>(WindowIndex::UnlockMessageWindow);
}

} // namespace yondel
