#include "battle/formations/regulation/team_regulation.h"

#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "player/user_flag_model.h"

#include <numeric>
#include <set>

namespace yondel {
namespace {

using Category = RegulationCategoryType;

/// None for categories that make no demand on members.
std::optional<std::uint64_t> ValueOf(Category category, const CharacterData& character)
{
    switch (category) {
    case Category::CharacterBaseCode:
        return character.baseCharacterCode;
    case Category::Gender:
        return static_cast<std::uint64_t>(character.gender);
    case Category::Species:
        return character.species;
    case Category::Attribute:
        return character.attribute;
    case Category::Roll:
        return character.roll;
    default:
        return std::nullopt;
    }
}

} // namespace

bool TeamRegulation::Demand::Matches(const CharacterData& character) const
{
    return ValueOf(category, character) == argument;
}

TeamRegulation::TeamRegulation(std::uint64_t regulationId)
    : rows(RegulationTeamTableHelper::GetRegulationTeamData(regulationId))
{
    for (const auto& row : rows)
        for (const std::uint64_t argument : row->argument)
            if (argument != wildcard && ValueOf(row->GetRegulationCategoryType(), {}))
                demands.push_back({row->GetRegulationCategoryType(), argument, row->limitedType != 0});
}

std::optional<std::uint32_t> TeamRegulation::Capacity() const
{
    for (const auto& row : rows)
        if (row->GetRegulationCategoryType() == Category::Capacity && !row->argument.empty())
            return static_cast<std::uint32_t>(row->argument[0]);
    return std::nullopt;
}

bool TeamRegulation::IsNoRegulation() const
{
    const auto isWildcard = [](std::uint64_t argument) { return argument == wildcard; };
    return rows.empty() || (rows.size() == 1 && std::ranges::all_of(rows.front()->argument, isWildcard));
}

bool TeamRegulation::IsHidden() const
{
    const auto hiding = std::ranges::find_if(rows, [](const auto& row) { return row->hideRegulationFlag; });
    const auto flag = hiding != rows.end() ? (*hiding)->openDramaFlag : nullptr;
    return flag && UserFlagModel::GetCategory(flag->category).GetValue(flag->index) < flag->value;
}

TeamRegulation::Verdict TeamRegulation::Check(const BattleFormationTeam& team) const
{
    Verdict verdict{
        .passes = !Capacity() || team.FilledSlotCount() <= *Capacity(), .hasMember = std::vector<bool>(demands.size())};
    // base codes of the members that meet each demand
    std::vector<std::vector<std::uint64_t>> candidates(demands.size());
    std::set<std::uint64_t> members, taken;
    for (const auto& slot : team.FormationSlots) {
        const auto member = slot.CharacterData();
        if (!member) continue;
        if (!members.insert(member->baseCharacterCode).second) verdict.hasDuplicates = true;
        for (std::size_t i = 0; i < demands.size(); ++i)
            if (demands[i].Matches(*member)) candidates[i].push_back(member->baseCharacterCode);
    }
    std::vector<std::size_t> order(demands.size());
    std::iota(order.begin(), order.end(), 0);
    std::ranges::stable_sort(order, {}, [&](std::size_t i) { return candidates[i].size(); });
    for (const std::size_t i : order) {
        verdict.hasMember[i] =
            std::ranges::any_of(candidates[i], [&](std::uint64_t code) { return taken.insert(code).second; });
        if (verdict.hasMember[i] == demands[i].isForbidden) verdict.passes = false;
    }
    return verdict;
}

std::vector<std::uint32_t> TeamRegulation::RequiredSerials() const
{
    std::vector<std::uint32_t> serials;
    for (const Demand& demand : demands) {
        if (demand.category != Category::CharacterBaseCode || demand.isForbidden) continue;
        const auto owned = ItemInventoryModel::Get().GetCharacterFromBase(demand.argument);
        if (owned && std::ranges::count(serials, owned->Serial) == 0) serials.push_back(owned->Serial);
    }
    return serials;
}

BattleFormation TeamRegulation::GetRegulationTeam(BattleFormation formation) const
{
    if (IsNoRegulation() || formation.FormationTeams.empty()) return formation;
    BattleFormationTeam& team = formation.FormationTeams.front();
    auto& slots = team.FormationSlots;
    const std::size_t capacity = Capacity().value_or(slots.size());

    if (const auto required = RequiredSerials(); required.size() == capacity) {
        team.LeaderSerial = 0;
        for (std::size_t place = 0; place < slots.size(); ++place) {
            slots[place].UpdateSerial(place < required.size() ? required[place] : 0);
            if (BattleFormationTeam::CanBeSetLeader(slots[place].Serial)) team.LeaderSerial = slots[place].Serial;
        }
    }
    std::size_t excess = slots.size() - std::min(capacity, slots.size());
    for (auto slot = slots.rbegin(); slot != slots.rend() && excess > 0; ++slot) {
        if (team.IsLeader(*slot)) continue;
        slot->ToEmpty();
        --excess;
    }
    return formation;
}

} // namespace yondel
