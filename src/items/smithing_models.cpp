#include "items/smithing_models.h"

#include "engine/log.h"

namespace yondel {

void EquipSmithingModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void EquipSmithingModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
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

void EquipSmithingModel::OpenEquipSmithingWindow() { NOT_BUILT_YET(); }
bool EquipSmithingModel::CheckCanProduce(std::uint64_t, std::uint64_t) { NOT_BUILT_YET(false); }
bool EquipSmithingModel::ValidateFacilityFunction(bool) const { NOT_BUILT_YET(false); }
void EquipSmithingModel::OpenEquipSmithingWindowFromMaterialDetail(const StackItem&) { NOT_BUILT_YET(); }

void EquipSmithingModel::OpenAndSetupEquipSmithingCraftWindow(
    const EquipSmithingCharacterPositionInfo&, std::function<void()>, std::optional<WindowIndex>)
{
    NOT_BUILT_YET();
}
void SynthesisModel::OpenSynthesisWindow(
    const IYondelItemData&, std::optional<WindowIndex>, std::optional<std::uint32_t>)
{
    NOT_BUILT_YET();
}
void SynthesisModel::OpenItemSynthesisWindowFromGenerate(const StackItemInventoryInfo&) { NOT_BUILT_YET(); }
bool SynthesisModel::ValidateItemSynthesisFacilityFunction(const StackItem&, bool, bool) const { NOT_BUILT_YET(false); }
bool SynthesisModel::ValidateEuipmentSynthesisFacilityFunction(const IYondelItemData&, bool) const
{
    NOT_BUILT_YET(false);
}
bool SynthesisModel::ValidateAnimaSynthesisFacilityFunction(bool) const { NOT_BUILT_YET(false); }

InventoryTabs::TabTypes AccessorySynthesisModel::GetInventoryTabs() const { NOT_BUILT_YET({}); }
void AccessorySynthesisModel::UpdateInventoryTabs(UIInventoryWindowBase&) { NOT_BUILT_YET(); }
void AccessorySynthesisModel::Refresh() { NOT_BUILT_YET(); }
void AccessorySynthesisModel::Reset() { NOT_BUILT_YET(); }

void EquipSmithingModel::SendRequestGetActiveEquipmentProduct() { NOT_BUILT_YET(); }
void EquipSmithingModel::SendRequestGetEquipmentProduct(bool) { NOT_BUILT_YET(); }

void AnimaConverterModel::OnSendRequestAnimaConverterDetail(std::uint32_t) { NOT_BUILT_YET(); }
void AnimaConverterModel::OnSendAnimaConverterTake(std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel
