/*
 * Keeps the enigma team, a single one of up to maxMember characters, and a record of health and
 * uses per character. TakeFormation replaces both together, so they come from the same reply. The
 * queries combine them with the current stage, and a character without a record counts as unused.
 */
#include "modes/enigma_model.h"

#include "battle/formations/battle_formation_model.h"
#include "modes/shared/owned_characters.h"
#include "protocol/dungeons.h"

namespace yondel {

namespace {

constexpr std::uint32_t maxMember = 3;

BattleFormation CopyDefaultFormation()
{
    std::vector<BattleFormationTeam> teams;
    // The first regular team serves as the model, cut down to maxMember; without one the formation
    // gets no teams.
    if (const auto& regular = BattleFormationModel::Get().BattleFormationInfo().FormationTeams; !regular.empty())
        teams.emplace_back(regular.front(), maxMember, 0).RemoveMemberOfOverCapacity();
    return BattleFormation(maxMember, 1, teams);
}

} // namespace

void EnigmaModel::TakeFormation(const std::vector<battleformation_struct>& teams,
    const std::vector<enigma_character_information_struct>& characters)
{
    battleFormation.Take(BattleFormation(maxMember, 1, teams));
    characterHpList.clear();
    for (const auto& one : characters) {
        // The rate becomes a percentage: 0.5 is kept as 50.
        characterHpList.push_back({one.serial, one.hp_rate * 100,
            FormationCharacterHpData::EnigmaUse{one.joined_enigma_code, one.limit_used_count, one.used_count}});
    }
}

BattleFormation EnigmaModel::GetFormation() const
{
    // Works on a copy, so emptying slots below leaves the stored formation as it was.
    BattleFormation formation = IsEmptyBattleFormation() ? CopyDefaultFormation() : *battleFormation;
    if (BattleFormationTeam* team = formation.GetActiveFormation()) EmptySlotsOfLostCharacters(*team);
    return formation;
}

void EnigmaModel::ReuqestUpdateFormation(const BattleFormation& formation)
{
    Get().battleFormation.Send(formation);
    Sender().Send(C2A_request_update_enigma_formation{formation.GetBattleFormationStructs()});
}

bool EnigmaModel::IsEmptyBattleFormation() const
{
    // The team is taken by value because slots are emptied for the test only. Having no teams at
    // all also counts as empty.
    return std::ranges::all_of(battleFormation->FormationTeams, [](BattleFormationTeam team) {
        EmptySlotsOfLostCharacters(team);
        return team.IsAllEmpty();
    });
}

bool EnigmaModel::IsOrganizedEvenOnce() const
{
    return std::ranges::any_of(
        characterHpList, [this](const auto& one) { return one.Enigma->JoinedEnigmaCode == currentEnigmaCode; });
}

bool EnigmaModel::IsAvailableCharacter(std::uint32_t serial) const
{
    const FormationCharacterHpData* record = FindHpData(characterHpList, serial);
    // A recorded character must be alive, tied to the current stage and have uses left.
    return !record || (!record->IsDead() && record->Enigma->JoinedEnigmaCode == currentEnigmaCode &&
                          record->Enigma->RemainingUseCount() != 0);
}

std::int32_t EnigmaModel::GetRemainingUseCountForSort(std::uint32_t serial, bool isDescending) const
{
    const auto season = CurrentSeasonData();
    if (!season) return 0;
    // Capped one below the maximum, so that the + 1 below cannot overflow.
    const auto key = [](std::uint32_t count) { return std::int32_t(std::min<std::uint32_t>(count, INT32_MAX - 1)); };
    // Puts unavailable characters last in either direction: with a limit of 5 they get -1 when
    // descending and 6 when ascending.
    if (!IsAvailableCharacter(serial)) return isDescending ? -1 : key(season->limitUseCountPerCharacter) + 1;
    const FormationCharacterHpData* record = FindHpData(characterHpList, serial);
    return key(record ? record->Enigma->RemainingUseCount() : season->limitUseCountPerCharacter);
}

} // namespace yondel
