/*
 * Resolves item codes to rows and computes with the stats of equipment. GetItemData is the centre:
 * the kind in the code picks the table, and the matching helper supplies the row. Two containers
 * back this up, a map of equipment by base character and a store of placeholders for unknown
 * stackable items. The stat functions share three lists of ArmorParam members, which decide how
 * each member is copied, added or taken away.
 */
#include "masterdata/helpers/item_table_helper.h"

#include "masterdata/derived.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "masterdata/helpers/fishing_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"

#include "engine/numbers.h"

#include <cmath>

namespace yondel {
namespace {

using Items = std::vector<Row<ItemData>>;

const Derived<std::map<std::uint64_t, Items>> characterEquippableItems{[] {
    std::map<std::uint64_t, Items> items;
    // Groups pointers to the table's rows, so each list keeps the order of ItemTable.
    for (const auto& [code, item] : Master().ItemTable) items[item.equipBaseCharacterCode].push_back(&item);
    return items;
}};

struct NamedStackItem {
    std::string name;
    StackItem item;
};
// Filled on demand by GetStackItem, with one entry for each unknown id that was asked for with
// returnDummy.
const Derived<std::map<std::uint64_t, NamedStackItem>> dummies;

template <class Test> Items Filtered(const Items& items, const Test& test)
{
    Items filtered;
    std::ranges::copy_if(items, std::back_inserter(filtered), [&](Row<ItemData> item) { return test(*item); });
    return filtered;
}

// These three lists steer the arithmetic below: whole stats are added, multipliers are multiplied
// and added rates are summed. A new ArmorParam member must join one of them, or AddArmorParam and
// SubtractArmorParam just keep the value of p1.
constexpr std::int32_t ArmorParam::* wholeStats[] = {&ArmorParam::atk, &ArmorParam::matk, &ArmorParam::def,
    &ArmorParam::mdef, &ArmorParam::vitality, &ArmorParam::agility, &ArmorParam::intelligence, &ArmorParam::hit,
    &ArmorParam::tamer};
constexpr float ArmorParam::* multipliers[] = {&ArmorParam::atk_rate, &ArmorParam::matk_rate, &ArmorParam::def_rate,
    &ArmorParam::mdef_rate, &ArmorParam::vitality_rate};
constexpr float ArmorParam::* addedRates[] = {
    &ArmorParam::damage_rate, &ArmorParam::gave_damage_rate, &ArmorParam::summon_status_up_rate};

} // namespace

IYondelItemData ItemTableHelper::GetItemData(std::uint64_t code, bool returnDummy)
{
    return GetItemData(code, DataUtility::ToCodeToken(code), returnDummy);
}

IYondelItemData ItemTableHelper::GetItemData(std::uint64_t code, enum_item_code_token::type token, bool returnDummy)
{
    // The token alone picks the table, so it has to fit the code; the shorter overload derives it
    // from the code.
    switch (token) {
    case enum_item_code_token::material:
    case enum_item_code_token::evolution:
    case enum_item_code_token::payment:
    case enum_item_code_token::rune:
    case enum_item_code_token::stack:
    case enum_item_code_token::gold:
    case enum_item_code_token::crystal:
    case enum_item_code_token::stone:
    case enum_item_code_token::pointitem:
    case enum_item_code_token::anima2:
        // The only branch that uses returnDummy; for other kinds an unknown code gives no
        // placeholder.
        return StackedItemTableHelper::GetStackItem(code, returnDummy);
    case enum_item_code_token::title:
        return DatabaseAsset::GetInstance().GetTitleHonorData(code);
    case enum_item_code_token::packitem:
        // Pack items have no row here, so ExistItemData is false for them too.
        return {};
    case enum_item_code_token::accessory:
        return AccessoryEquipmentTableHelper::GetItem(code);
    case enum_item_code_token::fish_bait:
        return FishingTableHelper::GetFishBaitTableData(code);
    case enum_item_code_token::fish_lod:
        return FishingTableHelper::GetFishRodTableData(code);
    case enum_item_code_token::yondel_body:
        return YondelTableHelper::GetYondelTableData(code);
    case enum_item_code_token::yondel_parts:
        return YondelPartsTableHelper::GetItem(code);
    case enum_item_code_token::yondel_facilities:
        return YondelFacilityTableHelper::GetItem(code);
    case enum_item_code_token::yondel_cover:
        return YondelCoverTableHelper::GetYondelCoverData(code);
    case enum_item_code_token::costume:
        return CostumeTableHelper::GetData(code);
    case enum_item_code_token::character:
    case enum_item_code_token::monster:
        return CharacterTableHelper::GetCharacterData(code);
    case enum_item_code_token::anima: {
        // An anima is described by the character it belongs to. The result joins that row with the
        // anima's own code, and is empty if no character has this anima.
        const auto character = CharacterTableHelper::GetCharacterDataByAnimaCode(code);
        return character ? IYondelItemData(CharacterAnimaData{character, code}) : IYondelItemData();
    }
    default:
        // Other tokens, equipment among them, are looked up in ItemTable.
        return GetItem(code);
    }
}

const Items& ItemTableHelper::GetCharacterEquippableItems(std::uint64_t baseCharacterCode)
{
    // Returned by reference for a character without equipment, so it has to outlive the call.
    static const Items none;
    const auto found = characterEquippableItems->find(baseCharacterCode);
    return found == characterEquippableItems->end() ? none : found->second;
}

Items ItemTableHelper::GetCharacterEquippableItems(std::uint64_t baseCharacterCode, std::uint32_t slot)
{
    return Filtered(GetCharacterEquippableItems(baseCharacterCode), Is(&ItemData::equipSlot, slot));
}

Items ItemTableHelper::GetCharacterProducibleItems(std::uint64_t baseCharacterCode)
{
    return Filtered(GetCharacterEquippableItems(baseCharacterCode), Is(&ItemData::notProducible, false));
}

std::vector<std::uint64_t> ItemTableHelper::GetEquipmentsGroupID()
{
    // Lists each groupId once, taken from the items that pass Synthesizable.
    return Distinct(Master().ItemTable, &ItemData::groupId, &ItemData::Synthesizable);
}

ArmorParam ItemTableHelper::GetTotalArmorParam(Row<ItemData> item)
{
    ArmorParam total;
    // Only the whole stats are copied; the rates keep the values of a new ArmorParam. Both the
    // item and its baseParam must be present.
    for (const auto stat : wholeStats) total.*stat = (*item->baseParam).*stat;
    return total;
}

ArmorParam ItemTableHelper::GetAuxiliaryArmorParam(Row<ItemData> item)
{
    ArmorParam param = GetTotalArmorParam(item);
    const float rate = FindOrEmpty(Master().PartialData->AuxiliaryEquipmentRateTable, item->rarity);
    // Only these five stats are scaled, and they are rounded up: a rate of 0.5 turns 11 into 5.5
    // and then 6. Agility, intelligence, hit and tamer keep the full value.
    for (const auto stat :
        {&ArmorParam::atk, &ArmorParam::matk, &ArmorParam::def, &ArmorParam::mdef, &ArmorParam::vitality})
        param.*stat = TruncateTo<std::int32_t>(std::ceil(rate * static_cast<float>(param.*stat)));
    return param;
}

ArmorParam ItemTableHelper::AddArmorParam(const ArmorParam& p1, const ArmorParam& p2)
{
    ArmorParam sum = p1;
    // The sum is made in double, which holds the sum of two 32-bit integers exactly, where int32
    // arithmetic could overflow.
    for (const auto stat : wholeStats) sum.*stat = TruncateTo<std::int32_t>(static_cast<double>(p1.*stat) + p2.*stat);
    // Multipliers combine as a product: 1.5 and 1.2 give 1.8.
    for (const auto rate : multipliers) sum.*rate *= p2.*rate;
    for (const auto rate : addedRates) sum.*rate += p2.*rate;
    return sum;
}

ArmorParam ItemTableHelper::SubtractArmorParam(const ArmorParam& p1, const ArmorParam& p2)
{
    ArmorParam rest = p1;
    for (const auto stat : wholeStats) rest.*stat = TruncateTo<std::int32_t>(static_cast<double>(p1.*stat) - p2.*stat);
    // Division undoes the product of AddArmorParam, 1.8 / 1.2 giving 1.5 again, apart from
    // rounding. The multipliers of p2 must therefore not be 0.
    for (const auto rate : multipliers) rest.*rate /= p2.*rate;
    for (const auto rate : addedRates) rest.*rate -= p2.*rate;
    return rest;
}

Row<StackItem> StackedItemTableHelper::GetStackItem(std::uint64_t id, bool returnDummy)
{
    const auto row = Find(Master().StackedItemTable, id);
    if (row || !returnDummy) return row;
    static const IconData noIcon;
    // Each id gets one placeholder, made on the first request and reused later. A std::map keeps
    // its elements in place, so pointers returned earlier stay valid when more are added.
    const auto [dummy, isNew] = dummies->try_emplace(id);
    if (isNew) {
        // The name must be set before the item, which is built from it.
        dummy->second.name = "not found : " + std::to_string(id);
        dummy->second.item = {.id = id, .icon = &noIcon, .name = dummy->second.name};
    }
    return &dummy->second.item;
}

bool StackedItemTableHelper::IsUniqueItem(std::uint64_t code)
{
    const StackItem& row = OrEmpty(GetStackItem(code));
    // The bits of all these fields are joined with OR, so the result is 0 only if every one of
    // them is 0.
    return (row.shopGuild | row.shopRaid | row.shopHero | row.shopTower | row.shopColosseum | row.shopDuel |
               row.shopDungeon | row.shopWar | row.shopEnigma | row.mixFacility | row.guildHelp) == 0;
}

Row<StackItem> StackedItemTableHelper::GetCrystalData()
{
    // Asks for a placeholder, so callers get a row even if the table has no crystal.
    return GetStackItem(DataUtility::TokenToCode(enum_item_code_token::crystal), true);
}

std::uint64_t StackedItemConvertTableHelper::GetGroupId(const IYondelItemData& itemData)
{
    // The token is checked first because it tells which row type As may be asked for. Kinds other
    // than stack and equipment have no group here and give 0, even those that GetItemData reads
    // from the stackable item table.
    switch (IYondelItemDataExtention::GetToken(itemData)) {
    case enum_item_code_token::stack:
        return itemData.As<StackItem>()->groupId;
    case enum_item_code_token::equipment:
        return itemData.As<ItemData>()->groupId;
    default:
        return 0;
    }
}

enum_item_code_token::type IYondelItemDataExtention::GetToken(const IYondelItemData& data)
{
    // The kind comes from the code, not from the type of row that the data holds.
    return DataUtility::ToCodeToken(data.Code);
}

} // namespace yondel
