/*
 * Ranks, filters and sorts lists of characters. GetSortedCharacters drops entries that fail the
 * filter, builds one Ranking for the call and asks it for a Rank per character. The ranks are
 * computed before the sort and compared field by field, and the sort is stable, so characters with
 * equal ranks keep their incoming order. A tutorial species is moved to the front last and
 * therefore overrides the chosen key. The conversions between hiragana and katakana serve the name
 * filter, while the status effect lookups at the end stand apart from sorting.
 */
#include "items/inventory/character_sorting.h"

#include "battle/formations/battle_formation_model.h"
#include "battle/formations/battle_power_utility.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/parameter_regulation_helper.h"
#include "masterdata/helpers/condition_table_helper.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "menus/badges/badge_manager.h"
#include "menus/campaigns/campaign_model.h"
#include "modes/arena/arena_model.h"
#include "modes/enigma_model.h"

#include "engine/text.h"

#include <unicode/ucol.h>

#include <algorithm>
#include <set>

namespace yondel {
namespace {

using SortKey = CharacterSorting::InventorySortKey;
using SortType = CharacterSorting::InventorySortType;

/// A sort key for names in Japanese order that ignores case and the difference between hiragana and katakana.
std::string NameOrder(const std::string& name)
{
    // Opened once, on the first call, and kept for the rest of the run. Secondary strength still
    // tells accented or voiced letters apart, but not case or kana type.
    static UCollator* const collator = [] {
        UErrorCode error = U_ZERO_ERROR;
        UCollator* opened = ucol_open("ja_JP", &error);
        if (opened) ucol_setStrength(opened, UCOL_SECONDARY);
        return opened;
    }();
    // Without a collator the names are compared by their plain UTF-8 bytes.
    if (!collator) return name;
    std::u16string text;
    for (std::string_view rest = name; !rest.empty();) {
        const char32_t character = TakeCharacter(rest);
        // ICU takes UTF-16, so characters from U+10000 on become a surrogate pair. 0xd7c0 is
        // 0xd800 minus 0x40, which takes off the 0x10000 offset in the same step: U+1F600 gives
        // 0xd7c0 + 0x7d = 0xd83d, then 0xdc00 | 0x200 = 0xde00.
        if (character >= 0x10000) text += static_cast<char16_t>(0xd7c0 + (character >> 10));
        text += static_cast<char16_t>(character >= 0x10000 ? 0xdc00 | (character & 0x3ff) : character);
    }
    // Only a first guess at the length. If it is too small, ucol_getSortKey returns the size it
    // needs, the buffer grows to that size and the second pass succeeds.
    std::string order(4 * text.size() + 16, '\0');
    for (;;) {
        const auto size = static_cast<std::size_t>(ucol_getSortKey(collator, text.data(), static_cast<int>(text.size()),
            reinterpret_cast<std::uint8_t*>(order.data()), static_cast<int>(order.size())));
        const bool fits = size <= order.size();
        // The size includes the terminating zero byte, which stays in the key. NameDesc relies on
        // it.
        order.resize(size);
        if (fits) return order;
    }
}

/// A character's position in a list: smaller ranks come first, and earlier fields take precedence. Equal ranks keep
/// their order.
struct Rank {
    // The order of these fields is the order of comparison: the flag decides first, then the name,
    // then the numbers from left to right. Moving a field changes the sorting.
    bool isBlocked = false; // can't be trained; comes last
    std::string name;
    std::vector<std::int64_t> numbers;
    auto operator<=>(const Rank&) const = default;
};

// Turns a character into a Rank for one key, list type and battle. The formation and the battle's
// rules are read once on construction, so an instance reflects the state at that moment and is
// meant for a single sort.
class Ranking {
public:
    Ranking(SortKey key, SortType type, bool isSelf, std::uint32_t battleCode)
        : key(key), type(type), isSelf(isSelf), battleCode(battleCode)
    {
        // The battle code means nothing for other list types, so both rule fields stay empty and
        // aren't consulted.
        if (type != SortType::RegulationBattle) return;
        for (const auto rule : RegulationTeamTableHelper::GetRegulationTeamFromBattle(battleCode)) {
            // The first rule of this category decides; later ones are ignored because
            // `wantsMonsters` then has a value, even if that value is false.
            if (RegulationCategoryType::HeroOrBeast == static_cast<RegulationCategoryType>(rule->category) &&
                !wantsMonsters)
                wantsMonsters = rule->limitedType != 0;
            // Characters named by several such rules are merged into one set.
            if (RegulationCategoryType::SpecifiedOnly == static_cast<RegulationCategoryType>(rule->category))
                preferred.insert(rule->argument.begin(), rule->argument.end());
        }
    }

