/*
 * Keeps a player's teams for one kind of battle and passes each request on to the team concerned.
 * Callers name a team by an index from 0 while teams carry ids from 1, so Team() matches index + 1
 * against FormationId, and the position in the list plays no part. The active team is found the
 * same way from ActiveFormationId.
 */
#include "battle/formations/battle_formation.h"

#include "protocol/structs.h"

#include <algorithm>

namespace yondel {

BattleFormation::BattleFormation(
    std::uint32_t maxMember, std::uint32_t activeId, const std::vector<battleformation_struct>& teams)
    : ActiveFormationId(activeId), MaxMember(maxMember)
{
    for (const auto& team : teams) FormationTeams.emplace_back(team, maxMember);
}

BattleFormation::BattleFormation(
    std::uint32_t maxMember, std::uint32_t activeId, const std::vector<BattleFormationTeam>& teams)
    : ActiveFormationId(activeId), MaxMember(maxMember)
{
    // Each team is rebuilt from its sendable form, which trims it to maxMember and loses the rows
    // and levels of another player's characters.
    for (const auto& team : teams) FormationTeams.emplace_back(team, maxMember, 0);
}

BattleFormation::BattleFormation(std::uint32_t activeId, const std::vector<war_battle_defense_deck_struct>& decks)
    : ActiveFormationId(activeId)
{
    for (std::uint32_t id = 0; const auto& deck : decks) FormationTeams.emplace_back(++id, deck);
}

const BattleFormationTeam* BattleFormation::Team(int teamIndex) const
{
    // An ActiveFormationId of 0 gives the index -1 and ends here: no team is active.
    if (teamIndex < 0) return nullptr;
    const auto found =
        std::ranges::find(FormationTeams, static_cast<std::uint32_t>(teamIndex) + 1, &BattleFormationTeam::FormationId);
    return found == FormationTeams.end() ? nullptr : &*found;
}

BattleFormationTeam* BattleFormation::Team(int teamIndex)
{
    return const_cast<BattleFormationTeam*>(std::as_const(*this).Team(teamIndex));
}

void BattleFormation::UpdateActiveFormation(int teamIndex, const battleformation_struct& team)
{
    // The id becomes active even if no team has it; then nothing is replaced. A replaced team also
    // takes over formation_id, so this index still finds it only if that equals teamIndex + 1.
    ActiveFormationId = static_cast<std::uint32_t>(teamIndex) + 1;
    if (BattleFormationTeam* active = GetActiveFormation()) active->Update(team, true, true);
}

bool BattleFormation::UpdateSlotInfo(int teamIndex, int position, std::uint32_t serial)
{
    BattleFormationTeam* team = Team(teamIndex);
    return team && team->UpdateSerial(position, serial);
}

bool BattleFormation::IsCharacterInParty(std::uint32_t serial) const
{
    return std::ranges::any_of(FormationTeams, [&](const auto& team) { return team.IsCharacterInParty(serial); });
}

Shared<CharacterInventoryInfo> BattleFormation::GetLeaderCharacter() const
{
    const BattleFormationTeam* team = GetActiveFormation();
    return team ? team->Leader() : nullptr;
}

void BattleFormation::CheckNullSlots()
{
    for (auto& team : FormationTeams) team.CheckNullSlot();
}

void BattleFormation::SortTeamsByFormationId()
{
    std::ranges::stable_sort(FormationTeams, {}, &BattleFormationTeam::FormationId);
}

bool BattleFormation::operator==(const BattleFormation& other) const
{
    // Reduces a team to what counts for equality. The map drops empty slots and orders by slot
    // number, so a list of slots 1, 2 and an empty 3 equals one of 2, 1.
    const auto content = [](const BattleFormationTeam& team) {
        std::map<std::uint32_t, std::uint32_t> members; // keyed by slot
        for (const BattleFormationSlot& slot : team.FormationSlots)
            if (!slot.IsEmpty()) members[slot.Slot] = slot.Serial;
        return std::tuple(team.FormationId, team.FormationCode, team.LeaderSerial, members);
    };
    return ActiveFormationId == other.ActiveFormationId &&
           std::ranges::equal(FormationTeams, other.FormationTeams, {}, content, content);
}

std::vector<battleformation_struct> BattleFormation::GetBattleFormationStructs() const
{
    std::vector<battleformation_struct> teams;
    for (const auto& team : FormationTeams) teams.push_back(team.GetBattleFormationStruct());
    return teams;
}

} // namespace yondel
