/*
 * Opens an account page, using the enum's value as index into the configured addresses: Entry is
 * 0, RestoreInGame 1.
 */
#include "boot/account/export_pages.h"

#include "account_kit/link_system.h"
#include "core/common.h"

#include "engine/platform/device.h"
#include "engine/platform/platform.h"

namespace yondel {

void OpenExportPage(ExportPage page, const std::string& token)
{
    const auto pages = ZumbrelLink::LinkSystem::Config().LinkExportUrls;
    const auto place = static_cast<std::size_t>(page);
    // A list that is too short opens nothing.
    if (place < pages.size()) Platform::Current().device->OpenUrl(pages[place] + token);
}

} // namespace yondel
