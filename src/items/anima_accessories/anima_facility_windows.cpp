/*
 * Gives the anima facility windows and the way into anima enhancement bodies that do nothing
 * themselves but call NOT_BUILT_YET, with their arguments unread.
 */
#include "items/anima_accessories/anima_facility_windows.h"

#include "engine/log.h"

namespace yondel {

void UIAnimaSynthesisWindow::Setup(std::uint64_t, std::optional<WindowIndex>) { NOT_BUILT_YET(); }
void UIAnimaConverterRateSelectWindow::Setup(std::uint32_t, Row<YondelFacilityData>) { NOT_BUILT_YET(); }
void AnimaEnhanceModel::OpenAnimaEnhanceCharacterSelectWindow() { NOT_BUILT_YET(); }

void UIAnimaConverterSetWindow::SetUpDismantle(const Shared<YondelPartsInventoryInfo>&) { NOT_BUILT_YET(); }

} // namespace yondel