    /// The same rank for all characters if the key doesn't apply to characters.
    Rank Of(const CharacterInventoryInfo& character) const
    {
        // In the ranks below, a minus puts the greatest value first, and a negated condition puts
        // those that meet it first, since false sorts before true. Level 80 becomes -80 and so
        // precedes level 70 with -70. The item code usually comes last, to give ties a fixed
        // order.
        const CharacterData& data = OrEmpty(character.Data());
        const std::int64_t code = static_cast<std::int64_t>(character.ItemCode), level = character.Level,
                           rarity = data.rarity, cost = data.colosseumCost;
        // A function rather than a value, so that battle power is calculated only for keys that
        // use it.
        const auto power = [&] { return std::int64_t{BattlePowerUtility::GetCharacterBattlePower(character)}; };
        const auto isInParty = [&] { return formation.IsCharacterInParty(character.Serial); };
        const auto isBlocked = [&] { return type == SortType::Training && IsBlocked(character); };
        const EnigmaModel& enigma = EnigmaModel::Get();
        switch (key) {
        case SortKey::Default:
            // Other players' characters get equal ranks and stay in the order in which they were
            // passed in.
            return isSelf ? OfOwn(character, data) : Rank();
        case SortKey::Level:
            return {isBlocked(), {}, {-level, code}};
        case SortKey::LevelDesc:
            // Only the level is reversed. Ties are still ordered by ascending item code, so this
            // isn't an exact mirror of the Level key.
            return {isBlocked(), {}, {level, code}};
        case SortKey::Rarity:
            return {isBlocked(), {}, {-rarity, -level, code}};
        case SortKey::RarityDesc:
            return {isBlocked(), {}, {rarity, -level, code}};
        case SortKey::BattlePower:
            return {isBlocked(), {}, {-power(), code}};
        case SortKey::BattlePowerDesc:
            return {isBlocked(), {}, {power(), code}};
        case SortKey::Cost:
            return {isBlocked(), {}, {-cost, -power(), code}};
        case SortKey::CostDesc:
            return {isBlocked(), {}, {cost, -power(), code}};
        case SortKey::Name:
        case SortKey::NameDesc: {
            Rank rank{isBlocked(), NameOrder(character.Name)};
            // For training the numbers stay empty, so characters with the same name keep their
            // incoming order. Elsewhere the higher level comes first, also under NameDesc.
            if (type != SortType::Training) rank.numbers = {-level, code};
            // Inverting each byte reverses the byte order of the collation keys. The terminating
            // zero becomes 0xff, the greatest byte, so a name that is the beginning of a longer
            // one now follows it instead of preceding it.
            if (key == SortKey::NameDesc)
                for (char& byte : rank.name) byte = static_cast<char>(~byte);
            return rank;
        }
        case SortKey::Campaign: {
            const bool isTarget = CampaignModel::Get().IsCharacterCampaignTarget(data.baseCharacterCode);
            // Party members already sink to the end as blocked in a training list, so party
            // membership isn't ranked here. Other lists put them first among equals.
            if (type == SortType::Training) return {isBlocked(), {}, {!isTarget, -power(), code}};
            return {false, {}, {!isTarget, !isInParty(), -power(), code}};
        }
        case SortKey::EnigmaScoreUp:
            return {false, {},
                {!EnigmaCharacterBuffTableHelper::IsBuffTargetCharacter(
                     enigma.CurrentEnigmaCode(), data.baseCharacterCode),
                    -power(), code}};
        case SortKey::EnigmaStamina:
            // Without a list of remaining uses there is nothing to sort by, so both directions
            // fall back to the order of InTeamDeck.
            if (!enigma.HasCharacterHpList()) return {false, {}, {!isInParty(), -power(), code}};
            return {false, {}, {enigma.GetRemainingUseCountForSort(character.Serial, false), -power(), code}};
        case SortKey::EnigmaStaminaDesc:
            if (!enigma.HasCharacterHpList()) return {false, {}, {!isInParty(), -power(), code}};
            return {false, {}, {-enigma.GetRemainingUseCountForSort(character.Serial, true), -power(), code}};
        case SortKey::InTeamDeck:
            return {false, {}, {!isInParty(), -power(), code}};
        // None and the keys for items end here: equal ranks leave the list as it was.
        default:
            return {};
        }
    }

private:
    // At the maximum level or in the party. `Of` applies this only to training lists; elsewhere
    // the flag is false.
    bool IsBlocked(const CharacterInventoryInfo& character) const
    {
        return character.Level == character.MaxLevel() || formation.IsCharacterInParty(character.Serial);
    }

