/*
 * Keeps the player's accessories by slot and anima by code in step with the server's messages, and
 * handles the conversion of anima into characters. Accessory changes are collected in Notices,
 * while anima changes are announced directly once the whole list is applied. The conversion checks
 * build on each other: the needed count, then whether the character is obtainable and still
 * lacking, then whether there are enough anima.
 */
#include "items/inventory/accessory_inventory.h"

#include "items/inventory/item_inventory_model.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "protocol/items.h"

namespace yondel {

void AccessoryInventory::UpdateAccessory(const std::vector<accessory_item_struct>& items, Notices& notices)
{
    AccessoryInfos deleted, updated;
    // Without listeners the list of updated records isn't built; the records themselves are stored
    // either way.
    const bool isToldOf = !OnUpdateAccessoryInventoryInfo.Empty();
    for (const accessory_item_struct& item : items) {
        // Slot id 0 stands for no slot, so such an entry changes nothing.
        if (item.inventoryslotid == 0) continue;
        if (item.itemcode == 0) {
            // Clearing a slot that is already empty yields no record and therefore no notice.
            if (auto former = accessories.Remove(item.inventoryslotid)) deleted.push_back(std::move(former));
        } else {
            auto record = Shared<AccessoryInventoryInfo>::Make(item);
            // Copied before the next line moves the record away.
            if (isToldOf) updated.push_back(record);
            accessories.Put(item.inventoryslotid, std::move(record));
        }
    }
    // Deletions are added before updates. One message can cause both, but an empty list causes no
    // notice.
    if (!deleted.empty()) notices.Add(OnDeleteAccessoryInventoryInfo, std::move(deleted));
    if (!updated.empty()) notices.Add(OnUpdateAccessoryInventoryInfo, std::move(updated));
}

void AccessoryInventory::DeleteAccessory(std::uint32_t slotId, Notices& notices)
{
    if (auto deleted = accessories.Remove(slotId))
        notices.Add(OnDeleteAccessoryInventoryInfo, AccessoryInfos{std::move(deleted)});
}

std::uint32_t AnimaInventory::GetAnimaCount(std::uint64_t animaCode) const
{
    const auto anima = animas.Find(animaCode);
    return anima ? anima->Count : 0;
}

void AnimaInventory::UpdateAnima(const stack_item_struct& item)
{
    // A known anima is changed in place, so whoever holds the shared record sees the new count.
    // Accessories get a new record instead.
    if (const auto anima = animas.Find(item.itemcode))
        anima->Set(item);
    else
        animas.Put(item.itemcode, Shared<AnimaInventoryInfo>::Make(item));
}

void AnimaInventory::SendRequestAnimaList() { Sender().Send(C2A_request_animalist{}); }

void AnimaInventory::OnResponseAnimaList(const A2C_request_animalist& reply)
{
    // Anima that the reply doesn't mention keep their count.
    for (const stack_item_struct& item : reply.animas) UpdateAnima(item);
    OnUpdateAnimaDic(animas);
}

std::uint32_t AnimaInventory::NeedConvertAnimaToCharacter(std::uint64_t animaCode, std::uint32_t rarity)
{
    // Monsters can't be obtained this way, whatever their rarity; 0 means impossible to the
    // callers.
    if (CharacterTableHelper::IsMonster(CharacterTableHelper::GetCharacterDataByAnimaCode(animaCode))) return 0;
    return OrEmpty(LotteryAnimaConvRateTableHelper::GetLotteryAnimaConvRateData(rarity)).animaToCharacterCount;
}

std::uint32_t AnimaInventory::NeedConvertAnimaToCharacter(const AnimaInventoryInfo& anima)
{
    return NeedConvertAnimaToCharacter(anima.AnimaCode, static_cast<std::uint32_t>(anima.Rarity()));
}

bool AnimaInventory::CanConvertingAnima(const AnimaInventoryInfo& anima) const
{
    const auto character = anima.Character();
    // The character is tested first because the later conditions read it.
    return character && NeedConvertAnimaToCharacter(anima) != 0 && !CharacterTableHelper::IsAvatar(character) &&
           !ItemInventoryModel::Get().HasCharacterByBaseCode(character->baseCharacterCode);
}

bool AnimaInventory::CanConvertAnimaToCharacter(const Shared<AnimaInventoryInfo>& anima) const
{
    // CanConvertingAnima rules out a needed count of 0, which any count would otherwise satisfy.
    return anima && CanConvertingAnima(*anima) && anima->Count >= NeedConvertAnimaToCharacter(*anima);
}

void AnimaInventory::RequestAnimaToCharacter(const AnimaInventoryInfo& anima)
{
    const auto character = anima.Character();
    // The lambdas copy the codes instead of referring to the anima, so they stay valid after this
    // method returns.
    const auto hasJoined = [base = OrEmpty(character).baseCharacterCode] {
        return ItemInventoryModel::Get().HasCharacterByBaseCode(base);
    };
    SendAndWait<A2C_response_anima_to_character>(C2A_request_conv_anima_to_character{anima.AnimaCode}, hasJoined,
        [code = OrEmpty(character).code] { ItemInventoryModel::Get().CreatedAnimaToCharacter(true, code); });
}

void AnimaInventory::OnResponseAnimaToCharacter(const A2C_response_anima_to_character& reply)
{
    // A failure is announced too, with false, so listeners must check the flag before they use the
    // code.
    CreatedAnimaToCharacter(reply.result == enum_result_state::success, reply.code);
}

} // namespace yondel
