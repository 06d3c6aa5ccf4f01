#pragma once
#include "masterdata/helpers/string_table_helper.h"
#include "menus/notices/field_notification_model.h"

namespace yondel {

// Notices about an automatic walk. The key of a notice's text identifies it.

inline void AddFieldNotice(std::string_view key) { FieldNotificationModel::Get().Add(StringTableHelper::Get(key)); }
inline void RemoveFieldNotice(std::string_view key)
{
    FieldNotificationModel::Get().RemoveNotificationByText(StringTableHelper::Get(key));
}
/// Shows a notice. If it is shown already, removes it first.
inline void RenewFieldNotice(std::string_view key)
{
    RemoveFieldNotice(key);
    AddFieldNotice(key);
}

} // namespace yondel
