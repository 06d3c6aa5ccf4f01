/*
 * Turns team and character data into the texts and pictures that team views show. ShowSummary
 * fills the widgets of its mixin, and the free functions find team names, leader skills and the
 * state of the stamina veil. Missing data leads to a substitute, such as a numbered team name,
 * instead of an error.
 */
#include "battle/formations/views/team_summary.h"

#include "battle/formations/battle_formation_model.h"
#include "battle/formations/battle_power_utility.h"
#include "characters/character_inventory_info.h"
#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetLabelText;

TeamSummary::TeamSummary() = default;

std::uint32_t TeamSummary::ShowSummary(const BattleFormationTeam& team, std::uint32_t battlePower)
{
    // A missing formation is replaced by an empty row, so the fields below can be read without
    // further checks.
    const BattleFormationTableData& formation = OrEmpty(team.FormationData());
    SetLabelText(formationNameLabel, BattleFormationModel::GetBattleFormationDataName(formation));
    SetLabelText(formationLevelLabel, BattleFormationModel::GetBattleFormationDataLevel(formation));
    SetLabelText(formationDescriptionLabel, std::string(formation.description));
    UIUtility::SetActive(formationIcon, bool(formation.iconData));
    if (formationIcon && formation.iconData) formationIcon->Set(*formation.iconData);
    if (battlePower == 0) battlePower = BattlePowerUtility::GetPartyBattlePower(team);
    SetLabelText(battlePowerLabel, std::to_string(battlePower));
    return battlePower;
}

std::string TeamNameOf(int teamIndex)
{
    const auto& names = Config::GetGameConfig().FieldTeamNames;
    // The configured name counts only if the index lies within the list and the name isn't empty.
    // The substitute counts from 1, so index 0 becomes team 1.
    const bool isNamed =
        teamIndex >= 0 && teamIndex < std::ssize(names) && !names[std::size_t(teamIndex)].Value().empty();
    return isNamed ? names[std::size_t(teamIndex)].Value()
                   : TextOf("DIC_CHARACTER_MENU_TEAM_NAME_FORMAT", teamIndex + 1);
}

Row<LeaderSkillData> LeaderSkillOf(Row<CharacterData> character)
{
    // Both the character and its skill row may be missing. Code 0 means no leader skill and skips
    // the lookup.
    const auto code = OrEmpty(OrEmpty(character).skill).leaderSkillCode;
    return code == 0 ? nullptr : LeaderSkillTableHelper::GetLeaderSkillData(code);
}

std::string LeaderSkillName(Row<LeaderSkillData> skill)
{
    return skill ? std::string(skill->name) : TextOf("DIC_TEAM_FORMATION_LEADER_SKILL_NONE");
}

void ShowStaminaVeil(const Ref<UISprite>& veil, const CharacterInventoryInfo* character)
{
    using enum CharacterStamina::Band;
    // No character, or a stamina maximum of 0, is treated like the High band, which needs no veil.
    const bool hasStamina = character && character->Stamina.Max() != 0;
    const auto band = hasStamina ? CharacterStamina::BandOf(character->Stamina.NormalizedStamina()) : High;
    UIUtility::SetActive(veil, band != High);
    if (veil && band != High) veil->SetColor(CharacterStamina::StatusColor(band));
}

} // namespace yondel
