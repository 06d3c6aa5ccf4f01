/*
 * Defines the methods of the accessory synthesis and anima converter models, whose bodies are all
 * a single NOT_BUILT_YET; none of them reads or changes the models' fields.
 */
#include "items/smithing_models.h"

#include "engine/log.h"

namespace yondel {

void AccessorySynthesisModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void AccessorySynthesisModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void AnimaConverterModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void AnimaConverterModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
// Hands {} to the macro, being the one method here that has to return a value.
InventoryTabs::TabTypes AccessorySynthesisModel::GetInventoryTabs() const { NOT_BUILT_YET({}); }
void AccessorySynthesisModel::UpdateInventoryTabs(UIInventoryWindowBase&) { NOT_BUILT_YET(); }
void AccessorySynthesisModel::Refresh() { NOT_BUILT_YET(); }
void AccessorySynthesisModel::Reset() { NOT_BUILT_YET(); }
void AnimaConverterModel::OnSendRequestAnimaConverterDetail(std::uint32_t) { NOT_BUILT_YET(); }
void AnimaConverterModel::OnSendAnimaConverterTake(std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel
