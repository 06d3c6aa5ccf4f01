/*
 * Defines the static query for event banners; its body is one macro.
 */
#include "menus/announcements/ui_banner_manager.h"
#include "engine/log.h"

namespace yondel {
std::vector<Row<EventBannerTableData>> UIBannerManager::InSessionEvents(
    const std::vector<EventBannerType>&, std::uint32_t)
{
    NOT_BUILT_YET({});
}

} // namespace yondel
