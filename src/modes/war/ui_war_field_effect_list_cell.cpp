/*
 * Fills the cells for effects on the field and for defenders. The setup methods store the id of
 * the defending player and pass the effect to ShowEffect. OnClickCell later uses that id to
 * request the player's defense deck, so a cell must be set up before it is tapped.
 */
#include "modes/war/ui_war_field_effect_list_cell.h"

#include "masterdata/helpers/world_table_helper.h"
#include "modes/shared/ranking_list.h"
#include "modes/war_models.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

UIWarFieldEffectListCell::UIWarFieldEffectListCell() = default;

void UIWarFieldEffectListCell::SetupEffect(const WarFieldEffectInfo& effect)
{
    defensePlayerId = effect.DefensePlayerId;
    ShowEffect(&effect);
}

void UIWarFieldEffectListCell::ShowEffect(const WarFieldEffectInfo* effect)
{
    // Null means that the cell has no effect to show: the panel is hidden and its details are not
    // updated.
    SetActive(passiveInfoObj, effect != nullptr);
    if (!effect) return;
    // The arrow and the lock exclude each other, so both are set each time in case the cell showed
    // another effect before.
    SetActive(arrowSprite, effect->IsEnable);
    SetActive(lockSripte, !effect->IsEnable);
    UIUtility::SetSprite(sourceSprite, std::string(MiniMapIconTableHelper::GetSpriteName(effect->EffectId)));
    SetLabelText(effectName, std::string(OrEmpty(effect->PassiveSkillData).name));
    // The skill data may be missing; the icon is then hidden, and Set is not called on it.
    SetActive(passiveDataIcon, bool(effect->PassiveSkillData));
    if (effect->PassiveSkillData) passiveDataIcon->Set(OrEmpty(effect->PassiveSkillData->icon));
}

void UIWarFieldEffectListCell::OnClickCell() { WarModel::Get().RequestMemberDefenseTeamDeck(defensePlayerId); }

WarDefenderCell::WarDefenderCell() = default;

void WarDefenderCell::SetupEnemyInfo(
    const WarModelEnemyPlayerInfo& player, const WarFieldEffectInfo* effect, bool isDefeated)
{
    defensePlayerId = player.DefensePlayerId;
    UIUtility::SetSprite(
        minimapNumberIconSprite, WarModel::GetWarFieldMapEnemyNumberSpriteName(player.FieldMapDisplayID), true);
    ShowPlayersName(playerName, player.Name());
    // A total of 0 leaves the label empty instead of showing the figure 0.
    SetLabelText(bpLabel, player.AllDeckBP != 0 ? std::to_string(player.AllDeckBP) : "");
    SetLabelText(
        remainingLabel, WarModel::GetRemaingingPeopleString(player.AliveCharacterCount, player.TotalCharacterCount));
    SetActive(defeatedLabel, isDefeated);
    ShowEffect(effect);
}

} // namespace yondel
