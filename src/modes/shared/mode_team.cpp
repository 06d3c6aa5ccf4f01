/*
 * Keeps one team per code in the device's store and converts it for battle or for a message.
 * BeginEdit notes the code and name under which SaveEdited later stores the editor's team.
 */
#include "modes/shared/mode_team.h"

#include "battle/formations/battle_formation_model.h"

namespace yondel {

std::optional<BattleFormation> ModeTeam::Stored(std::uint32_t code) const
{
    const auto data = store.GetFormationData(code);
    // With Needs::Leader the data must be valid; with Needs::Anybody it is enough that the team
    // isn't empty.
    if (!data || (needs == Needs::Leader ? !data->IsValid() : data->IsEmpty())) return std::nullopt;
    BattleFormation formation = PlayerPrefsFormationController::PlayerPrefsFormationToBattleFormation(*data);
    formation.ActiveFormationId = 1;
    if (needs == Needs::Anybody) formation.GetActiveFormation()->SetUseLeader(false);
    return formation;
}

std::optional<BattleFormation> ModeTeam::StoredOrAdopted(std::uint32_t code, const std::string& name) const
{
    if (auto stored = Stored(code)) return stored;
    if (const BattleFormationTeam* active = BattleFormationModel::Get().GetActiveFormationTeam())
        Save(code, name, *active);
    // Reads the team back through Stored, so an adopted team must pass the same check and the
    // result can still be none.
    return Stored(code);
}

std::optional<battleformation_struct> ModeTeam::ToSend(std::uint32_t code) const
{
    // Unlike Stored, this doesn't check whether the team can fight.
    const auto data = store.GetFormationData(code);
    if (!data) return std::nullopt;
    return PlayerPrefsFormationController::PlayerPrefsFormationToStruct(*data);
}

void ModeTeam::Save(std::uint32_t code, const std::string& name, const BattleFormationTeam& team) const
{
    store.Save({code, name, team});
}

void ModeTeam::SaveEdited(const BattleFormation& formation) const
{
    if (const BattleFormationTeam* team = formation.GetActiveFormation(); team && edited)
        Save(edited->first, edited->second, *team);
}

} // namespace yondel
