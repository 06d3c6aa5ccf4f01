#include "yondel/facilities/ui_yondel_facility_select_talk_cell.h"

#include "engine/log.h"

namespace yondel {

void UIYondelFacilitySelectTalkCell::Setup(
    const YondelFacilityTalkData&, std::function<void(const YondelFacilityTalkData&, bool)>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
