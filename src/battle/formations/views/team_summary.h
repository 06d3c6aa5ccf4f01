#pragma once
#include "battle/formations/battle_formation_team.h"
#include "ui/forward.h"

namespace yondel {

/// Beside the base of what shows a team: its formation and its power. A layout may leave out any of the widgets.
class TeamSummary {
protected:
    TeamSummary();
    /// A power of 0 is computed. Answers what it shows.
    std::uint32_t ShowSummary(const BattleFormationTeam& team, std::uint32_t battlePower = 0);

private:
    Field<Ref<UILabel>> formationNameLabel{"formationNameLabel"}, formationLevelLabel{"formationLevelLabel"},
        formationDescriptionLabel{"formationDescriptionLabel"}, battlePowerLabel{"battlePowerLabel"};
    Field<Ref<UIIcon>> formationIcon{"formationIcon"};
};

/// The name that the player has given this team of his, or its number.
std::string TeamNameOf(int teamIndex);
/// None for a character without one.
Row<LeaderSkillData> LeaderSkillOf(Row<CharacterData> character);
/// Or that there is none.
std::string LeaderSkillName(Row<LeaderSkillData> skill);
/// Veils the picture of a tired character.
void ShowStaminaVeil(const Ref<UISprite>& veil, const CharacterInventoryInfo* character);

} // namespace yondel
