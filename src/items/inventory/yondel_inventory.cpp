/*
 * Keeps the records of the player's yondel bodies, parts and covers, and answers questions about
 * them. Inventory updates and user flags fill the records; queries filter them or compare them
 * with the player object in the field. A request for a favourite or a dismantling changes no
 * record itself: the reply handlers act on the result and raise the events. `IsEquip` is a stored
 * mark that has to be renewed after the yondel changes its equipment, while
 * YondelPartsInstalledCheck reads the worn list at the moment of the call.
 */
#include "items/inventory/yondel_inventory.h"

#include "core/platform/network_quality.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/anima_accessories/converter/ui_anima_converter_complete_window.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "player/user_flag_model.h"
#include "protocol/items.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

// Returns the player's own list, not a copy, or an empty one while there is no player object, so
// callers can loop without a null check. The empty list is static because the returned reference
// must outlive the call.
const std::vector<equip_yondel_parts_struct>& WornParts()
{
    static const std::vector<equip_yondel_parts_struct> none;
    return OwnPlayer() ? OwnPlayer()->YondelInfo.equipparts : none;
}

bool IsAmong(const std::vector<equip_yondel_parts_struct>& parts, std::uint32_t serial)
{
    return std::ranges::find(parts, serial, &equip_yondel_parts_struct::serial) != parts.end();
}

} // namespace

void YondelInventory::UpdateYondelParts(const std::vector<yondel_parts_struct>& infos, Notices& notices)
{
    YondelPartsRecords::Changes updated, added;
    updated.reserve(infos.size());
    bool isAnyOther = false;
    // `|=` doesn't short-circuit, so each info is applied even after an earlier one has returned
    // true. With `||` the later updates would be lost.
    for (const yondel_parts_struct& info : infos) isAnyOther |= parts.Update(info.serial, info, updated, added);
    if (isAnyOther) CountParts();
    notices.Add(OnUpdateYondelpartsInfos, std::cref(parts));
}

// Groups by model, not by item code: two parts with different codes and the same model both get
// the count 2. Each record stores the size of its whole group, so one added or removed part makes
// the counts of its siblings stale until this runs again.
void YondelInventory::CountParts()
{
    parts.ForEachGroup<&YondelPartsInventoryInfo::PartModel>([](const YondelPartsInfos& same) {
        for (const auto& part : same) part->Count = static_cast<std::uint32_t>(same.size());
    });
}

void YondelInventory::DeleteYondelParts(std::uint32_t serial, std::uint64_t itemCode, Notices& notices)
{
    // An unknown serial changes no group, so it causes neither a recount nor a notice.
    if (!parts.Remove(serial)) return;
    CountParts();
    notices.Add(OnDeleteYondelpartsInfo, serial, itemCode);
}

void YondelInventory::UpdateYondelBody(const item_struct& item)
{
    if (!bodies.Contains(item.serial)) bodies.Put(item.serial, Shared<YondelBodyInventoryInfo>::Make(item));
}

void YondelInventory::OnUpdateYondelCover(UserFlagCategory& category)
{
    // Compares addresses: only the very object that GetCategory returns for the covers gets past
    // this line.
    if (&category != &UserFlagModel::GetCategory(UserFlagKey::CategoryYondelCover)) return;
    for (const auto& [code, cover] : Master().PartialData->YondelCoverTable) {
        // A known cover keeps its record, and with it the `IsEquip` mark. This method only adds,
        // so a flag that is cleared later doesn't take the cover away.
        if (covers.Contains(code)) continue;
        if (code == RequiredCoverCode || category.GetBitValue(cover.index, cover.bitPosition) != 0)
            covers.Put(code, Shared<YondelCoverInventoryInfo>::Make(cover));
    }
}

// Keeps the order of the given list and skips serials without a record, so the result can be
// shorter than the input and its indexes need not match.
YondelPartsInfos YondelInventory::FindEquipYondelPartsBySerials(
    const std::vector<equip_yondel_parts_struct>& equipped) const
{
    YondelPartsInfos found;
    for (const equip_yondel_parts_struct& worn : equipped)
        if (auto part = parts.Find(worn.serial)) found.push_back(std::move(part));
    return found;
}

// Leaves out just the parts that the caller lists. What the yondel wears now plays no role unless
// the caller passes that list.
YondelPartsInfos YondelInventory::FindYondelPartsByCategoryWithIdleParts(
    std::uint32_t category, const std::vector<equip_yondel_parts_struct>& excludedParts) const
{
    YondelPartsInfos found;
    for (const auto& [serial, part] : parts)
        if (part->Data()->category == category && !IsAmong(excludedParts, serial)) found.push_back(part);
    return found;
}

YondelPartsInfos YondelInventory::GetYondelPartsItemInventoryInfoListByGroupId(std::uint64_t groupId) const
{
    YondelPartsInfos found;
    for (const auto& [serial, part] : parts)
        if (part->Data()->groupId == groupId) found.push_back(part);
    return found;
}

YondelPartsInfos YondelInventory::FindYondelIdleParts() const
{
    YondelPartsInfos found;
    for (const auto& [serial, part] : parts)
        if (!YondelPartsInstalledCheck(*part)) found.push_back(part);
    return found;
}

