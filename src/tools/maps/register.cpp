#include "tools/maps/register.h"

#include "core/platform/developer_build.h"
#include "tools/maps/block_event_data.h"
#include "tools/maps/field_height_scanner.h"

namespace yondel {

void RegisterMapTools()
{
    if constexpr (isDeveloperBuild) {
        RegisterComponent<BlockEventData>();
        RegisterComponent<FieldHeightScanner>();
    }
}

} // namespace yondel
