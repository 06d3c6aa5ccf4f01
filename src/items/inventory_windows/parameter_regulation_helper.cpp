#include "items/inventory_windows/parameter_regulation_helper.h"

#include "engine/log.h"

namespace yondel {

ParameterRegulationHelper::RegulationInfo ParameterRegulationHelper::GetRegulationInfo(
    const CharacterInventoryInfo&, std::uint32_t)
{
    NOT_BUILT_YET({});
}

} // namespace yondel