    /// The default order of the player's own characters, which depends on the purpose of the list.
    Rank OfOwn(const CharacterInventoryInfo& character, const CharacterData& data) const
    {
        const auto code = static_cast<std::int64_t>(character.ItemCode);
        const auto power = [&] { return std::int64_t{BattlePowerUtility::GetCharacterBattlePower(character)}; };
        // `isBefore` outranks party membership, despite the name. A party member with power 5000
        // that meets the condition gets {0, 0, -5000, code}; one outside the party that meets it
        // gets {0, 1, ...} and still precedes party members that don't, with {1, 0, ...}.
        const auto partyFirst = [&](bool isBefore) {
            return Rank{false, {}, {!isBefore, !formation.IsCharacterInParty(character.Serial), -power(), code}};
        };
        const auto& badges = BadgeManager::GetInstance();
        const ArenaModel& arena = ArenaModel::Get();
        switch (type) {
        case SortType::Default:
            return partyFirst(true);
        case SortType::CharacterEvolution:
            return partyFirst(ItemInventoryModel::Get().IsEvolvableCharacter(character.Serial));
        case SortType::CharacterLimitBreak:
            // Without a badge manager the condition is false for all characters, which leaves the
            // order by party and power.
            return partyFirst(badges && badges->CanLimitBreak(character));
        case SortType::CharacterEquipment:
            return partyFirst(
                badges && (badges->HasUpperRankEquipment(character, 0) || badges->HasUpperRankEquipment(character, 1)));
        case SortType::CharacterLevelUp:
            return partyFirst(character.Level != character.MaxLevel());
        case SortType::Training:
            return {IsBlocked(character), {}, {-power(), code}};
        case SortType::RecycleMonster:
        case SortType::MonsterDischarge: {
            // Lists for giving monsters away start with the lowest rarity and level. Favourites
            // and defenders go to the end, however low they are.
            const bool isProtected = character.IsFavorite() || character.IsWarDefense() || character.IsArenaDefense();
            return {false, {}, {isProtected, data.rarity, character.Level, code}};
        }
        case SortType::ArenaAtk:
            // Characters that were already used come last, even those with a bonus. There is no
            // item code here, so equal power keeps the incoming order.
            return {false, {}, {arena.IsCharacterUsed(character.Serial), !arena.IsBonusChara(&data), -power()}};
        case SortType::ArenaDefense:
            return {false, {}, {!arena.IsBonusChara(&data), character.IsMonster(), -power()}};
        case SortType::RegulationBattle: {
            // With no wish for either kind, or with no named characters, the condition holds for
            // everyone and the next number decides.
            const bool isWanted = !wantsMonsters || *wantsMonsters == character.IsMonster();
            const bool isPreferred = preferred.empty() || preferred.contains(data.baseCharacterCode);
            const int state = ParameterRegulationHelper::GetRegulationInfo(character, battleCode).RestrictionState();
            return {false, {}, {!isWanted, !isPreferred, -state, code}};
        }
        }
        return {};
    }

