/*
 * Builds teams greedily: slot by slot, a fitting candidate leaves a shared pool and joins the
 * team. The pool is sorted by battle power and marks taken places as vacant instead of erasing
 * them. A chosen character is gone for the whole run, while the other styles of the same hero are
 * only set aside, so a builder of several teams has to restore them before each new team. A slot
 * for which no one is found gets serial 0.
 */
#include "battle/formations/recommended_formations.h"

#include "battle/formations/battle_formation_model.h"
#include "battle/formations/battle_power_utility.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/arena_table_helper.h"
#include "masterdata/helpers/mob_table_helper.h"

namespace yondel {
namespace {

using Character = Shared<CharacterInventoryInfo>;
constexpr std::uint32_t slotCount = BattleFormationTeam::NORMAL_BATTLE_FORMATION_MAX_SLOT;
constexpr std::uint32_t pyramidFormationGroupId = 1;

bool IsHero(const CharacterInventoryInfo& character) { return !character.IsMonster(); }
bool IsAnyone(const CharacterInventoryInfo&) { return true; }

/// The candidates, strongest first. A candidate that is put back takes the place that was vacated last.
class RecommandCharacterCache {
public:
    RecommandCharacterCache(const RecommendedFormations::Serials& excluded, bool useMonster)
    {
        for (const auto& [serial, character] : ItemInventoryModel::Get().CharacterInventoryInfoDic())
            if ((useMonster || IsHero(*character)) && std::ranges::count(excluded, serial) == 0)
                places.push_back({character, BattlePowerUtility::GetCharacterBattlePower(*character)});
        SortByBattlePower();
    }

    void SortByBattlePower()
    {
        // Erasing shifts the places, so the indexes in `vacated` have to go as well. The sort is
        // stable: candidates of equal power keep their order.
        std::erase_if(places, [](const Candidate& place) { return !place.character; });
        vacated.clear();
        std::ranges::stable_sort(places, std::greater(), &Candidate::power);
    }

    Character First(bool (*fits)(const CharacterInventoryInfo&)) const
    {
        for (const Candidate& place : places)
            if (place.character && fits(*place.character)) return place.character;
        return nullptr;
    }

    /// The first candidate with the greatest product of power and weight. Characters without a weight are skipped.
    Character Best(const auto& weightOf) const
    {
        Character best;
        std::uint64_t bestKey = 0;
        for (const auto& [character, power] : places) {
            const std::optional<std::uint64_t> weight = character ? weightOf(*character) : std::nullopt;
            // `best` is tested so that even a product of 0 can win when nothing else fits, and <=
            // leaves a tie to the earlier candidate. With weight 100 and power 1000 against 150
            // and 800, the products are 100000 and 120000, so the character with less power wins.
            if (!weight || (best && *weight * power <= bestKey)) continue;
            best = character;
            bestKey = *weight * power;
        }
        return best;
    }

    Character GetRecommandRoleCharaSerial(const Table<CharacterRole, std::uint32_t>& rates, bool chooseHero) const
    {
        const auto rateOf = [&](const CharacterInventoryInfo& character) {
            return rates.Find(static_cast<CharacterRole>(OrEmpty(character.Data()).roll));
        };
        // If the role of any remaining candidate has no rate, the slot stays empty. This includes
        // monsters when a hero is wanted, and it lets the weighting below dereference each rate
        // without a test.
        for (const Candidate& place : places)
            if (place.character && !rateOf(*place.character)) return nullptr;
        return Best([&](const CharacterInventoryInfo& character) {
            return chooseHero && !IsHero(character) ? std::nullopt : std::optional<std::uint64_t>(*rateOf(character));
        });
    }

    void RemoveCharacter(const Character& character)
    {
        const auto found = std::ranges::find(places, character, &Candidate::character);
        if (found != places.end()) Vacate(*found);
    }

    /// Sets the other styles of this hero aside until the next team.
    void TempRemoveConversionCharacter(std::uint64_t originalBaseCode)
    {
        // Characters with code 0 would otherwise all count as one hero and keep each other out of
        // the team.
        if (originalBaseCode == 0) return;
        for (Candidate& place : places)
            if (place.character && place.character->OriginalBaseCode() == originalBaseCode)
                setAside.push_back(Vacate(place));
    }

    void RestoreTempRemovedCharacter()
    {
        // A candidate may come back to a place other than their own. If places 0, 2 and 1 were
        // vacated in this order and the candidate from 2 returns, they get place 1. Once no place
        // is vacant, the rest go to the end.
        for (const Candidate& candidate : std::exchange(setAside, {})) {
            if (vacated.empty()) {
                places.push_back(candidate);
                continue;
            }
            places[vacated.back()] = candidate;
            vacated.pop_back();
        }
    }

private:
    struct Candidate {
        Character character; // null in a vacant place
        std::uint32_t power = 0;
    };

    Candidate Vacate(Candidate& place)
    {
        // The index comes from the address, so `place` must be an element of `places`. It holds
        // only until the next sort.
        vacated.push_back(static_cast<std::size_t>(&place - places.data()));
        return std::exchange(place, {});
    }

