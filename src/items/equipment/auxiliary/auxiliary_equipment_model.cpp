/*
 * Builds a snapshot of a character's auxiliary equipment and sends the requests that fill, empty
 * or unlock a place. The snapshot does not follow the inventory, so each request brings a check
 * that reads the live inventory through UnlockedIndexes and tells whether the change has arrived.
 * ResultOf joins that check and the server's reply into one result.
 */
#include "items/equipment/auxiliary/auxiliary_equipment_model.h"

#include "core/settings/game_settings_helper.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/item_table_helper.h"
#include "protocol/items.h"

#include "engine/log.h"

namespace yondel {
namespace {

/// The unlocked places for auxiliary equipment in this equipment slot, as the inventory has them now.
std::vector<aux_equipment_item_struct> UnlockedIndexes(std::uint32_t characterSerial, std::uint32_t slot)
{
    const auto character = ItemInventoryModel::Get().GetCharacterFromSerial(characterSerial);
    // The checks run later, when the character or the slot may be gone; the empty list then counts
    // as no unlocked place.
    if (!character || slot >= character->Equipments.size()) return {};
    return character->Equipments[slot].aux_equipment;
}

template <class Reply, class Request> AuxiliaryRequest ResultOf(Request request, std::function<bool()> showsChange)
{
    const auto change = co_await AwaitedChange::Send<Reply>(request, std::move(showsChange));
    // A reply goes first, even if it reports a failure; the inventory decides only when there is
    // none.
    if (change.reply) co_return change.reply->result;
    co_return change.Succeeded() ? std::optional<std::uint32_t>(enum_result_state::success) : std::nullopt;
}

} // namespace

Row<ItemData> AuxiliaryEquipmentIndexModel::ItemData() const
{
    // IsEmpty also holds for a locked place, so ItemCode has a value when it is read here.
    return IsEmpty() ? nullptr : ItemTableHelper::GetItem(*ItemCode);
}

std::optional<ArmorParam> AuxiliaryEquipmentIndexModel::AuxiliaryArmorParam() const
{
    if (IsEmpty()) return {};
    // An item that the master data lack adds no stats, but the player can still take it out.
    const auto item = ItemData();
    return item ? ItemTableHelper::GetAuxiliaryArmorParam(item) : ArmorParam();
}

AuxiliaryEquipmentSlotModel::AuxiliaryEquipmentSlotModel(const std::vector<aux_equipment_item_struct>& unlocked)
{
    for (const aux_equipment_item_struct& index : unlocked) Indexes.push_back({index.itemcode});
    // The list holds only unlocked places; the resize adds the locked ones, which have no item
    // code. With two unlocked and a limit of five, the last three are locked.
    Indexes.resize(GameSettingsHelper::AuxiliaryEquipmentIndexLimit);
}

std::uint32_t AuxiliaryEquipmentSlotModel::UnlockedSlotsTotalNum() const
{
    return static_cast<std::uint32_t>(std::ranges::count(Indexes, false, &AuxiliaryEquipmentIndexModel::IsLock));
}

std::optional<std::uint32_t> AuxiliaryEquipmentSlotModel::ShouldUnlockIndex() const
{
    // Places unlock in order, so the number of unlocked ones is also the index of the first locked
    // one: with two unlocked, index 2 is next.
    const std::uint32_t next = UnlockedSlotsTotalNum();
    return next < Indexes.size() ? std::optional(next) : std::nullopt;
}

AuxiliaryEquipmentUnlockIndexModel::AuxiliaryEquipmentUnlockIndexModel(
    std::uint32_t characterSerial, std::uint32_t slot, List<ItemCountData> costs)
    : characterSerial(characterSerial), slot(slot)
{
    for (const ItemCountData& cost : costs) {
        if (DataUtility::IsGold(cost.code))
            CostGold += cost.count;
        else
            CostItems.emplace_back(cost);
    }
}

AuxiliaryRequest AuxiliaryEquipmentUnlockIndexModel::Request() const
{
    // Captures copies instead of `this`, because the check may still run when this model is gone.
    const auto count = [serial = characterSerial, slot = slot] { return UnlockedIndexes(serial, slot).size(); };
    // `before` is counted as the request is made, so a higher count later shows that a place was
    // unlocked.
    return ResultOf<A2C_response_unlock_aux_equipment>(C2A_request_unlock_aux_equipment{characterSerial, slot},
        [count, before = count()] { return count() > before; });
}

AuxiliaryEquipmentModel::AuxiliaryEquipmentModel(Shared<CharacterInventoryInfo> wearer) : character(std::move(wearer))
{
    for (const equip_item_struct& worn : character->Equipments) SlotModels.emplace_back(worn.aux_equipment);
}

std::optional<AuxiliaryEquipmentUnlockIndexModel> AuxiliaryEquipmentModel::CreateUnlockIndexModel(
    std::uint32_t slot) const
{
    const auto index = SlotModels.at(slot).ShouldUnlockIndex();
    if (!index) return {};
    const auto& rows = Master().PartialData->AuxiliaryEquipmentCostTable;
    // The price depends only on the index of the place: row 2 holds the costs of the third place
    // in whichever slot.
    if (*index < rows.size()) return AuxiliaryEquipmentUnlockIndexModel(character->Serial, slot, rows[*index].costs);
    Log(LogKind::Error, "no cost for auxiliary index " + std::to_string(*index));
    return {};
}

EquipmentInfos AuxiliaryEquipmentModel::GetSelectableEquipment(std::optional<std::uint32_t> slot) const
{
    return ItemInventoryModel::Get().GetCharacterSelectableAuxiliaryEquipment(
        *character, slot ? std::optional(static_cast<std::uint8_t>(*slot)) : std::nullopt);
}

AuxiliaryRequest AuxiliaryEquipmentModel::RequestChangeEquipment(
    std::uint32_t slot, std::uint32_t index, std::uint64_t itemCode) const
{
    const std::uint32_t serial = character->Serial;
    return ResultOf<A2C_response_change_aux_equipment>(
        C2A_request_change_aux_equipment{serial, slot, index, itemCode}, [=] {
            // The change has arrived when the place holds the wanted code; for code 0 that means
            // an unlocked, empty place.
            const auto indexes = UnlockedIndexes(serial, slot);
            return index < indexes.size() && indexes[index].itemcode == itemCode;
        });
}

} // namespace yondel
