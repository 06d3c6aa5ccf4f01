/*
 * Keeps the player's inventory in step with the server. A reply to a request replaces whole kinds
 * of items, while an update first deletes and then changes single ones; both pass through
 * TakeOver, which hands each section to its update method. Those methods alter the records at once
 * but only collect their events in a Notices object. The events are told after the sections are
 * applied, so that listeners find the new state rather than a half-updated one.
 */
#include "items/inventory/item_inventory_model.h"

#include "boot/common_dialog_template.h"
#include "menus/badges/badge_manager.h"
#include "net/messages.h"
#include "net/network_manager.h"
#include "player/user_flag_model.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "protocol/session.h"

namespace yondel {
namespace {

// Sets each bit, so that it asks for all kinds at once. OnInventory compares a reply's flag with
// it to recognize the answer to InitializeData.
constexpr std::uint32_t cInitializeDataFlag = 0xffffffff;

// A limit of this value or more means that the server sends no limit of its own for accessories.
constexpr std::uint32_t noAccessoryLimit = 10000;

} // namespace

void ItemInventoryModel::Listen()
{
    Hear<&ItemInventoryModel::OnUpdate, &ItemInventoryModel::OnInventory, &ItemInventoryModel::OnResponceEvolution,
        &ItemInventoryModel::OnResponseLimitBreak, &ItemInventoryModel::OnResponceCheckEvoluation,
        &ItemInventoryModel::OnResponceCancelEvolution, &ItemInventoryModel::OnResponseEquipmentBoard,
        &ItemInventoryModel::OnResponseRemoveRuneIndividually, &ItemInventoryModel::OnResponseAnimaList,
        &ItemInventoryModel::OnResponseAnimaToCharacter, &ItemInventoryModel::OnResponseCharacterEquipment,
        &ItemInventoryModel::OnResponseSellItem, &ItemInventoryModel::OnResponseRemoveRune,
        &ItemInventoryModel::OnResponseYondelPartsFavorite, &ItemInventoryModel::OnResponceYondelPartsDismantle,
        &ItemInventoryModel::OnRecvResponceDischarge, &ItemInventoryModel::OnRecvGetHeroTapFavorite,
        &ItemInventoryModel::OnRecvHeroTapRegistFavorite, &ItemInventoryModel::OnRecvGetHeroTapAvailable>();
    // The cover depends on the user flags, so this handler listens to their event instead of to a
    // server message.
    Hear<&ItemInventoryModel::OnUpdateYondelCover>(UserFlagModel::GetInstance().OnUpdateFlags);
    const auto tellRefusal = [](const auto& reply) { // a success needs no dialog: the inventory shows it
        if (NetworkManager::IsError(reply.result)) CommonDialogTemplate::TellRefusal(reply.result);
    };
    Hear<A2C_response_use_stackeditem>(tellRefusal);
    Hear<A2C_response_recovery_stamina>(tellRefusal);
    Hear<A2C_response_recovery_mana>(tellRefusal);
    Hear<A2C_response_stackeditem_shortening_evolution>(tellRefusal);
    Hear<A2C_response_character_equipment>(tellRefusal);
    Hear<A2C_request_remove_rune>(tellRefusal);
    Hear<A2C_response_equipment_board_remove>(tellRefusal);
    Hear<A2C_response_set_yondel_parts>(tellRefusal);
    Hear<A2C_response_set_yondel_parts_favorite>(tellRefusal);
}

// Anima have a request of their own, so the inventory request alone isn't enough.
void ItemInventoryModel::InitializeData()
{
    RequestItemInventory(cInitializeDataFlag);
    SendRequestAnimaList();
}

void ItemInventoryModel::RequestItemInventory(std::uint32_t bits)
{
    // Returning before the flag is set matters: nothing would be sent, so no reply would come to
    // clear it.
    if (!NetworkManager::ExistSender()) return;
    IsProcessingResponseInventory = true;
    Sender().Send(C2A_request_inventory{bits});
}

// Nothing has changed, so the events are raised directly, with empty lists of changes and no
// equipment record. Listeners have to cope with that and redraw from the full records.
void ItemInventoryModel::Refresh() const
{
    OnUpdateYondelpartsInfos(YondelPartsInventoryDic());
    OnUpdateStackItemInventoryInfo(stackItems, {}, {});
    OnUpdateOtherItemInventoryInfo(otherItems, {}, {});
    OnUpdateEquipmentInventoryInfo(equipments, {});
    OnUpdateAnimaDic(AnimaInventoryDic());
}

void ItemInventoryModel::OnInventory(const A2C_response_inventory& reply)
{
    Notices notices;
    // The returned item is not used: this method doesn't raise OnInventoryUpdated, unlike
    // OnUpdateInventory.
    TakeOver(reply.inventory, true, notices);
    // Cleared before the events are told, so that their listeners no longer see a request in
    // progress.
    IsProcessingResponseInventory = false;
    notices.Tell();
    // Comes after the events, and only for the reply to the full request; a reply for selected
    // kinds doesn't count as initial data.
    if (const auto& badges = BadgeManager::GetInstance(); badges && reply.inventory.flag == cInitializeDataFlag)
        badges->OnResponseInventoryFromInitializeData();
}

void ItemInventoryModel::OnUpdate(const A2C_update_inventory& update)
{
    OnUpdateInventory(update.changeitems, update.deleteitems);
}

Shared<ItemInventoryInfo> ItemInventoryModel::OnUpdateInventory(
    const inventory_struct& changed, const std::vector<serial_item_struct>& deleted)
{
    Notices notices;
    // Deletions go first, so an item that is in both lists ends up present with its new data.
    DeleteInventory(deleted, notices);
    auto reported = TakeOver(changed, false, notices);
    // Added last, behind the events of the separate kinds.
    notices.Add(OnInventoryUpdated, reported);
    notices.Tell();
    return reported;
}

Shared<ItemInventoryInfo> ItemInventoryModel::TakeOver(const inventory_struct& inventory, bool isFull, Notices& notices)
{
    Shared<ItemInventoryInfo> reported;
    // Makes a new object with only serial and code, not the inventory's own record. Each call
    // replaces the previous result, so the last section with a serial wins: an update with both
    // characters and parts, but no other items, reports the first part.
    const auto report = [&](std::uint32_t serial, std::uint64_t itemCode) {
        reported = Shared<ItemInventoryInfo>::Make(serial, itemCode);
    };
    const auto takeYondelParts = [&] {
        if ((inventory.flag & YondelParts) == 0) return;
        const yondel_parts_inventory_struct& section = inventory.yondelparts;
        // The renewal has to exist before the section is applied and last until that is done. In a
        // full message, records that the section doesn't mention are dropped.
        const YondelPartsRecords::Renewal renewal(parts, isFull);
        YondelPartsLimit = section.limit;
        UpdateYondelParts(section.parts, notices);
        if (!section.parts.empty()) report(section.parts.front().serial, section.parts.front().code);
    };

    // A full inventory applies the yondel parts before the characters, an update after characters
    // and stacked items. This also changes which of them is reported.
    if (isFull) takeYondelParts();
    if ((inventory.flag & Characters) != 0) {
        const character_inventory_struct& section = inventory.character;
        const CharacterRecords::Renewal renewal(characters, isFull);
        CharacterLimit = section.character_limit;
        UpdateCharacterInfos(section.characters, notices);
        if (!section.characters.empty()) report(section.characters.front().serial, section.characters.front().code);
    }
    if ((inventory.flag & Stacked) != 0) {
        // Equipment arrives among the stacked items but has records of its own, so both sets are
        // renewed together.
        const EquipmentRecords::Renewal equipmentRenewal(equipments, isFull);
        const StackItemRecords::Renewal stackRenewal(stackItems, isFull);
        StackItemLimit = inventory.stackitem.material_limit;
        UpdateStackItemInfos(inventory.stackitem.stackitems, notices);
    }
    if (!isFull) takeYondelParts();
    if ((inventory.flag & Accessories) != 0) {
        const accessory_item_inventory_struct& section = inventory.accessory;
        if (isFull) accessories.Clear();
        // A limit of 200 is stored, while 10000 or more leaves the previous value in place.
        if (section.accessory_limit < noAccessoryLimit) AccessoryCountLimit = section.accessory_limit;
        UpdateAccessory(section.accessories, notices);
    }
    if ((inventory.flag & Others) != 0) {
        const another_item_inventory_struct& section = inventory.another;
        const OtherItemRecords::Renewal renewal(otherItems, isFull);
        // Bodies arrive in this section too but are kept apart from `otherItems`, so its renewal
        // doesn't cover them.
        if (isFull) bodies.Clear();
        OtherItemLimit = section.limit;
        UpdateOtherItemInfos(section.items, notices);
        if (!section.items.empty()) report(section.items.front().serial, section.items.front().itemcode);
    }
    return reported;
}

// Stacked items and equipment are removed by item code, the other kinds by serial. Where this
// method adds the event itself, it does so only if a record was really removed, so repeated
// deletions stay silent.
void ItemInventoryModel::DeleteInventory(const std::vector<serial_item_struct>& deleted, Notices& notices)
{
    for (const auto& [itemCode, serial] : deleted) {
        switch (DataUtility::ToCodeToken(itemCode)) {
        case enum_item_code_token::unusing:
            if (otherItems.Remove(serial)) notices.Add(OnDeleteOtherItemInventoryInfo, serial, itemCode);
            break;
        case enum_item_code_token::equipment:
            // The cached count is dropped even if no record is found; it is simply calculated anew
            // when next needed.
            equipmentCount.reset();
            if (equipments.Remove(itemCode)) notices.Add(OnDeleteEquipmentInventoryInfo, serial, itemCode);
            break;
        case enum_item_code_token::material:
        case enum_item_code_token::evolution:
        case enum_item_code_token::rune:
        case enum_item_code_token::stack:
        case enum_item_code_token::fish_bait:
        case enum_item_code_token::fish_lod:
        case enum_item_code_token::anima2:
            materialItemCount.reset();
            if (stackItems.Remove(itemCode)) notices.Add(OnDeleteStackItemInventoryInfo, serial, itemCode);
            break;
        case enum_item_code_token::accessory:
            DeleteAccessory(serial, notices);
            break;
        case enum_item_code_token::yondel_body:
            if (bodies.Remove(serial)) notices.Add(OnDeleteOtherItemInventoryInfo, serial, itemCode);
            break;
        case enum_item_code_token::yondel_parts:
            DeleteYondelParts(serial, itemCode, notices);
            break;
        case enum_item_code_token::character:
        case enum_item_code_token::monster:
            DeleteCharacter(serial, itemCode, notices);
            break;
        default: // entries of currencies and anima are never removed
            break;
        }
    }
}

void ItemInventoryModel::UpdateStackItemInfos(const std::vector<stack_item_struct>& items, Notices& notices)
{
    // Both caches are dropped up front, because the list may mix equipment with materials.
    equipmentCount.reset();
    materialItemCount.reset();
    StackItemRecords::Changes updated, added;
    // Serves as both the updated and the added list, as equipment listeners are told of single
    // items and don't learn the difference.
    EquipmentRecords::Changes changedEquipment;
    updated.reserve(items.size());
    bool isAnimaChanged = false;
    // Checked once, to spare a notice and a lookup per item when nobody listens.
    const bool tellsOfEquipment = !OnUpdateEquipmentInventoryInfo.Empty();
    for (const stack_item_struct& item : items) {
        switch (DataUtility::ToCodeToken(item.itemcode)) {
        case enum_item_code_token::material:
        case enum_item_code_token::evolution:
        case enum_item_code_token::payment:
        case enum_item_code_token::rune:
        case enum_item_code_token::stack:
        case enum_item_code_token::gold:
        case enum_item_code_token::crystal:
        case enum_item_code_token::stone:
        case enum_item_code_token::pointitem:
        case enum_item_code_token::fish_bait:
        case enum_item_code_token::fish_lod:
        case enum_item_code_token::anima2:
            stackItems.Update(item.itemcode, item, updated, added);
            break;
        case enum_item_code_token::equipment:
            // Unlike stacked items, which stay with count 0, used-up equipment is removed. Find
            // then returns none, and that is how listeners learn of it; the delete event isn't
            // raised here.
            if (item.count == 0)
                equipments.Remove(item.itemcode);
            else
                equipments.Update(item.itemcode, item, changedEquipment, changedEquipment);
            if (tellsOfEquipment)
                notices.Add(OnUpdateEquipmentInventoryInfo, std::cref(equipments), equipments.Find(item.itemcode));
            break;
        case enum_item_code_token::anima:
            UpdateAnima(item);
            isAnimaChanged = true;
            break;
        default:
            break;
        }
    }
    // Told even if both lists are empty. The records are passed by reference, so listeners see
    // them as they are when told, while the two lists are moved into the notice.
    notices.Add(OnUpdateStackItemInventoryInfo, std::cref(stackItems), std::move(updated), std::move(added));
    // One event covers all anima in the message, however many there were.
    if (isAnimaChanged) notices.Add(OnUpdateAnimaDic, std::cref(AnimaInventoryDic()));
}

void ItemInventoryModel::UpdateOtherItemInfos(const std::vector<item_struct>& items, Notices& notices)
{
    OtherItemRecords::Changes updated, added;
    updated.reserve(items.size());
    for (const item_struct& item : items) {
        // Bodies go to their own records and appear in neither list, so the event below doesn't
        // name them.
        if (DataUtility::ToCodeToken(item.itemcode) == enum_item_code_token::yondel_body)
            UpdateYondelBody(item);
        else
            otherItems.Update(item.serial, item, updated, added);
    }
    notices.Add(OnUpdateOtherItemInventoryInfo, std::cref(otherItems), std::move(updated), std::move(added));
}

} // namespace yondel
