/*
 * Shows a team's limits and battle power in the team editor and decides whether its changes are
 * saved. Setup stores the shared formation, and OnUpdate watches it for changed members. Both
 * buttons work through isEditCancel: OnClickSally clears it and closes the editor, while
 * OnClickBack sets it so that SavaFormation sends nothing. SavaFormation checks the season's limit
 * again before its request.
 */
#include "modes/enigma/ui_enigma_team_formation.h"

#include "battle/formations/battle_power_utility.h"
#include "battle/formations/regulation/ui_regulation_team_formation_icon.h"
#include "field/objects/field_manager.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "modes/enigma_model.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include <numeric>

namespace yondel {

using UIUtility::SetLabelText;

void UIEnigmaTeamFormation::OnAppear()
{
    using enum WindowIndex;
    HideWhileOpen({FieldMenu, QuestList, QuestDetailWindow, ChatWindow, YondelWarpWindow});
}

void UIEnigmaTeamFormation::Setup(const Shared<BattleFormation>& formation)
{
    const EnigmaModel& enigma = EnigmaModel::Get();
    // A cancel left over from an earlier edit would keep SavaFormation from saving.
    isEditCancel = false;
    battleFormation = formation;
    // Makes OnUpdate rate the new formation even if its members are the same as before.
    ratedMembers.reset();
    SetLabelText(enigmaRecommendBattlePowerLabel,
        std::to_string(OrEmpty(EnigmaTableHelper::GetEnigmaData(enigma.CurrentEnigmaCode())).recommendBattlePower));
    SetTextKey(maxFormationMemberLabel, "DIC_ENIGMA_FORMATION_MAX", formation->MaxMember);
    if (const auto season = enigma.CurrentSeasonData()) {
        SetTextKey(maxSallyMemberNumLabel, "DIC_ENIGMA_FORMATION_MAX_CHARACTER_FORMAT", season->limitCharacterCount);
        SetLabelText(alreadySallyMemberNumLabel, std::to_string(enigma.CharacterHpList().size()));
    }
    // Places count from 0: with a gridCount of 3 and a MaxMember of 2, places 0 and 1 stay open
    // and place 2 is marked as over capacity.
    std::vector<std::uint32_t> places(gridCount);
    std::iota(places.begin(), places.end(), 0u);
    regulationMembers.Fill(
        regulationMemberGrid, regulatonIcon, places, [&](UIRegulationTeamFormationIcon& icon, std::uint32_t place) {
            icon.Initialization();
            if (place >= formation->MaxMember) icon.SetUpCategory(RegulationCategoryType::Capacity);
        });
}

void UIEnigmaTeamFormation::OnUpdate()
{
    const BattleFormationTeam* team = battleFormation ? battleFormation->GetActiveFormation() : nullptr;
    // An empty ratedMembers differs from every list, so even a team without members is rated once.
    if (!team || ratedMembers == team->GetCharacters()) return;
    ratedMembers = team->GetCharacters();
    SetLabelText(partyBattlePowerLabel, std::to_string(BattlePowerUtility::GetPartyBattlePower(*team)));
}

bool UIEnigmaTeamFormation::UpdateRegulationStatus() const
{
    const BattleFormationTeam* team = battleFormation ? battleFormation->GetActiveFormation() : nullptr;
    const auto season = EnigmaModel::Get().CurrentSeasonData();
    // Without a team or a season the answer is no, and the player gets no notice.
    if (!team || !season) return false;
    const FormationHpList& joined = EnigmaModel::Get().CharacterHpList();
    // Members who are already on the season's list take up no further place. With a limit of 10
    // and 8 joined, a team with 2 new members passes (10), one with 3 fails (11).
    const auto added =
        std::ranges::count_if(team->GetCharacters(), [&](std::uint32_t serial) { return !FindHpData(joined, serial); });
    if (std::ssize(joined) + added <= std::int64_t{season->limitCharacterCount}) return true;
    Tell("DIC_ENIGMA_FORMATION_EXCEEDED_LIMIT");
    return false;
}

void UIEnigmaTeamFormation::SavaFormation()
{
    // The flag is tested first, so a cancelled edit doesn't bring up the notice about the limit.
    if (!isEditCancel && UpdateRegulationStatus()) EnigmaModel::ReuqestUpdateFormation(*battleFormation);
}

void UIEnigmaTeamFormation::OnClickSally()
{
    isEditCancel = false;
    // Closing the editor saves the team.
    if (UpdateRegulationStatus()) WindowManager::Close(WindowIndex::CharacterWindow);
}

void UIEnigmaTeamFormation::OnClickBack()
{
    // Must be set before the window closes, or closing would save the changes. goOn takes it back
    // if the player stays.
    isEditCancel = true;
    const std::function<void()> goOn = WhileAlive(*this, [this] { isEditCancel = false; });
    const EnigmaModel& enigma = EnigmaModel::Get();
    // With no team stored and nobody having fought in this stage, backing out means leaving the
    // area, not just the editor.
    if (enigma.IsEmptyBattleFormation() && !enigma.IsOrganizedEvenOnce()) return FieldManager::ExitSpecialArea(goOn);
    Ask("DIC_ENIGMA_FORMATION_EDIT_CANCEL_COMFIRM",
        {.yes = [] { WindowManager::Close(WindowIndex::CharacterWindow); }, .no = goOn});
}

} // namespace yondel
