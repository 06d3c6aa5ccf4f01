/*
 * Fills the dialog shown before a war battle with both opponents and sends the player's answer to
 * WarModel. Setup copies the enemy record and then fills the player's side and the enemy's side,
 * each through a UIWarBattleConfirmationSide. The buttons work later with that copy, while the
 * player's own team is read anew from WarModel whenever it is drawn. The flag isInBattle means
 * that a request to join is still unanswered: it selects the response of the start button and
 * makes Close send a cancellation.
 */
#include "battle/formations/versus/ui_war_battle_confirmation_window.h"

#include "battle/formations/versus/confirmation_parts.h"
#include "battle/formations/views/ui_team_deck_view_cell.h"
#include "battle/formations/views/ui_team_formation_view_window.h"
#include "characters/menu/character_window.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "modes/shared/ranking_list.h"
#include "modes/war/ui_war_field_effect_list_cell.h"
#include "modes/war_models.h"
#include "player/user_info_model.h"
#include "social/chat/chat_log_model.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using UIUtility::SetActive;
using UIUtility::SetLabelText;
using Effect = UIWarBattleConfirmationSide::Effect;
using Response = enum_response_war_team_confirm::type;

void ShowRemaining(const Ref<UILabel>& label, std::uint32_t current, std::uint32_t total)
{
    SetLabelText(label, WarModel::GetRemaingingPeopleString(current, total));
}

// A member without an HP record doesn't count as alive, so a team for which no records exist is
// treated as beaten.
bool HasSurvivor(const BattleFormationTeam& team, const FormationHpList& hpList)
{
    return std::ranges::any_of(team.GetCharacters(), [&](std::uint32_t serial) {
        const FormationCharacterHpData* record = FindHpData(hpList, serial);
        return record && !record->IsDead();
    });
}

} // namespace

void UIWarBattleConfirmationSide::ShowGroup(const WarGroupInfo& group)
{
    UIUtility::SetSprite(speciesBanner, WarModel::GetWarSpeciesBannerSpriteName(group.Species));
    SetLabelText(groupTitleLabel, group.Name);
    ShowRemaining(groupRemainingLabel, group.CharacterCount, group.CharacterTotalCount);
}

void UIWarBattleConfirmationSide::ShowPlayer(
    const std::string& name, std::uint32_t wins, std::uint32_t losses, std::uint32_t ranking)
{
    ShowPlayersName(nameLabel, name);
    SetLabelText(battleRecordLabel, WarModel::GetBattleRecordString2(wins, losses));
    SetLabelText(rankingLabel, WarModel::GetRankingString(ranking));
}

void UIWarBattleConfirmationSide::ShowIcon(const IconData& iconData) { icon->Set(iconData); }

void UIWarBattleConfirmationSide::ShowEffects(const WarGroupInfo& group, std::vector<Effect> ownEffects)
{
    std::vector<Effect> effects;
    // A value of 1 is neutral and gets no cell, and neither does an entry with passive code 0.
    // Values of 2, 1 and 0 would give a buff, nothing and a debuff.
    for (const auto& [currentValue, passiveCode] : group.ConditionList)
        if (currentValue != 1 && passiveCode != 0)
            effects.push_back({PassiveSkillTableHelper::GetPassiveSkillData(passiveCode), currentValue > 1});
    effects.insert(effects.end(), ownEffects.begin(), ownEffects.end());
    effectCells.Fill(battleBuffGrid, effectCellTemplate, effects,
        [](UIWarBattleConfirmationBuffCell& cell, const Effect& effect) { cell.Setup(effect.skill, effect.isBuff); });
}

void UIWarBattleConfirmationWindow::OnAppear()
{
    const WarModel& war = WarModel::Get();
    // The icon can change after Setup has drawn it, so the player's side follows the event of the
    // chat log.
    Hear<&Self::UpdateSelfIcon>(ChatLogModel::GetChatLog().OnUpdateSelfIcon);
    BlockFieldTouchWhileOpen();
    UIUtility::EnableButton(startButton, war.AttackCount < war.AttackCountMax);
    // The option starts switched on and can be toggled only by a click, so the mark has to be
    // matched to it here.
    SetActive(allowJoinMark, allowBattlejoin);
}

