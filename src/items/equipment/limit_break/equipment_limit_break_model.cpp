/*
 * Lists the equipment a character could risk, counts how much of it the player holds for a badge,
 * and runs one limit break attempt against the server. The attempt notes stock, gold and level
 * first, sends the request, then compares the inventory with those notes. That comparison still
 * yields an outcome when the payment shows up but no reply does.
 */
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
    // Rows without the limit break icon are left out; items with a count of 0 stay in.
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
    // Finds the character by serial at each call. A missing character or slot gives 0, which can't
    // count as a rise.
    const auto level = [=]() -> std::uint32_t {
        const auto character = ItemInventoryModel::Get().GetCharacterFromSerial(serial);
        return character && slot < character->Equipments.size() ? character->Equipments[slot].limitbreakcount : 0;
    };
    // The capture reads the amounts before the request is sent. One fall is enough: gold going
    // from 5000 to 4000 counts as paid, a rise to 9000 doesn't.
    const auto isPaid = [=, before = purse()] {
        const auto now = purse();
        return now[0] < before[0] || now[1] < before[1] || now[2] < before[2];
    };
    const std::uint32_t itemsBefore = Owned(costItemCode), levelBefore = level();
    const auto change = co_await AwaitedChange::Send<A2C_response_equipment_limitbreak_with_item>(
        C2A_request_equipment_limitbreak_with_item{serial, slot, costItemCode, optionItemCode, campaignCode}, isPaid,
        enum_result_state::error_equipmentlimitbreak_fail);
    if (!change.reply && !change.hasChanged) co_return std::nullopt;
    const std::uint32_t shown =
        level() > levelBefore ? enum_result_state::success : enum_result_state::error_equipmentlimitbreak_fail;
    // The reply decides the result if there is one, but the loss is read from the stock: 5 before
    // and 4 now means lost.
    co_return Outcome{change.reply ? change.reply->result : shown, Owned(costItemCode) < itemsBefore};
}

} // namespace yondel
