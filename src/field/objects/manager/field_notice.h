#pragma once
#include "masterdata/helpers/string_table_helper.h"
#include "menus/notices/field_notification_model.h"

namespace yondel {

// The lines that tell the player how his walk goes, by the key of their text.

inline void AddFieldNotice(std::string_view key) { FieldNotificationModel::Get().Add(StringTableHelper::Get(key)); }
inline void RemoveFieldNotice(std::string_view key)
{
    FieldNotificationModel::Get().RemoveNotificationByText(StringTableHelper::Get(key));
}
/// In place of the same one.
inline void RenewFieldNotice(std::string_view key)
{
    RemoveFieldNotice(key);
    AddFieldNotice(key);
}

} // namespace yondel
