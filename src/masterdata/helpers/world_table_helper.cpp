/*
 * Searches the event groups one after another for a map code and returns the first match, or none.
 */
#include "masterdata/helpers/world_table_helper.h"

namespace yondel {

Row<EventMapData> EventMapTableHelper::GetEventMapData(std::uint32_t code)
{
    for (const auto& [event, group] : EventMapTable()) {
        if (const auto map = First(group.mapDataList, Is(&EventMapData::code, code))) return map;
    }
    return nullptr;
}

} // namespace yondel
