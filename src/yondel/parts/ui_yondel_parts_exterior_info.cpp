/*
 * Defines Set and SetReinforce, which ignore their arguments and run NOT_BUILT_YET.
 */
#include "yondel/parts/ui_yondel_parts_exterior_info.h"

#include "engine/log.h"

namespace yondel {

void UIYondelPartsExteriorInfo::Set(std::uint64_t, bool) { NOT_BUILT_YET(); }
void UIYondelPartsExteriorInfo::SetReinforce(std::uint32_t, bool) { NOT_BUILT_YET(); }

} // namespace yondel
