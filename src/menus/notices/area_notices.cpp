#include "menus/notices/area_notices.h"

#include "engine/log.h"

namespace yondel {

void UIFieldSightNotification::StartFieldSightNotification(const std::string&) { NOT_BUILT_YET(); }
void UIFieldWarpNotification::OnReceiveAddWarpPoint(const WarpPointData&) { NOT_BUILT_YET(); }

} // namespace yondel
