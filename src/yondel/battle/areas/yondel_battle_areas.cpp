#include "yondel/battle/areas/yondel_battle_areas.h"

#include "engine/log.h"

namespace yondel {

Routine YondelBattleAreas::InitializeEventLocation(std::vector<eventlocation_struct>)
{
    NOT_BUILT_YET();
    co_return;
}
void YondelBattleAreas::OnUpdateEventLocation(const std::vector<eventlocation_struct>&) { NOT_BUILT_YET(); }
void YondelBattleAreas::ClearEventLocations() { NOT_BUILT_YET(); }
void YondelBattleAreas::UpdateAoECheck() { NOT_BUILT_YET(); }
void YondelBattleAreas::UpdateEventLocations() { NOT_BUILT_YET(); }

} // namespace yondel
