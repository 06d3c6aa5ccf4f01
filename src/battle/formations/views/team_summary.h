#pragma once
#include "battle/formations/battle_formation_team.h"
#include "ui/forward.h"

namespace yondel {

/// Mixin for widgets that show a team's formation and battle power. A layout may leave out any of the labels.
class TeamSummary {
protected:
    TeamSummary();
    /// Computes the battle power if `battlePower` is 0. Returns the power that is shown.
    std::uint32_t ShowSummary(const BattleFormationTeam& team, std::uint32_t battlePower = 0);

private:
    Field<Ref<UILabel>> formationNameLabel{"formationNameLabel"}, formationLevelLabel{"formationLevelLabel"},
        formationDescriptionLabel{"formationDescriptionLabel"}, battlePowerLabel{"battlePowerLabel"};
    Field<Ref<UIIcon>> formationIcon{"formationIcon"};
};

/// The name that the player has given to this team, or its number.
std::string TeamNameOf(int teamIndex);
/// None for a character without a leader skill.
Row<LeaderSkillData> LeaderSkillOf(Row<CharacterData> character);
/// The skill's name, or the text for no leader skill.
std::string LeaderSkillName(Row<LeaderSkillData> skill);
/// Covers the picture of a tired character.
void ShowStaminaVeil(const Ref<UISprite>& veil, const CharacterInventoryInfo* character);

} // namespace yondel