// Without a player object the worn list is empty, so this returns false and FindYondelIdleParts
// returns the whole inventory.
bool YondelInventory::YondelPartsInstalledCheck(const YondelPartsInventoryInfo& part)
{
    return IsAmong(WornParts(), part.Serial);
}

bool YondelInventory::CanEquipParts(std::uint64_t code)
{
    const auto part = YondelPartsTableHelper::GetItem(code);
    // Null when the part has no table row, there is no player object or the yondel has no level
    // data. In each case nothing can be equipped.
    const auto level = part && OwnPlayer() ? OwnPlayer()->YondelLevelData() : nullptr;
    if (!level) return false;
    const auto slots = [&]() -> std::uint32_t {
        switch (part->partsCategory()) {
        case YondelPartsCategory::Main:
            return level->mainWeaponSlot;
        case YondelPartsCategory::Sub:
            return level->subWeaponSlot;
        case YondelPartsCategory::Armor:
            return level->armorSlot;
        case YondelPartsCategory::Accessory:
            return level->optionSlot;
        // A category without a slot count gets 0 slots, and no count of worn parts is below 0, so
        // such a part is refused.
        default:
            return 0;
        }
    }();
    const auto isOfCategory = [&](const equip_yondel_parts_struct& worn) {
        return OrEmpty(YondelPartsTableHelper::GetItem(worn.code)).category == part->category;
    };
    // The count is signed and the slots are unsigned, hence the comparison by value. With one worn
    // part of this category and two slots, 1 < 2 allows another; with two worn parts it is
    // refused.
    return std::cmp_less(std::ranges::count_if(WornParts(), isOfCategory), slots);
}

void YondelInventory::UpdateAllYondelEquipmentStatuses()
{
    const SelfPlayerFieldData* self = OwnPlayer();
    // Without a player object the marks stay as they were, rather than being cleared.
    if (!self) return;
    for (const auto& [serial, part] : parts) part->IsEquip = YondelPartsInstalledCheck(*part);
    for (const auto& [serial, body] : bodies) body->IsEquip = serial == self->YondelInfo.main_body_serial;
    for (const auto& [code, cover] : covers) cover->IsEquip = code == self->YondelCoverCode;
}

bool YondelInventory::IsEquipmentParts(std::uint32_t serial) const
{
    const auto part = parts.Find(serial);
    return part && part->IsEquip;
}

void YondelInventory::SendYondelStatus()
{
    const auto level = OwnPlayer() ? OwnPlayer()->YondelLevelData() : nullptr;
    if (!level) return;
    // Starts from the stats of the level row and adds those of each worn part. The parts come from
    // the worn list and the master table, so a part counts even if the inventory has no record of
    // it.
    std::uint32_t hp = level->hp, physicsAtk = level->physicsAttack, physicsDef = level->physicsDefense,
                  magicAtk = level->magicAttack, magicDef = level->magicDefense;
    for (const equip_yondel_parts_struct& worn : WornParts()) {
        const YondelPartsData& part = OrEmpty(YondelPartsTableHelper::GetItem(worn.code));
        hp += part.hp;
        physicsAtk += part.physicsAttack;
        physicsDef += part.physicsDefense;
        magicAtk += part.magicAttack;
        magicDef += part.magicDefense;
    }
    // The message is a plain list of numbers, so their order carries the meaning: level, hp,
    // physical attack and defence, magic attack and defence.
    Sender().Send(C2A_update_yondel_data{{level->level, hp, physicsAtk, physicsDef, magicAtk, magicDef}});
}

bool YondelInventory::IsReinforceYondelParts() const
{
    // A time other than 0 means evolving. It isn't compared with the clock, so an entry counts
    // until its record gets 0 again.
    const auto evolves = [](const auto& entry) { return entry.second->EvolutionExpirdAt != 0; };
    return std::ranges::any_of(parts, evolves) ||
           std::ranges::any_of(ItemInventoryModel::Get().OtherItemInventoryInfoDic(), evolves);
}

bool YondelInventory::IsReinForceYondelParts(std::uint32_t serial) const
{
    const auto part = parts.Find(serial);
    const auto other = ItemInventoryModel::Get().OtherItemInventoryInfoDic().Find(serial);
    return (part && part->EvolutionExpirdAt != 0) || (other && other->EvolutionExpirdAt != 0);
}