void UIWarBattleConfirmationWindow::Setup(const WarModelEnemyPlayerInfo& enemy, bool inBattle)
{
    enemyDetailInfo = enemy;
    isInBattle = inBattle;
    SetUISelfInfo();
    SetUIEnemyInfo();
    // The start caption and the option to let others join belong to a new battle. A battle that is
    // already being fought shows the join caption instead.
    UIUtility::SetActiveObjects({startLabel, allowJoinRoot}, !isInBattle);
    SetActive(battleJoinLabel, isInBattle);
}

void UIWarBattleConfirmationWindow::SetUISelfInfo()
{
    const WarModel& war = WarModel::Get();
    selfSide->ShowGroup(war.AllyGroup);
    selfSide->ShowPlayer(UserInfoModel::Get().Name, war.SelfWinCount, war.SelfLoseCount, war.SelfRanking);
    SetLabelText(selfScoreLabel, std::to_string(war.SelfScore));
    // The label takes unsigned numbers. With 4 attacks of at most 3, the clamp gives 3 - 3 = 0,
    // where a plain 3 - 4 would show up as a huge number.
    ShowRemaining(battleTimesRemaingLabel, war.AttackCountMax - std::min(war.AttackCount, war.AttackCountMax),
        war.AttackCountMax);
    // Without WarData there is no member count to compare with, and the label keeps its text.
    if (war.WarData) ShowRemaining(currentplayerConnecting, war.NumOfPlayersHasJoined, war.WarData->groupMemberCount);
    UpdateSelfIcon();
    ShowSelfTeam();
    std::vector<Effect> effects;
    // Field effects of the player are marked as buffs here, while SetUIEnemyInfo marks those of
    // the enemy as the opposite.
    for (const WarFieldEffectInfo& effect : war.SelfFieldEffectInfoList)
        effects.push_back({effect.ActiveSkill(), true});
    selfSide->ShowEffects(war.AllyGroup, std::move(effects));
}

void UIWarBattleConfirmationWindow::UpdateSelfIcon() { selfSide->ShowIcon(ChatLogModel::GetChatLog().SelfIconData); }

void UIWarBattleConfirmationWindow::ShowSelfTeam()
{
    // The formation stays in a local until Setup returns. The deck cell copies the team, so the
    // pointer isn't needed after that.
    const BattleFormation formation = WarModel::Get().GetAttackFormation();
    if (const BattleFormationTeam* team = formation.GetActiveFormation())
        selfSide->Deck().Setup(team, TeamEditMode::WarAtk);
    else
        selfSide->Deck().SetupAsEmpty();
}

void UIWarBattleConfirmationWindow::SetUIEnemyInfo()
{
    const WarModel& war = WarModel::Get();
    const WarModelEnemyPlayerInfo& enemy = enemyDetailInfo;
    // Looks for the field effect that this enemy defends. Either its cell or the label for no
    // effect is visible, not both.
    const auto defense =
        std::ranges::find(war.FieldEffects, enemy.DefensePlayerId, &WarFieldEffectInfo::DefensePlayerId);
    const bool defends = defense != war.FieldEffects.end();
    SetActive(enemyDefenesEffectCell, defends);
    SetActive(enemyNoEffectLabel, !defends);
    if (defends) enemyDefenesEffectCell->SetupEffect(*defense);

    enemySide->ShowGroup(war.EnemyGroup);
    enemySide->ShowPlayer(enemy.PlayerName, enemy.WinCount, enemy.LoseCount, enemy.Ranking);
    enemySide->ShowIcon(enemy.Icon);
    ShowRemaining(enemyCharacterRemainingLabel, enemy.AliveCharacterCount, enemy.TotalCharacterCount);
    ShowEnemyTeam();
    std::vector<Effect> effects;
    // The effect with the code FensePassiveId is left out of the list.
    for (const WarFieldEffectInfo& effect : enemy.WarFieldEffectInfoList)
        if (effect.PassiveCode != war.FensePassiveId) effects.push_back({effect.ActiveSkill(), false});
    enemySide->ShowEffects(war.EnemyGroup, std::move(effects));
}

