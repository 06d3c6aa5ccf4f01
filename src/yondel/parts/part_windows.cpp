/*
 * Gives the windows and overlays about parts, facilities and the yondel's body their Set()
 * functions, whose bodies are NOT_BUILT_YET alone, so the unnamed arguments aren't read.
 */
#include "yondel/parts/part_windows.h"

#include "engine/log.h"

namespace yondel {

void UIYondelPartsEvolutionConfirmation::Set(std::uint32_t, std::uint64_t, bool) { NOT_BUILT_YET(); }
void UIYondelPartsInfo::Set(std::uint64_t, bool) { NOT_BUILT_YET(); }
void UIYondelBodyInfo::Set(Row<YondelTableData>, Row<YondelLevelTableData>, const std::vector<Row<YondelPartsData>>&)
{
    NOT_BUILT_YET();
}
void UIYondelPartsReinforcedMenu::Set(std::uint32_t, Row<YondelFacilityData>, bool, std::uint64_t, FacilityObjectData&)
{
    NOT_BUILT_YET();
}
void UIYondelPartsEvolutionInfo::Set(const YondelPartsInventoryInfo&, const std::function<void()>&) { NOT_BUILT_YET(); }

} // namespace yondel
