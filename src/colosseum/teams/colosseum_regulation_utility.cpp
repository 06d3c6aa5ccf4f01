/*
 * Tests characters against the rows of a regulation, which are looked up by id on each call. The
 * public methods only choose which rows count and how their results combine; Admits decides one
 * row for one character and leaves each single comparison to Matches. No state is kept between
 * calls, and a character without master data is neither boosted nor barred.
 */
#include "colosseum/teams/colosseum_regulation_utility.h"

#include "characters/character_inventory_info.h"
#include "colosseum/teams/colosseum_formation.h"
#include "masterdata/helpers/colosseum_table_helper.h"

namespace yondel {

namespace {

using Rules = ColosseumRegulationTeamTableHelper;
using Category = RegulationCategoryType;

Category CategoryOf(const RegulationTeamTableData& row) { return static_cast<Category>(row.category); }

/// Empty for a category that doesn't concern single characters.
std::optional<bool> Matches(Category category, std::uint64_t argument, const CharacterData& character)
{
    // Only the low 32 bits take part, so an argument of 4294967298 would equal the value 2.
    const auto isLowHalf = [=](auto value) { return std::uint32_t(value) == std::uint32_t(argument); };
    switch (category) {
    case Category::CharacterBaseCode:
        return character.baseCharacterCode == argument;
    case Category::CharacterCode:
        return character.code == argument;
    case Category::Gender:
        return isLowHalf(character.gender);
    case Category::Species:
        return isLowHalf(character.species);
    case Category::Attribute:
        return isLowHalf(character.attribute);
    case Category::Roll:
        return std::uint64_t(character.roll) == argument;
    case Category::ColosseumCost:
        return character.colosseumCost <= argument;
    case Category::Rarity:
        return character.rarity <= std::int32_t(argument);
    default:
        return {};
    }
}

bool Admits(const RegulationTeamTableData& row, const CharacterData& character)
{
    const Category category = CategoryOf(row);
    const auto admits = [&](std::uint64_t argument) {
        // An empty result equals neither true nor false, so a row of any other category admits
        // nobody. Otherwise `limitedType` 0 admits a match and other values admit a mismatch: with
        // a rarity limit of 3, a character of rarity 4 is refused under 0 and admitted under 1.
        return Matches(category, argument, character) == (row.limitedType == 0);
    };
    // These two are upper limits, read from the first argument alone and without the check for
    // BlankCode. A row without arguments admits nobody.
    if (category == Category::ColosseumCost || category == Category::Rarity)
        return !row.argument.empty() && admits(row.argument[0]);
    return std::ranges::any_of(row.argument,
        [&](std::uint64_t argument) { return argument != ColosseumRegulationUtility::BlankCode && admits(argument); });
}

} // namespace

bool ColosseumRegulationUtility::IsBuffTake(std::uint64_t regulationId, const CharacterInventoryInfo& character)
{
    const auto data = character.Data();
    return data && std::ranges::any_of(Rules::GetRegulationTeamData(regulationId), [&](const auto& row) {
        return (row->parameterRate > 1 || row->conditionCode != 0) && Admits(*row, *data);
    });
}

bool ColosseumRegulationUtility::IsSafeRegulation(std::uint64_t regulationId, const CharacterInventoryInfo& character)
{
    const auto data = character.Data();
    const auto rows = Rules::GetRegulationTeamData(regulationId);
    return !data || rows.empty() || std::ranges::any_of(rows, [&](const auto& row) {
        // Admits would refuse everyone for a LimitParam row, because Matches has no case for it,
        // so such a row has to be accepted here.
        return CategoryOf(*row) == Category::LimitParam || Admits(*row, *data);
    });
}

bool ColosseumRegulationUtility::IsSafeRegulation(std::uint64_t regulationId, const ColosseumFormationTeam& team)
{
    // Empty slots are skipped, so a team with no characters passes; a caller that needs somebody
    // in the team must check that separately.
    return std::ranges::all_of(team.Characters(),
        [=](const auto& character) { return !character || IsSafeRegulation(regulationId, *character); });
}

bool ColosseumRegulationUtility::IsLimitParam(std::uint64_t regulationId)
{
    return std::ranges::any_of(
        Rules::GetRegulationTeamData(regulationId), [](const auto& row) { return row->isLimitParam; });
}

} // namespace yondel