void UIWarBattleConfirmationWindow::ShowEnemyTeam()
{
    const WarModelEnemyPlayerInfo& enemy = enemyDetailInfo;
    const FormationHpList hpList = enemy.GetCharacterHpData();
    const auto& teams = enemy.DefenseFormationTeams;
    // Picks the first team with a living member. If team 0 is beaten and team 1 is not, the index
    // is 1 and selects the power at the same place in TeamBPList. If no team qualifies, the deck
    // gets a null pointer and shows its defeated state.
    const auto team = std::ranges::find_if(teams, [&](const auto& one) { return HasSurvivor(one, hpList); });
    const auto index = static_cast<std::size_t>(team - teams.begin());
    // A power of 0 stands in for a missing entry and makes the deck compute the value itself.
    enemySide->Deck().Setup(team != teams.end() ? &*team : nullptr, TeamEditMode::EnemyView, hpList,
        index < enemy.TeamBPList.size() ? enemy.TeamBPList[index] : 0);

    // This must come after the deck's Setup, which sets up each cell anew and thereby shows the
    // level, hides the element and clears the effect count. For a beaten enemy the deck has no
    // cells, and the loop does nothing.
    for (const auto& cell : enemySide->Deck().GetAllCells()) {
        if (cell->SlotInfo.IsEmpty()) continue;
        cell->DisplayLevel(false, 0, false);
        cell->DisplayElement(true);
        const auto info = std::ranges::find(enemy.CharacterInfoList, cell->SlotInfo.Serial, &WarCharacterInfo::Serial);
        if (info != enemy.CharacterInfoList.end()) cell->ShowEffectCount(info->EffectCount);
    }
}

void UIWarBattleConfirmationWindow::OnClickStart()
{
    // Joining takes precedence: the option to let others in matters only when the player starts a
    // new battle.
    const Response answer = isInBattle        ? Response::join_battle
                            : allowBattlejoin ? Response::multi_start
                                              : Response::single_start;
    // Once the request has gone through, the question is answered, and clearing the flag keeps
    // Close from sending a cancellation afterwards. If it fails, the flag stays and closing still
    // declines.
    if (WarModel::Get().RequestStartBattle(answer)) isInBattle = false;
}

void UIWarBattleConfirmationWindow::Close()
{
    // The cancellation has to be decided before the base class closes the window, because it
    // depends on IsOpen.
    if (isInBattle && IsOpen()) WarModel::Get().RequestStartBattle(Response::cancel);
    FieldWindow::Close();
}

void UIWarBattleConfirmationWindow::OnClickAllowBreakIn()
{
    allowBattlejoin = !allowBattlejoin;
    SetActive(allowJoinMark, allowBattlejoin);
}

void UIWarBattleConfirmationWindow::OnClickAutoReorganizeSelfDeck()
{
    // The answer comes later, when the window may be closed or gone, so the callback that captures
    // `this` is bound to both conditions.
    Ask("DIC_WAR_MENU_DIALOG_AUTO_DECK", WhileAlive(WhileOpen(), [this] {
        WarModel::Get().SetRecommandTeamDeck();
        ShowSelfTeam();
    }));
}

void UIWarBattleConfirmationWindow::OnClickEditTeam()
{
    // The editor may change the attack formation, so the player's team is drawn again on return.
    // The rest of the dialog is left as it is.
    LeaveForTeamEditor(
        *this,
        [](CharacterWindow& editor) {
            editor.ShowWarAttackFormation(WarModel::Get().GetAttackFormation(), TeamEditMode::WarAtk);
        },
        [this] { ShowSelfTeam(); });
}

void UIWarBattleConfirmationWindow::OnClickAllyGroupList()
{
    // Close also declines a battle that the player was asked to join, so looking at a member list
    // gives up that request.
    Close();
    WarModel::Get().RequestGroupMemberInfo(WarModel::Get().AllyGroup.ID);
}

void UIWarBattleConfirmationWindow::OnClickEnemyGroupList()
{
    Close();
    WarModel::Get().RequestGroupMemberInfo(WarModel::Get().EnemyGroup.ID);
}

void UIWarBattleConfirmationWindow::OnClickEnemyTeamView()
{
    // The lambda owns a copy of the enemy record and so doesn't depend on this window while the
    // view is being set up.
    WindowManager::CreateAndOpen<UITeamFormationViewWindow>([enemy = enemyDetailInfo](UITeamFormationViewWindow& view) {
        view.Setup(enemy.DefenseFormationTeams, enemy.GetCharacterHpData(), enemy.TeamBPList);
        view.SetupCharaCountLabel(true, enemy.AliveCharacterCount, enemy.TotalCharacterCount);
    });
}

} // namespace yondel
