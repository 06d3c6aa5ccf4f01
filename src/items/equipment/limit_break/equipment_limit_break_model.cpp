#include "items/equipment/limit_break/equipment_limit_break_model.h"

#include "items/spending/awaited_change.h"
#include "masterdata/helpers/item_table_helper.h"
#include "protocol/items.h"

namespace yondel {

namespace {

std::uint32_t Owned(std::uint64_t code) { return ItemInventoryModel::Get().GetPossessionCount(code); }

} // namespace

EquipmentInfos EquipmentLimitBreakModel::GetCharacterEquipmentList(const CharacterData& charaData)
{
    EquipmentInfos items;
    for (const auto row : ItemTableHelper::GetCharacterEquippableItems(charaData.baseCharacterCode))
        if (row->isVisibleLimitBreakIcon)
            items.push_back(Shared<EquipmentInventoryInfo>::Make(row->code, Owned(row->code)));
    return items;
}

std::uint32_t EquipmentLimitBreakModel::GetCharacterEquipmentPossessionCount(const CharacterData& charaData)
{
    std::uint32_t count = 0;
    for (const auto& item : GetCharacterEquipmentList(charaData)) count += item->Count;
    return count;
}

UINotificationBadge::BadgeType EquipmentLimitBreakModel::CreateEquipLimitBreakBadgeType(
    const CharacterInventoryInfo& info)
{
    const auto data = info.Data();
    return data && GetCharacterEquipmentPossessionCount(*data) != 0 ? UINotificationBadge::BadgeType::Normal
                                                                    : UINotificationBadge::BadgeType::None;
}

RoutineOf<std::optional<EquipmentLimitBreakModel::Outcome>> EquipmentLimitBreakModel::RequestEquipmentLimitBreak(
    std::uint32_t serial, std::uint32_t slot, std::uint64_t costItemCode, std::uint64_t optionItemCode,
    std::uint32_t campaignCode)
{
    const auto purse = [=] {
        return std::array{Owned(costItemCode), Owned(optionItemCode), ItemInventoryModel::Get().GetGoldAmount()};
    };
    const auto before = purse();
    const auto change = co_await AwaitedChange::Send<A2C_response_equipment_limitbreak_with_item>(
        C2A_request_equipment_limitbreak_with_item{serial, slot, costItemCode, optionItemCode, campaignCode},
        [=] { return purse() != before; }, enum_result_state::error_equipmentlimitbreak_fail);
    if (!change.reply) co_return std::nullopt;
    co_return Outcome{change.reply->result, Owned(costItemCode) < before[0]};
}

} // namespace yondel