    std::vector<Candidate> places, setAside;
    std::vector<std::size_t> vacated;
};

battleformation_struct EmptyTeam(std::uint32_t id, std::uint64_t formationCode)
{
    battleformation_struct team{.formation_id = id, .formation_code = formationCode};
    team.slots.resize(slotCount);
    return team;
}

void AddCharaAndRemoveFromCache(
    const Character& character, std::uint32_t slotNo, battleformation_struct& team, RecommandCharacterCache& pool)
{
    // Slot numbers start at 1. A row with a number out of range is skipped before anyone leaves
    // the pool.
    if (slotNo < 1 || slotNo > slotCount) return Log(LogKind::Warning, Format("a team has no slot {0}", slotNo));
    team.slots[slotNo - 1] = {team.formation_id, slotNo, character ? character->Serial : 0};
    if (!character) return;
    // Comes before the other styles are set aside; otherwise the chosen character would be among
    // them and return for the next team.
    pool.RemoveCharacter(character);
    pool.TempRemoveConversionCharacter(character->OriginalBaseCode());
    if (team.leader_serial == 0 && IsHero(*character)) team.leader_serial = character->Serial;
}

/// Picks the character for a slot, whose row either names the character or rates how well each role suits the slot.
Character Pick(const auto& row, bool needsLeader, const RecommandCharacterCache& pool)
{
    if (row.baseCharaCode == 0) return pool.GetRecommandRoleCharaSerial(row.slotRateDict, needsLeader);
    // All matches weigh 1, so the strongest copy wins. It is taken even if it is a monster and the
    // team has no leader yet.
    const Character named = pool.Best([&](const CharacterInventoryInfo& character) {
        return character.BaseCharacterCode() == row.baseCharaCode ? std::optional<std::uint64_t>(1) : std::nullopt;
    });
    return named ? named : pool.First(needsLeader ? IsHero : IsAnyone);
}

BattleFormationTeam TeamAfter(
    const auto& slotRows, std::uint32_t id, std::uint32_t formationGroup, RecommandCharacterCache& pool)
{
    battleformation_struct team = EmptyTeam(id, RecommendedFormations::GetRecommandFormationCode(formationGroup));
    // The need for a leader is checked anew for each row: until a hero has been placed, role slots
    // and substitutes ask for one.
    for (const auto& row : slotRows)
        AddCharaAndRemoveFromCache(Pick(row, team.leader_serial == 0, pool), row.slotNo, team, pool);
    return {team, slotCount};
}

std::uint64_t FirstTeamsFormation()
{
    const auto& teams = BattleFormationModel::Get().BattleFormationInfo().FormationTeams;
    return teams.empty() ? 0 : teams.front().FormationCode;
}

} // namespace

std::uint64_t RecommendedFormations::GetRecommandFormationCode(std::uint32_t formationGroupCode)
{
    for (const std::uint32_t group : {formationGroupCode, pyramidFormationGroupId})
        if (const auto owned = BattleFormationModel::Get().OwnedOfGroup(group)) return owned->code;
    return FirstTeamsFormation();
}

RecommendedFormations::Teams RecommendedFormations::AutoCreateRecommandBattleFormationByBP(
    std::uint32_t requestTeamCount, bool useMonster)
{
    RecommandCharacterCache pool({}, useMonster);
    std::vector<Character> leaders;
    // All leaders leave the pool before any team is filled, so an early team can't use a later
    // leader as a member. The loop ends early when heroes run out: 3 requested and 2 available
    // give 2 teams.
    for (Character hero; leaders.size() < requestTeamCount && (hero = pool.First(IsHero));)
        pool.RemoveCharacter(leaders.emplace_back(hero));

    Teams teams;
    for (std::uint32_t id = 0; const Character& leader : leaders) {
        battleformation_struct team = EmptyTeam(++id, FirstTeamsFormation());
        pool.RestoreTempRemovedCharacter();
        for (std::uint32_t slotNo = 1; slotNo <= slotCount; ++slotNo)
            AddCharaAndRemoveFromCache(slotNo == 1 ? leader : pool.First(IsAnyone), slotNo, team, pool);
        teams.emplace_back(team, slotCount);
    }
    return teams;
}

std::optional<BattleFormationTeam> RecommendedFormations::GetRecommendFormationOrigin(
    std::uint32_t recommendDeckCode, const Serials& excludeList, std::uint32_t formationId)
{
    const auto deck = RecommendFormationTableHelper::GetRecommendFormationDeckData(recommendDeckCode);
    const auto slots = FindOrEmpty(Master().PartialData->RecommendFormationSlotTable, recommendDeckCode);
    RecommandCharacterCache pool(excludeList, true);
    if (!deck || slots.empty() || !pool.First(IsHero)) return std::nullopt;
    return TeamAfter(slots, formationId, deck->formationGroupCode, pool);
}

RecommendedFormations::Teams RecommendedFormations::AutoCreateRecommandBattleFormationForArena(
    const std::vector<std::uint32_t>& deckCodeList, const Serials& excludeCharacterlist, int startIndex,
    bool useMonster)
{
    RecommandCharacterCache pool(excludeCharacterlist, useMonster);
    Teams teams;
    for (auto id = static_cast<std::uint32_t>(startIndex); const std::uint32_t deckCode : deckCodeList) {
        if (!pool.First(IsHero)) break;
        // Sorting first clears `vacated`, so the characters restored next are appended behind the
        // sorted ones, and First reaches them last.
        pool.SortByBattlePower();
        pool.RestoreTempRemovedCharacter();
        // A pattern without rows still yields a team with empty slots, so the teams stay in step
        // with `deckCodeList`. With a `startIndex` of 3, the first id is 4.
        teams.push_back(TeamAfter(FindOrEmpty(Master().PartialData->ArenaDefenseSlotTable, deckCode), ++id,
            ArenaTableHelper::GetArenaFormationID(deckCode), pool));
    }
    return teams;
}

} // namespace yondel
