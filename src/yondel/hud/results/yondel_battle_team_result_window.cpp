/*
 * Lists the players of a battle with their scores, either as two teams or as one list. RequestOpen
 * registers a callback and then asks the battle manager for the results; the callback leads to the
 * private Setup, which sorts the entries into lists by game mode. Each list builds a cell for each
 * entry, and the cell looks up the player's yondel in the running battle to show its state. The
 * isInterval flag is handed down to the lists, where it selects the tags and the cell template.
 */
#include "yondel/hud/results/yondel_battle_team_result_window.h"

#include "masterdata/helpers/string_table_helper.h"
#include "ui/widgets.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/lobby/game_views.h"

namespace yondel {

UIYondelBattleTeamResultMemberCell::UIYondelBattleTeamResultMemberCell() = default;

void UIYondelBattleTeamResultMemberCell::Setup(const YondelBattleTeamMemberResultInfo& info)
{
    const yondelbattle_player_struct& player = info.player_Struct;
    ShowPlayer(player.worldid, player.name, player.equipment_badgecode);
    const auto show = [](const Ref<UILabel>& label, std::uint32_t number) {
        UIUtility::SetLabelText(label, std::to_string(number));
    };
    show(killLabel, info.Kill.count);
    show(deathLabel, info.Dead.count);
    show(surppotLabel, info.Help.count);
    // Two kinds of objective share one number: 2 destroyed objects and 3 conquered areas show as
    // 5.
    show(objLabel, info.ObjectKill.count + info.ConquestArea.count);
    show(scoreLabel, info.ScoreTotal);
    // Has to follow the score above, because it overwrites that label for a player who has left.
    if (player.connected == 0) UIUtility::SetLabelText(scoreLabel, "--");
    ShowStatus(player);
}

void UIYondelBattleTeamResultMemberCell::ShowStatus(const yondelbattle_player_struct& player)
{
    const auto show = [this](const std::string& text, bool isDead) {
        UIUtility::SetLabelText(statusLabel, text);
        // The color is set in both cases, so that a label that was red for a dead player does not
        // stay red.
        UIUtility::SetLabelColor(statusLabel, isDead ? Color(statusLabelDeadColor) : Color());
    };
    // Checked first because it needs only the player's record, so it also works when no battle is
    // running.
    if (player.connected == 0) return show(TextOf("DIC_Qvx_PLAYER_RETIRED"), true);
    const auto& battle = YondelBattleManager::GetInstance();
    const auto* yondel = battle ? battle->GetFieldPlayerYondelByAccountId(player.accountid) : nullptr;
    if (!yondel || !yondel->BattleData) return show("", false);
    // The state of the other team's players is not revealed. The battle cannot be null here, since
    // a yondel was found through it.
    if (yondel->BattleData->TeamId != battle->SelfTeamID) return show("?", false);
    const bool isDead = yondel->IsDead();
    show(TextOf(isDead ? "DIC_Qvx_STATUS_RESPAWNING" : "DIC_Qvx_STATUS_ALIVE"), isDead);
}

YondelBattleTeamResultMemberList::YondelBattleTeamResultMemberList() = default;

void YondelBattleTeamResultMemberList::Setup(
    const std::vector<const YondelBattleTeamMemberResultInfo*>& infoList, bool isInterval)
{
    UIUtility::SetActive(intervalTags, isInterval);
    UIUtility::SetActive(resultTags, !isInterval);
    // The entries are dereferenced without a check, so the list must not contain null pointers.
    displayingCells.Refill(table, isInterval ? intervalCellTemplate : resultCellTemplate, infoList,
        [](UIYondelBattleTeamResultMemberCell& cell, const auto* info) { cell.Setup(*info); });
}

using Self = YondelBattleTeamResultWindow;

Self::YondelBattleTeamResultWindow() = default;

void Self::RequestOpen(bool isInterval)
{
    const auto& battle = YondelBattleManager::GetInstance();
    if (!battle) return Close();
    // Registered before the request is sent, so that the answer finds its receiver. The lambda
    // keeps isInterval for that later call.
    battle->onRecvIntervalTeamResult.SetOnly(
        WhileOpen(), [this, isInterval](const InfoList& infoList) { Setup(infoList, isInterval); });
    battle->RequestTeamResult();
}

void Self::Setup(const InfoList& infoList, bool isInterval)
{
    const auto& battle = YondelBattleManager::GetInstance();
    const YondelBattleGameData& game = OrEmpty(battle ? battle->CurrentGameData : nullptr);
    using Mode = YondelBattleGameMode;
    // In these modes the players are not shown as two opposing teams.
    const bool isOneList =
        game.gameMode == Mode::Boss || game.gameMode == Mode::FreeForAll || game.gameMode == Mode::ShootingRange;
    UIUtility::SetActive(allyMemberList, !isOneList);
    UIUtility::SetActive(enemyMemberList, !isOneList);
    UIUtility::SetActive(singleMemberList, isOneList);
    // These point into infoList instead of copying it, so they are valid only as long as that
    // vector lives and is not resized.
    std::vector<const YondelBattleTeamMemberResultInfo*> allies, enemies;
    // With one list everybody goes into allies, even an entry whose isAlly is false, and that
    // vector then fills singleMemberList.
    for (const auto& info : infoList) (isOneList || info.isAlly ? allies : enemies).push_back(&info);
    (isOneList ? singleMemberList : allyMemberList)->Setup(allies, isInterval);
    if (!isOneList) enemyMemberList->Setup(enemies, isInterval);
    gameTitlelabel->SetText(game.GameName());
    difficultyIcon->Setup(game);
}

} // namespace yondel
