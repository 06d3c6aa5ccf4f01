/*
 * Lists the duel maps without repeated names and searches a list of lendable characters.
 */
#include "masterdata/helpers/colosseum_table_helper.h"

namespace yondel {

std::vector<Row<ColosseumMapData>> ColosseumMapTableHelper::GetAllDuelMaps()
{
    std::vector<Row<ColosseumMapData>> maps;
    // The type is filtered before names are compared, so a map of another type can't displace a
    // duel map with the same name.
    for (const auto map :
        All(Master().PartialData->ColosseumMapTable, Is(&ColosseumMapData::type, ColosseumMapType::Duel))) {
        if (std::ranges::none_of(maps, [&](Row<ColosseumMapData> known) { return known->mapName == map->mapName; }))
            maps.push_back(map);
    }
    return maps;
}

Row<ColosseumSelectableTeamData> ColosseumSelectableTeamTableHelper::FindSelectableData(
    const Selectable& selectableList, std::uint64_t charaCode)
{
    for (const auto row : selectableList) {
        // The first match wins; null means that the character isn't in the list.
        if (row->characterCode == charaCode) return row;
    }
    return nullptr;
}

} // namespace yondel
