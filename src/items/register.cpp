#include "items/register.h"

#include "items/boosts/ui_boost_item_indicator.h"
#include "items/notices/field_notices.h"

namespace yondel {

void RegisterItemComponents()
{
    RegisterComponent<UIBoostItemIndicator>();
    RegisterComponent<UIFieldItemRequestNotification>();
    RegisterComponent<UIFieldLibraryNotification>();
    RegisterComponent<UIFieldMaterialNotification>();
    RegisterComponent<UIFieldMaterialNewPopNotification>();
    RegisterComponent<UIFieldMaterialInfo>();
}

} // namespace yondel
