#include "items/smithing_models.h"

#include "engine/log.h"

namespace yondel {

void EquipSmithingModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void EquipSmithingModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void EquipmentLimitBreakModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void EquipmentLimitBreakModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void SynthesisModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void SynthesisModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void AccessorySynthesisModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void AccessorySynthesisModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void AnimaConverterModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void AnimaConverterModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void EquipSmithingModel::SendEquipmentProductShortening(const StackItemInventoryInfo&, std::uint32_t)
{
    NOT_BUILT_YET();
}

UINotificationBadge::BadgeType EquipSmithingModel::CreateEquipSmithingBadgeType(const CharacterInventoryInfo&)
{
    NOT_BUILT_YET({});
}

UINotificationBadge::BadgeType EquipmentLimitBreakModel::CreateEquipLimitBreakBadgeType(const CharacterInventoryInfo&)
{
    NOT_BUILT_YET({});
}

} // namespace yondel