    const SortKey key;
    const SortType type;
    const bool isSelf;
    const std::uint32_t battleCode;
    // Initialized before the constructor's body runs and not refreshed afterwards.
    const BattleFormation formation = CharacterSorting::GetBattleFormation();
    // Whether the battle's rules ask for monsters or for heroes; none if they ask for neither.
    std::optional<bool> wantsMonsters;
    // Empty means no preference, not that nobody is preferred.
    std::set<std::uint64_t> preferred; // base codes of the characters that the battle's rules favour
};

/// Replaces each letter from `first` to `last` by the one that stands `distance` further on in Unicode: the same sound
/// in the other Japanese script.
std::string Fold(std::string_view text, char32_t first, char32_t last, std::int32_t distance)
{
    // `distance` may be negative, hence the signed arithmetic. Characters outside the range, such
    // as Latin letters or the long vowel mark U+30FC, are copied unchanged.
    std::string folded;
    while (!text.empty()) {
        const char32_t character = TakeCharacter(text);
        const bool isOther = character >= first && character <= last;
        AppendCharacter(
            folded, isOther ? static_cast<char32_t>(static_cast<std::int32_t>(character) + distance) : character);
    }
    return folded;
}

} // namespace

// The two blocks run in parallel 0x60 apart: katakana U+30AB minus 0x60 is hiragana U+304B, the
// same syllable.
std::string CharacterSorting::ToHiragana(std::string_view text) { return Fold(text, 0x30a1, 0x30f6, -0x60); }
std::string CharacterSorting::ToKatakana(std::string_view text) { return Fold(text, 0x3041, 0x3096, 0x60); }

// Enigma mode has a formation of its own. Since Ranking takes its formation from here, "in the
// party" refers to the current mode.
BattleFormation CharacterSorting::GetBattleFormation()
{
    const EnigmaModel& enigma = EnigmaModel::Get();
    return enigma.IsNowEnigmaMode() ? enigma.GetFormation() : BattleFormationModel::Get().BattleFormationInfo();
}

CharacterList CharacterSorting::GetSortedCharacters(CharacterList list, InventorySortKey sortKey,
    InventoryFilterModel::CharacterFilter* filter, bool isSelf, InventorySortType sortType,
    std::uint32_t battleCode) const
{
    // Lists of other players' characters ignore the tutorial.
    const auto tutorialSpecies = isSelf ? TemporaryTutorialCharacterSpeciesSortKey.Value() : std::nullopt;
    if (filter) {
        // This writes to the caller's filter, so the reset outlasts this call. For the player's
        // inventory that is the shared filter of InventoryFilterModel.
        if (tutorialSpecies)
            filter->AttributeFilter = filter->RoleFilter = filter->RaceFilter = filter->RarityFilter = 0;
        // A name passes if it contains the search text in either script, so typing hiragana also
        // finds a name in katakana. An empty search text is found in each name and hides nobody.
        const std::string hiragana = ToHiragana(filter->NameFilter), katakana = ToKatakana(filter->NameFilter);
        std::erase_if(list, [&](const auto& entry) {
            const std::string& name = entry.second->Name;
            return !filter->Passes(*entry.second) ||
                   (name.find(hiragana) == std::string::npos && name.find(katakana) == std::string::npos);
        });
    }

    // Must be built after the tutorial reset and before the loop; its formation and rules then
    // serve the whole list.
    const Ranking ranking(sortKey, sortType, isSelf, battleCode);
    // Each rank is stored beside its entry, so battle power and collation keys are worked out once
    // per character instead of at each comparison.
    std::vector<std::pair<Rank, CharacterList::value_type>> ranked;
    for (auto& entry : list) {
        Rank rank = ranking.Of(*entry.second);
        ranked.emplace_back(std::move(rank), std::move(entry));
    }
    std::ranges::stable_sort(ranked, {}, &std::pair<Rank, CharacterList::value_type>::first);
    // The entries were moved out of `list` above, which left its size unchanged, so they fit back
    // exactly in their new order.
    std::ranges::transform(ranked, list.begin(), [](auto& entry) { return std::move(entry.second); });

    if (tutorialSpecies) {
        // Being stable, this keeps the sorted order within the tutorial species and within the
        // rest.
        std::ranges::stable_partition(
            list, [&](const auto& entry) { return OrEmpty(entry.second->Data()).species == *tutorialSpecies; });
    }
    return list;
}

CharacterList CharacterSorting::SortedCharacterInventoryInfoDic(
    InventorySortKey sortKey, bool isFilter, InventorySortType sortType, std::uint32_t battleCode) const
{
    const auto& characters = ItemInventoryModel::Get().CharacterInventoryInfoDic();
    // Copies the inventory's entries into a new list, because GetSortedCharacters moves and erases
    // them.
    return GetSortedCharacters({characters.begin(), characters.end()}, sortKey,
        isFilter ? &InventoryFilterModel::Get().Character : nullptr, true, sortType, battleCode);
}

std::vector<std::uint32_t> CharacterSorting::GetAbnormalConditionSkillEffectTypes(
    bool isAll, const CharacterInventoryInfo& character)
{
    if (isAll) return AbnormalConditionTableHelper::GetAllSkillEffectTypeList(character.BaseCharacterCode());
    const auto& equippable = ItemTableHelper::GetCharacterEquippableItems(character.BaseCharacterCode());
    // The row of the item in a slot, or none if the slot is missing or its item isn't among those
    // the character can equip.
    const auto worn = [&](std::size_t slot) -> Row<ItemData> {
        if (slot >= character.Equipments.size()) return nullptr;
        const auto found = std::ranges::find(
            equippable, character.Equipments[slot].itemcode, [](Row<ItemData> item) { return item->code; });
        return found == equippable.end() ? nullptr : *found;
    };
    return AbnormalConditionTableHelper::GetSkillEffectTypeList(character.Data(), worn(0), worn(1));
}

std::vector<std::uint32_t> CharacterSorting::GetAbnormalConditionrResistanceEffectTypes(
    bool isAll, const CharacterInventoryInfo& character)
{
    return isAll ? AbnormalConditionTableHelper::GetAllResistanceEffectTypeList(character.BaseCharacterCode())
                 : AbnormalConditionTableHelper::GetResistanceEffectTypeList(character.Data());
}

} // namespace yondel
