/*
 * Decides whether a goal of the guide is met by comparing the player's current state with the
 * goal's row. IsGuideGoalMet picks the check by category; the helpers above it search the
 * inventory, worn equipment, formations or library. The meaning of conditionCode and
 * conditionValue changes with the category: the code may be an item, a hero, a rarity or a slot,
 * and the value is mostly a minimum. The previous result, wasMet, is used where a goal must not be
 * lost or can't be judged at the moment.
 */
#include "menus/guide/guide_conditions.h"

#include "battle/formations/battle_formation_model.h"
#include "battle/formations/battle_power_utility.h"
#include "characters/character_inventory_info.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/equipment/auxiliary/auxiliary_equipment_model.h"
#include "items/equipment/equipment_board_info.h"
#include "items/equipment/equipment_inventory_info.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/character_library_manager.h"
#include "masterdata/helpers/item_table_helper.h"
#include "menus/guide/adventurer_guide_model.h"
#include "menus/maps/warp/warp_point_model.h"
#include "player/user_flag_model.h"
#include "social/guild/guild_model.h"
#include "yondel/facilities/yondel_facility_install_model.h"
#include "yondel/parts/yondel_inventory_info.h"

namespace yondel {

namespace {

using Goal = const AdventurerGuideData&;
using Hero = const CharacterInventoryInfo&;

ItemInventoryModel& Inventory() { return ItemInventoryModel::Get(); }

/// The greatest `amount` among these characters; none without characters.
template <class Amount> std::optional<std::uint64_t> Best(const auto& characters, Amount amount)
{
    // Stays empty without characters, which callers can tell from a best amount of 0. std::invoke
    // lets `amount` be a lambda, a function or a member of the character.
    std::optional<std::uint64_t> best;
    for (const auto& character : characters)
        best = std::max<std::uint64_t>(best.value_or(0), std::invoke(amount, *character));
    return best;
}

/// Whether the hero that the condition names has at least its value.
template <class Amount> bool NamedHeroHas(Goal goal, Amount amount)
{
    // An empty optional compares less than any number, so a hero whom the player doesn't have
    // fails even a value of 0. The two helpers below use value_or(0) instead and would pass it.
    return Best(Inventory().FindCharacterByBaseCode(goal.conditionCode), amount) >= std::uint64_t{goal.conditionValue};
}

/// Whether the goal's own hero has at least the condition's value, in any rarity.
template <class Amount> bool OwnHeroHas(Goal goal, Amount amount)
{
    return Best(Inventory().FindCharacterByBaseCode(goal.characterCode), amount).value_or(0) >= goal.conditionValue;
}

/// Whether the goal's own hero has at least the condition's value, in the rarity that the condition names.
template <class Amount> bool HeroOfRarityHas(Goal goal, Amount amount)
{
    // Here conditionCode is the rarity, so the hero has to come from characterCode.
    const auto heroes =
        Inventory().FindCharactersByRarity(goal.characterCode, static_cast<std::int32_t>(goal.conditionCode));
    return Best(heroes, amount).value_or(0) >= goal.conditionValue;
}

// Counts the records that pass, not the amounts they hold.
template <class Test> std::uint32_t CountOwned(const auto& records, Test test)
{
    std::uint32_t count = 0;
    for (const auto& [key, record] : records) count += test(*record) ? 1 : 0;
    return count;
}

// Adds up over all pieces the hero wears; without equipment the sum is 0.
template <class Amount> std::uint64_t SumOverWorn(Hero hero, Amount amount)
{
    std::uint64_t sum = 0;
    for (const equip_item_struct& worn : hero.Equipments) sum += amount(worn);
    return sum;
}

/// The last digit of a skill's code is its level.
std::uint64_t BestSkillLevel(Hero hero)
{
    // Starting with the default skill gives a result even when both lists are empty. Codes 4101,
    // 4203 and 4302 have levels 1, 3 and 2, so the result is 3.
    std::uint64_t best = hero.Skill.defaultSkillCode % 10;
    for (const std::uint64_t code : hero.Skill.activeSkillCodeList) best = std::max(best, code % 10);
    for (const std::uint64_t code : hero.Skill.passiveSkillCodeList) best = std::max(best, code % 10);
    return best;
}

bool HasFacilityOfLevel(Goal goal)
{
    return CountOwned(Inventory().OtherItemInventoryInfoDic(), [&](const OtherItemInventoryInfo& item) {
        // Items of other kinds give no facility row and are passed over. Owning the facility is
        // enough here; it needn't be installed.
        const auto facility = item.Data().As<YondelFacilityData>();
        return facility && facility->baseFacilityCode == goal.conditionCode && facility->level >= goal.conditionValue;
    }) > 0;
}

// conditionValue is the code of the effect, not a minimum. The sum over the worn pieces is above 0
// as soon as one of them has the effect open.
bool HasBoardEffect(Goal goal)
{
    const auto withEffect = [&](Hero hero) {
        return SumOverWorn(
            hero, [&](const auto& worn) { return EquipmentBoardInfo(worn).HasOpenEffect(goal.conditionValue); });
    };
    return Best(Inventory().FindCharacterByBaseCode(goal.conditionCode), withEffect).value_or(0) > 0;
}

// Any of the player's characters will do, but slot and awakening count must fit the same worn
// piece: one in slot conditionCode with at least conditionValue awakenings.
bool HasAwakened(Goal goal)
{
    return CountOwned(Inventory().CharacterInventoryInfoDic(), [&](Hero hero) {
        return std::ranges::any_of(hero.Equipments, [&](const equip_item_struct& worn) {
            const auto item = ItemTableHelper::GetItem(worn.itemcode);
            return item && item->equipSlot == goal.conditionCode &&
                   EquipmentBoardInfo(worn).AwakeCount() >= goal.conditionValue;
        });
    }) > 0;
}

bool HasBattlePower(Goal goal)
{
    // The values are those of conditionCode: 1 for the party, 2 for the yondel and 3 for the
    // goal's own hero. They are matched with master data, so the order must not change.
    enum : std::uint64_t { party = 1, ofYondel, ofHero };
    auto* self = OwnPlayer();
    switch (goal.conditionCode) {
    case party:
        // Without an own player the party's power counts as 0.
        return (self ? self->PartyBattlePower() : 0) >= goal.conditionValue;
    case ofYondel:
        return BattlePowerUtility::GetYondelBattlePower() >= goal.conditionValue;
    case ofHero:
        return OwnHeroHas(goal, BattlePowerUtility::GetCharacterBattlePower);
    default:
        // For any other code the power counts as 0, so only a goal with value 0 is met.
        return goal.conditionValue == 0;
    }
}

bool HasFormation(Goal goal)
{
    return std::ranges::any_of(BattleFormationModel::Get().OwnBattleFormationList(), [&](std::uint64_t code) {
        const auto formation = DatabaseAsset::GetInstance().GetBattleFormationData(code);
        // A row with code 0 is skipped, so it can't match a goal. The group must be the same,
        // while a higher level is accepted.
        return formation->code != 0 && formation->formationGroup == goal.conditionCode &&
               formation->level >= goal.conditionValue;
    });
}

// One open library entry among the hero's equippable items is enough. The rarity must equal
// conditionValue; a higher one doesn't count. Without a library the answer is false.
bool KnowsEquipment(Goal goal)
{
    const auto& library = CharacterLibraryManager::GetInstance();
    if (!library) return false;
    const auto items = ItemTableHelper::GetCharacterEquippableItems(
        goal.characterCode, static_cast<std::uint32_t>(goal.conditionCode));
    return std::ranges::any_of(items, [&](Row<ItemData> item) {
        const auto entry = library->GetCharacterLibrary(IYondelItemData(item).Code);
        // std::cmp_equal compares by value even if one side is signed, so a negative rarity can't
        // match a large unsigned one.
        return std::cmp_equal(item->rarity, goal.conditionValue) && entry && entry->Status == LibraryDataStatus::Open;
    });
}

} // namespace

// Cases that begin with wasMet skip their search once the goal was met and don't lose it when, for
// example, equipment is taken off. Cases without wasMet follow the present state and can become
// unmet again.
bool IsGuideGoalMet(const AdventurerGuideData& goal, bool wasMet)
{
    const std::uint64_t code = goal.conditionCode;
    const std::uint32_t value = goal.conditionValue;
    const GuildModel& guild = GuildModel::Get();
    using enum GuideCondition;
    switch (GuideCondition(goal.category)) {
    case Possession:
        return Inventory().GetPossessionCount(code) >= value;
    case FacilityLevel:
        return wasMet || HasFacilityOfLevel(goal);
    case Rarity:
        return NamedHeroHas(goal, [](Hero hero) { return OrEmpty(hero.Data()).rarity; });
    case InstalledFacilities:
        return std::ranges::count_if(YondelFacilityInstallModel::GetInstalledFacilityDataList(),
                   [=](auto facility) { return facility->baseFacilityCode == code; }) >= value;
    case EquipmentOfRarity:
        return CountOwned(Inventory().EquipmentInventoryInfoDic(), [=](const EquipmentInventoryInfo& item) {
            // This goal reads the rarity from conditionCode and needs an exact match;
            // conditionValue is the number of pieces.
            return std::cmp_equal(OrEmpty(item.Data()).rarity, static_cast<std::uint32_t>(code));
        }) >= value;
    case BoardSlots:
        return wasMet || NamedHeroHas(goal, [](Hero hero) {
            return SumOverWorn(hero, [](const auto& worn) { return EquipmentBoardInfo(worn).GetOpenedSlotNum(); });
        });
    case SkillLevel:
        return wasMet || NamedHeroHas(goal, BestSkillLevel);
    case BoardEffect:
        return wasMet || HasBoardEffect(goal);
    case YondelParts:
        return CountOwned(Inventory().YondelPartsInventoryDic(),
                   [=](const auto& part) { return part.ItemCode == code; }) >= value;
    case Awakening:
        // No characters at all says nothing about the goal, so the old result is kept. With
        // characters it is checked anew and can be lost.
        return Inventory().CharacterInventoryInfoDic().empty() ? wasMet : HasAwakened(goal);
    case AuxiliarySlots:
        return wasMet || NamedHeroHas(goal, [](Hero hero) {
            return SumOverWorn(hero, [](const auto& worn) {
                return AuxiliaryEquipmentSlotModel(worn.aux_equipment).UnlockedSlotsTotalNum();
            });
        });
    case BattlePower:
        return HasBattlePower(goal);
    case Formation:
        return wasMet || HasFormation(goal);
    case GuildMember:
        return guild.IsBelongingGuild();
    case GuildLogin:
        // A member who can't log in to the guild any more has done so. Outside a guild that can't
        // be told, so the old result stays; the guild request below works the same way.
        return guild.IsBelongingGuild() ? !guild.CanGuildLogin() : wasMet;
    case Support:
        // Read from the model, which sets it on a successful support reply.
        return AdventurerGuideModel::Get().IsHelpSupported;
    case GuildRequest:
        return guild.IsBelongingGuild() ? !guild.CanItemRequest() : wasMet;
    case EnigmaProduct:
        return UserFlagModel::GetCategory(UserFlagKey::CategorySnario)
                   .GetValue(UserFlagKey::IndexSinarioContentsEnigmaAllyProduct) != 0;
    case WarpPoint:
        // Warp points have 32-bit codes. Without the range check a code of 4294967296 would be cut
        // to 0 and could match another point.
        return std::in_range<std::uint32_t>(code) &&
               WarpPointModel::Get().IsActiveWarpPoint(static_cast<std::uint32_t>(code));
    case LimitBreaks:
        return HeroOfRarityHas(goal, &CharacterInventoryInfo::LimitBreakCount);
    case EquipmentLimitBreaks:
        // conditionCode is an index into the hero's equipment, from 0: code 2 reads the third
        // piece. An index past the end counts as 0 limit breaks.
        return OwnHeroHas(
            goal, [=](Hero hero) { return code < hero.Equipments.size() ? hero.Equipments[code].limitbreakcount : 0; });
    case EquipmentInLibrary:
        return wasMet || KnowsEquipment(goal);
    case Level:
        return HeroOfRarityHas(goal, &CharacterInventoryInfo::Level);
    case CheckPoints:
        return HeroOfRarityHas(goal, [](Hero hero) { return hero.OpenedCheckPointsDic.size(); });
    }
    // Reached for a category that isn't in the enum, which leaves the goal as it was.
    return wasMet;
}

} // namespace yondel