bool YondelInventory::IsCanEvolutionYondelParts(
    std::uint32_t evolutionCostCode, std::uint32_t serial, const EvolutionNeeds& needs) const
{
    if (evolutionCostCode == 0) return false;
    const auto& inventory = ItemInventoryModel::Get();
    // Shortages are collected here instead of returning at the first one, because the callbacks
    // must report every handled cost to the caller, including those after a shortage.
    bool suffices = true;
    for (const EvolutionCostData& cost : EvolutionCostTableHelper::GetEvolutionCostItems(evolutionCostCode)) {
        switch (DataUtility::ToCodeToken(cost.itemCode)) {
        case enum_item_code_token::material: {
            const std::uint32_t owned = inventory.GetPossessionPointByItemCode(cost.itemCode);
            suffices = suffices && owned >= cost.count;
            SafeInvoke(needs.onNeedStackItem, cost, *StackedItemTableHelper::GetStackItem(cost.itemCode, true), owned);
            break;
        }
        case enum_item_code_token::yondel_parts: {
            // This list is the method's own, so erasing and reordering below leave the inventory's
            // records untouched.
            YondelPartsInfos candidates = FindYondelParts(cost.itemCode);
            std::erase_if(candidates, [&](const auto& part) {
                return part->Serial == serial || part->EvolutionExpirdAt != 0 || YondelPartsInstalledCheck(*part);
            });
            // Puts the favourites last, so they are taken only when the others run out. The order
            // within both groups is kept.
            std::ranges::stable_partition(candidates, [](const auto& part) { return !part->IsFavorite; });
            const std::size_t used = std::min<std::size_t>(candidates.size(), cost.count);
            // The last part that would be used tells whether a favourite is needed. Take the
            // ordinary part 7 and the favourite 6, sorted as 7, 6. A cost of 1 ends at 7, so no
            // favourite is taken and 7 is reported. A cost of 2 ends at 6, so 6 is reported, to
            // let the caller warn about it.
            const bool takesFavourite = used != 0 && candidates[used - 1]->IsFavorite;
            const std::uint32_t chosen = candidates.empty() ? 0 : candidates[takesFavourite ? used - 1 : 0]->Serial;
            suffices = suffices && candidates.size() >= cost.count;
            SafeInvoke(needs.onNeedYondelPart, cost, *DatabaseAsset::GetInstance().GetYondelPartsData(cost.itemCode),
                static_cast<std::uint32_t>(candidates.size()), chosen, takesFavourite);
            break;
        }
        case enum_item_code_token::crystal:
            suffices = suffices && inventory.GetCrystalCount() >= cost.count;
            SafeInvoke(needs.onNeedCrystal, cost);
            break;
        // Other kinds of items neither block the evolution nor reach a callback.
        default:
            break;
        }
    }
    return suffices;
}

// Sends only the wish. The record changes in OnResponseYondelPartsFavorite, once the server has
// agreed.
void YondelInventory::RequestYondelPartsFavorite(const YondelPartsInventoryInfo& part, bool isFavorite)
{
    SendAndWait<A2C_response_set_yondel_parts_favorite>(
        C2A_request_set_yondel_parts_favorite{part.Serial, isFavorite ? 1u : 0u}, AnyUpdate);
}

void YondelInventory::OnResponseYondelPartsFavorite(const A2C_response_set_yondel_parts_favorite& reply)
{
    const auto part = parts.Find(reply.serial);
    // After a refusal, or when the part has gone in the meantime, no event is raised and the mark
    // stays.
    if (reply.result != enum_result_state::success || !part) return;
    part->IsFavorite = reply.mode != 0;
    // Raised after the record has changed, so listeners that look up the serial read the new mark.
    OnUpdateYondelPartsFavorite(reply.serial);
    ItemInventoryModel::Get().Refresh();
}

void YondelInventory::SendRequestYondelPartsDismantle(const YondelPartsInventoryInfo& part)
{
    const C2A_request_dismantle_yondelparts request{
        {{.serial = part.Serial, .code = part.ItemCode, .favorite = part.IsFavorite ? 1u : 0u}}};
    // Captures the serial by value, since the record behind `part` may be gone by the time this is
    // evaluated.
    const auto isGone = [serial = part.Serial] {
        return !ItemInventoryModel::Get().YondelPartsInventoryDic().Contains(serial);
    };
    const auto finish = [] { ItemInventoryModel::Get().OnYondelPartsDismantleComplete(); };
    // The network is checked first, so nothing is sent without a connection. Both failures show
    // the same message.
    if (!NetworkQualityComponent::CheckNetworkReachability() ||
        !SendAndWait<A2C_response_dismantle_yondelparts>(request, isGone, finish))
        Tell("DIC_ERROR_COMMUNICATION");
}

void YondelInventory::OnResponceYondelPartsDismantle(const A2C_response_dismantle_yondelparts& reply)
{
    if (reply.result != enum_result_state::success) {
        CommonDialogManager::Open_Ok(
            TextOf("DIC_ERROR_YONDEL_PARTS_DISMANTLE"), [] { ItemInventoryModel::Get().Refresh(); });
    } else if (!reply.yondel_parts_code.empty() && !reply.quantity.empty()) {
        WindowManager::CreateAndOpen<UIAnimaConverterCompleteWindow>(
            [code = reply.yondel_parts_code.front(), quantity = reply.quantity.front()](
                UIAnimaConverterCompleteWindow& window) { window.SetUpDismantle(code, quantity); });
    }
    OnYondelPartsDismantleComplete();
}

void YondelInventory::AddDummyYondelBody(std::uint32_t serial, std::uint64_t itemCode)
{
    if (bodies.Contains(serial)) return;
    bodies.Put(serial, Shared<YondelBodyInventoryInfo>::Make(item_struct{.serial = serial, .itemcode = itemCode}));
}

} // namespace yondel
