#include "yondel/exterior/yondel_exterior_slot_model.h"

#include "engine/log.h"

namespace yondel {

void YondelExteriorSlotModel::SendRequestSaveYondelExterior(const YondelExteriorSlotInfo&, const YondelFieldData&)
{
    NOT_BUILT_YET();
}
void YondelExteriorSlotModel::SendRequestChangeYondelExteriorDescription(std::uint32_t, const std::string&)
{
    NOT_BUILT_YET();
}

} // namespace yondel
