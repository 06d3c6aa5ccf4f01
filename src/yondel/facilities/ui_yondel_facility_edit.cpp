#include "yondel/facilities/ui_yondel_facility_edit.h"

#include "engine/log.h"

namespace yondel {

bool UIYondelFacilityEdit::HasFacility(enum_yondelfacility_effect_type::type) const { NOT_BUILT_YET(false); }
void UIYondelFacilityEdit::SelectFacility(enum_yondelfacility_effect_type::type) { NOT_BUILT_YET(); }
void UIYondelFacilityEdit::CheckIsBeastDeleted(const std::vector<std::uint32_t>&) { NOT_BUILT_YET(); }
void UIYondelFacilityEdit::RemakeNpcAll(bool) { NOT_BUILT_YET(); }
void UIYondelFacilityEdit::OnSelectedItemFromOutSide(const Shared<ItemInventoryInfo>&, WindowBase*) { NOT_BUILT_YET(); }
Row<PersonTableData> UIYondelFacilityEdit::GetFacilityRazuzPersonData() { NOT_BUILT_YET({}); }
void UIYondelFacilityEdit::OnClickExteriorOpen() { NOT_BUILT_YET(); }

} // namespace yondel
