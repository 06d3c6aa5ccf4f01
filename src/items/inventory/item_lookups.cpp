/*
 * Answers questions about the player's items: how many there are, how many fit, which ones suit a
 * purpose and whether losing one deserves a warning. The lookups read the inventory's records and
 * combine them with table data, game settings and user flags. In GetPossessionCount the kind
 * within an item code decides whether the answer comes from a record's Count, from the number of
 * records or from a flag. Nothing here changes a record; only the totals of equipment and
 * materials are kept once computed.
 */
#include "core/remaining_time_control.h"
#include "core/settings/game_settings_helper.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "player/user_flag_model.h"
#include "yondel/facilities/yondel_facility_install_model.h"

#include <limits>

namespace yondel {
namespace {

// Keeps the order of the records and shares them with the caller instead of copying them, so a
// later change to a record shows in the returned list too.
template <class Records, class Test> typename Records::List Filter(const Records& records, Test test)
{
    typename Records::List found;
    for (const auto& [key, record] : records)
        if (test(*record)) found.push_back(record);
    return found;
}

// Takes the list by value to sort its own copy. The sort is stable, so items with equal index keep
// the order of the records.
StackItemInfos SortedByIndex(StackItemInfos items)
{
    std::ranges::stable_sort(items, {}, [](const auto& item) { return item->Data()->index; });
    return items;
}

/// Stops at the greatest number instead of beginning again at 0.
std::uint32_t Sum(std::uint32_t limit, std::uint32_t expansion)
{
    // The expansion is cut to the room that is left before adding. With a limit of 4,000,000,000
    // and an expansion of 500,000,000 the room is 294,967,295, and the result is 4,294,967,295.
    return limit + std::min(expansion, std::numeric_limits<std::uint32_t>::max() - limit);
}

} // namespace

// This limit and the three below are worked out anew on each call, so they follow the expansion
// that the facilities give at that moment.
std::uint32_t ItemInventoryModel::EquipmentLimit()
{
    return Sum(GameSettingsHelper::DefaultLimitWeapon, YondelFacilityInstallModel::Get().WeaponWarehousExpansion());
}
std::uint32_t ItemInventoryModel::GoldLimit()
{
    return Sum(GameSettingsHelper::DefaultLmitGold, YondelFacilityInstallModel::Get().GoldWarehousExpansion());
}
std::uint32_t ItemInventoryModel::CrystalLimit()
{
    return Sum(GameSettingsHelper::DefaultLimitCrystal, YondelFacilityInstallModel::Get().CrystalWarehousExpansion());
}
std::uint32_t ItemInventoryModel::MaterialLimit()
{
    return Sum(GameSettingsHelper::DefaultLimitMaterial, YondelFacilityInstallModel::Get().MaterialWarehousExpansion());
}

std::uint32_t ItemInventoryModel::EquipmentCount() const
{
    // Computed on the first call and then kept, so whatever changes an equipment's Count or the
    // set of equipments must reset equipmentCount, or the old total is returned. It adds up
    // pieces, not records: Counts of 3 and 1 give 4.
    if (!equipmentCount) {
        equipmentCount = 0;
        for (const auto& [code, equipment] : equipments) *equipmentCount += equipment->Count;
    }
    return *equipmentCount;
}

std::uint32_t ItemInventoryModel::MaterialItemCount() const
{
    // Kept like the equipment total and in need of the same reset. The category in the table
    // decides what is a material here, not the kind within the item code.
    if (!materialItemCount) {
        materialItemCount = 0;
        for (const auto& [code, item] : stackItems)
            if (item->Data()->category == StackItem::Category::Material) *materialItemCount += item->Count;
    }
    return *materialItemCount;
}

// Stacked things have one record per code with an amount in Count, while characters, parts,
// bodies, facilities and accessories have a record for each piece, so there the records with the
// code are counted. A kind that isn't listed gives 0.
std::uint32_t ItemInventoryModel::GetPossessionCount(std::uint64_t itemCode) const
{
    // A code without a record counts as 0.
    const auto countOf = [](const auto& record) { return record ? record->Count : 0; };
    switch (const auto kind = DataUtility::ToCodeToken(itemCode)) {
    case enum_item_code_token::unusing:
        return countOf(FindOtherItem(itemCode));
    case enum_item_code_token::equipment:
        return countOf(FindEquipment(itemCode));
    case enum_item_code_token::material:
    case enum_item_code_token::evolution:
    case enum_item_code_token::payment:
    case enum_item_code_token::rune:
    case enum_item_code_token::stack:
    case enum_item_code_token::pointitem:
    case enum_item_code_token::reserved_15:
    case enum_item_code_token::fish_bait:
    case enum_item_code_token::fish_lod:
    case enum_item_code_token::anima2:
        return countOf(FindStackItem(itemCode));
    case enum_item_code_token::gold:
    case enum_item_code_token::crystal:
    case enum_item_code_token::stone:
        // Adds up all codes of the kind, so the exact code asked for doesn't matter, only its
        // kind.
        return GetItemCountByToken(kind);
    case enum_item_code_token::accessory:
        return AccessoryInventoryDic().CountWith<&ItemInventoryInfo::ItemCode>(itemCode);
    case enum_item_code_token::yondel_body:
        return YondelBodyInventoryDic().CountWith<&ItemInventoryInfo::ItemCode>(itemCode);
    case enum_item_code_token::yondel_parts:
        return YondelPartsInventoryDic().CountWith<&ItemInventoryInfo::ItemCode>(itemCode);
    case enum_item_code_token::yondel_facilities:
        return otherItems.CountWith<&ItemInventoryInfo::ItemCode>(itemCode);
    case enum_item_code_token::costume: {
        // Costumes have no record here; a user flag tells whether the player has one, so the
        // answer is 1 or 0. A code that isn't in the costume table gives 0.
        const auto costume = CostumeTableHelper::GetData(itemCode);
        return costume && IsPossenssion(kind, costume->flagIndex, costume->flagBitCount) ? 1 : 0;
    }
    case enum_item_code_token::character:
    case enum_item_code_token::monster:
        return CharacterInventoryInfoDic().CountWith<&ItemInventoryInfo::ItemCode>(itemCode);
    case enum_item_code_token::anima:
        return GetAnimaCount(itemCode);
    default:
        return 0;
    }
}

std::uint32_t ItemInventoryModel::GetCumulativeItemCount(std::uint64_t itemCode)
{
    // Read from the user flags and not from the records, which is why no inventory object is
    // needed.
    return static_cast<std::uint32_t>(
        UserFlagModel::GetCategory(UserFlagKey::CategoryCumulativeItem).GetValue(itemCode));
}

bool ItemInventoryModel::IsPossenssion(
    enum_item_code_token::type kind, std::uint64_t flagIndex, std::uint32_t flagBitCount)
{
    // The kind is tested first, so for anything but a costume the answer is false and no flag is
    // read.
    return kind == enum_item_code_token::costume &&
           UserFlagModel::GetCategory(UserFlagKey::CategoryPremiumCostume)
                   .GetBitValue(flagIndex, static_cast<int>(flagBitCount)) != 0;
}

std::optional<enum_pointitem_type::type> ItemInventoryModel::ConvertCurrencyTypeToPointItemType(CurrencyType type)
{
    using namespace enum_pointitem_type;
    // Must list the point types in the order of CurrencyType from Guild on, because the distance
    // from Guild is the index.
    constexpr enum_pointitem_type::type sinceGuild[] = {guildpoint, honor, duel, raid, enigma, trial, tower, war};
    // The subtraction is unsigned, so a type before Guild becomes a huge number and fails the same
    // test as one past the end. Guild itself gives 0 and thus guildpoint; 7 gives war and 8 gives
    // nothing.
    const auto place = static_cast<std::size_t>(type) - static_cast<std::size_t>(CurrencyType::Guild);
    return place < std::size(sinceGuild) ? std::optional(sinceGuild[place]) : std::nullopt;
}

std::uint64_t ItemInventoryModel::GetCurrencyCode(enum_pointitem_type::type type)
{
    // The number of the point type is added to the base code of the kind, so the enum's values are
    // part of the item codes and can't be renumbered freely.
    return DataUtility::TokenToCode(enum_item_code_token::pointitem) + static_cast<std::uint64_t>(type);
}

std::uint64_t ItemInventoryModel::GetCurrencyCode(CurrencyType type)
{
    if (type == CurrencyType::Crystal) return DataUtility::TokenToCode(enum_item_code_token::crystal);
    if (type == CurrencyType::Stone) return DataUtility::TokenToCode(enum_item_code_token::stone);
    if (type == CurrencyType::Gold) return DataUtility::TokenToCode(enum_item_code_token::gold);
    const auto point = ConvertCurrencyTypeToPointItemType(type);
    // A currency that is neither one of the three above nor a point type has no code and gives 0.
    return point ? GetCurrencyCode(*point) : 0;
}

std::uint32_t ItemInventoryModel::GetCurrecyCount(CurrencyType type) const
{
    const std::uint64_t code = GetCurrencyCode(type);
    const auto kind = DataUtility::ToCodeToken(code);
    // All points share one kind, so they must be looked up by their exact code; a sum over the
    // kind would mix guild points with honor. The other currencies are summed over their kind.
    return kind == enum_item_code_token::pointitem ? GetPossessionPointByItemCode(code) : GetItemCountByToken(kind);
}

std::uint32_t ItemInventoryModel::GetPossessionPoint(enum_pointitem_type::type type) const
{
    return GetPossessionPointByItemCode(GetCurrencyCode(type));
}

std::uint32_t ItemInventoryModel::GetPossessionPointByItemCode(std::uint64_t itemCode) const
{
    const auto item = stackItems.Find(itemCode);
    return item ? item->Count : 0;
}

std::uint32_t ItemInventoryModel::GetItemCountByToken(enum_item_code_token::type kind) const
{
    // The index by kind takes plain numbers, hence the cast.
    return GetTotalItemCountFromList(stackItems.With<&ItemInventoryInfo::Kind>(static_cast<std::uint64_t>(kind)));
}

std::uint32_t ItemInventoryModel::GetTotalItemCountFromList(const StackItemInfos& items)
{
    // An empty list gives 0, and used-up records add nothing: Counts of 3, 0 and 4 give 7.
    std::uint32_t total = 0;
    for (const auto& item : items) total += item->Count;
    return total;
}

Shared<StackItemInventoryInfo> ItemInventoryModel::GetGoldItemInventoryInfo() const
{
    return stackItems.Find(GetCurrencyCode(CurrencyType::Gold));
}
Shared<StackItemInventoryInfo> ItemInventoryModel::GetCrystalItemInventoryInfo() const
{
    return stackItems.Find(GetCurrencyCode(CurrencyType::Crystal));
}
Shared<StackItemInventoryInfo> ItemInventoryModel::GetStoneInventoryData() const
{
    // Takes the first record of the kind whatever its code, unlike gold and crystal above, which
    // are found by one exact code. Its Count can therefore be less than the total from
    // GetItemCountByToken.
    return stackItems.FirstWith<&ItemInventoryInfo::Kind>(enum_item_code_token::stone);
}
Row<StackItem> ItemInventoryModel::GetStoneData()
{
    return StackedItemTableHelper::GetStackItem(GetCurrencyCode(CurrencyType::Stone), true);
}
IconData ItemInventoryModel::GetIconByItemCodeToken(enum_item_code_token::type kind)
{
    return OrEmpty(StackedItemTableHelper::GetStackItem(DataUtility::TokenToCode(kind), true)->icon);
}

bool ItemInventoryModel::HasEnoughItem(const std::vector<ItemCountData>& items) const
{
    // An empty list is always satisfied. Entries are compared one by one and not added up, so a
    // code should appear only once. Just the stacked items are searched; a code of another sort
    // counts as lacking.
    return std::ranges::all_of(items, [&](const ItemCountData& needed) {
        const auto item = stackItems.Find(needed.code);
        return item && item->Count >= needed.count;
    });
}

std::uint32_t ItemInventoryModel::GetShorteningItemCount(const RemainingTimeControl& countdown)
{
    const std::uint32_t secondsOfOne = GameSettingsHelper::EvolutionShorteningTime;
    // Avoids a division by zero: if one item takes off no time, no number of items is enough.
    if (secondsOfOne == 0) return std::numeric_limits<std::uint32_t>::max();
    const double remaining = countdown.GetRemainingTime().TotalSeconds();
    // Drops the fraction and adds one. At 60 seconds per item, 150 seconds give 2.5, then 2, then
    // 3 items. Exactly 120 seconds also give 3, and 0 seconds give 1; only a negative time gives
    // 0.
    return remaining < 0 ? 0 : TruncateTo<std::uint32_t>(remaining / secondsOfOne) + 1;
}

StackItemInfos ItemInventoryModel::GetStackItemInventoryInfoListByCategory(StackItem::Category category) const
{
    // Used-up items keep their record with Count 0, so they have to be left out explicitly.
    return SortedByIndex(
        Filter(stackItems, [&](const auto& item) { return item.Count != 0 && item.Data()->category == category; }));
}

StackItemInfos ItemInventoryModel::GetStackItemInventoryInfoListByGroupId(std::uint64_t groupId) const
{
    return SortedByIndex(
        Filter(stackItems, [&](const auto& item) { return item.Count != 0 && item.Data()->groupId == groupId; }));
}

EquipmentInfos ItemInventoryModel::GetEquipItemInventoryInfoListByGroupId(std::uint64_t groupId) const
{
    // Table data may be absent here, in which case an empty row is compared. Unlike the stacked
    // items, the result keeps the order of the records.
    return Filter(
        equipments, [&](const auto& item) { return item.Count != 0 && OrEmpty(item.Data()).groupId == groupId; });
}

StackItemInfos ItemInventoryModel::GetStackItemInventoryInfoListByEffectType(
    enum_stackeditem_effect_type::type effectType) const
{
    // Records with Count 0 are included, so a caller that wants usable items must drop them
    // itself. The plus turns the enum into a number, and cmp_equal compares it correctly even if
    // the signs of the two types differ.
    return Filter(stackItems, [&](const auto& item) { return std::cmp_equal(item.Data()->effectType, +effectType); });
}

StackItemInfos ItemInventoryModel::UseingAccessoryProtectionItems(std::int32_t rarity)
{
    constexpr std::int32_t rarityThatAnyItemProtects = 2;
    StackItemInfos items =
        Get().GetStackItemInventoryInfoListByEffectType(enum_stackeditem_effect_type::keep_accessory_ability);
    // Up to rarity 2 only used-up items are dropped. Above that effectParam matters as well: for
    // rarity 4 an item with 3 stays and one with 4 goes.
    std::erase_if(items, [&](const auto& item) {
        return item->Count == 0 ||
               (rarity > rarityThatAnyItemProtects && std::cmp_greater_equal(item->Data()->effectParam, rarity));
    });
    return items;
}

Shared<StackItemInventoryInfo> ItemInventoryModel::GetTimeLimitedUniversalAnimaInfo(
    Row<CharacterData> characterData) const
{
    if (!characterData || DataUtility::ToCodeToken(characterData->code) != enum_item_code_token::character) return {};
    // The species fills the last digit of the offset and the limit the tens: species 3 gives the
    // offsets 13, 23 and so on up to 93. A species of 10 or more would run into the codes of
    // another one.
    const std::uint64_t ofSpecies =
        GameSettingsHelper::UniversalAnimaCodeBase + static_cast<std::uint64_t>(characterData->species);
    // The lowest limit with something left wins, so the order of the loop decides which item is
    // offered first.
    for (std::uint64_t limit = 1; limit <= 9; ++limit) {
        auto item = stackItems.Find(ofSpecies + 10 * limit);
        if (item && item->Count != 0) return item;
    }
    return {};
}

EquipmentInfos ItemInventoryModel::GetCharacterSelectableEquipment(
    const CharacterInventoryInfo& character, std::uint8_t slot, bool exceptEquiping) const
{
    EquipmentInfos found;
    // The table gives the candidates and thereby the order of the result; the records only tell
    // which of them the player has.
    for (const auto item : ItemTableHelper::GetCharacterEquippableItems(character.BaseCharacterCode(), slot)) {
        auto equipment = equipments.Find(item->code);
        if (!equipment || equipment->Count == 0) continue;
        // Looks at this character alone; equipment worn by others isn't left out.
        if (!exceptEquiping || GetEquipedCountFromCharacter(character, item->code) == 0)
            found.push_back(std::move(equipment));
    }
    return found;
}

EquipmentInfos ItemInventoryModel::GetCharacterSelectableAuxiliaryEquipment(
    const CharacterInventoryInfo& character, std::optional<std::uint8_t> slot) const
{
    const auto data = character.Data();
    // Without a slot, the overload that takes only the character's data decides.
    return Filter(equipments, [&](const auto& item) {
        return item.Count != 0 && (slot ? item.IsEquippableItem(data, *slot) : item.IsEquippableItem(data));
    });
}

std::uint32_t ItemInventoryModel::GetEquipedCountFromCharacter(
    const CharacterInventoryInfo& character, std::uint64_t itemCode)
{
    // Counts the places that hold the code, so an item worn in two slots gives 2.
    return static_cast<std::uint32_t>(std::ranges::count(character.Equipments, itemCode, &equip_item_struct::itemcode));
}

Shared<EquipmentInventoryInfo> ItemInventoryModel::GetCharacterEquipedItem(
    const CharacterInventoryInfo& character, std::uint8_t slot)
{
    const auto& worn = character.EquipmentInventoryInfos();
    // A slot past the end gives an empty pointer instead of reading beyond the list.
    return slot < worn.size() ? worn[slot] : Shared<EquipmentInventoryInfo>();
}

std::vector<Row<EmotionTableData>> ItemInventoryModel::GetEmotionData(
    std::uint64_t baseCharacterCode, bool isSelf) const
{
    return All(Master().PartialData->EmotionTable, [&](const EmotionTableData& emotion) {
        // An owner of 0 means that any character may use the emotion. The needed item is checked
        // only for the player's own character, and having its record is enough, whatever its
        // Count.
        const std::uint64_t owner = emotion.exclusiveUseBaseCharacterCode, item = emotion.needStackedItemCode;
        return (owner == 0 || owner == baseCharacterCode) && (!isSelf || item == 0 || stackItems.Contains(item));
    });
}

Row<EmotionTableData> ItemInventoryModel::IsContainsEmotionData(std::uint32_t emotionCode)
{
    // Code 0 means no emotion and is answered without searching the table.
    return emotionCode == 0 ? nullptr : Find(Master().PartialData->EmotionTable, emotionCode);
}

bool ItemInventoryModel::IsWarnDeleting(const CharacterInventoryInfo& character)
{
    constexpr std::int32_t ConfirmationCharacterRarity = 3;
    constexpr std::uint32_t ConfirmationCharacterLevel = 2;
    // One sign of worth is enough. Since level 2 already counts, a character goes without a
    // warning only if it is of rarity 2 or less, still below level 2 and unchanged in all the
    // other respects.
    return OrEmpty(character.Data()).rarity >= ConfirmationCharacterRarity ||
           character.Level >= ConfirmationCharacterLevel || character.LimitBreakCount != 0 || character.IsEvolved() ||
           character.IsUnlockedAnyAuxiliaryEquipmentIndex() || character.IsOpenedEquipmentAnySlot() ||
           character.IsChangedDefualtEquipItem() || character.IsEquippedLimitBreakingItem() ||
           character.IsSkillLevelRisen();
}

bool ItemInventoryModel::IsWarnDeleting(const IYondelItemData& item)
{
    constexpr std::int32_t ConfirmationItemRarity = 3;
    return item.Rarity >= ConfirmationItemRarity;
}

} // namespace yondel
