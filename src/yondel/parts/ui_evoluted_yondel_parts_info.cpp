/*
 * Defines Set, which leaves its item code unnamed and runs NOT_BUILT_YET.
 */
#include "yondel/parts/ui_evoluted_yondel_parts_info.h"

#include "engine/log.h"

namespace yondel {

void UIEvolutedYondelPartsInfo::Set(std::uint64_t) { NOT_BUILT_YET(); }

} // namespace yondel
