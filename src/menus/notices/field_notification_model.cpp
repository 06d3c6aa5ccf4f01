#include "menus/notices/field_notification_model.h"

#include "engine/log.h"

namespace yondel {

void FieldNotificationModel::Add(const std::string&) { NOT_BUILT_YET(); }
void FieldNotificationModel::RemoveNotificationByText(const std::string&) { NOT_BUILT_YET(); }

} // namespace yondel
