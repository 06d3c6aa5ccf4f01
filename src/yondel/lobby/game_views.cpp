/*
 * Fills the widgets that describe a game from its row in the master data. The list cell is itself
 * a panel with a selection mark added, so both show a game through the same method. The panel
 * keeps the row it last showed, and its reward button uses that row.
 */
#include "yondel/lobby/game_views.h"

#include "core/widget_utility.h"
#include "masterdata/helpers/world_table_helper.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/lobby/game_select_window.h"
#include "yondel/lobby/yondel_battle_model.h"

namespace yondel {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

void UIYondelBattleDifficultyIcon::Setup(const YondelBattleGameData& gameData)
{
    // Only PvE games show their difficulty as text; the others get a placeholder, though colour
    // and sprite still follow the difficulty.
    const bool isGraded = gameData.gameType == YondelBattleGameType::PvE;
    SetLabelText(difficultyLabel,
        isGraded ? YondelBattleModel::GetDifficultyText(gameData.difficulty) : TextOf("DIC_CMN_EMPTY_NUM"));
    const Color colors[] = {
        easyLabelOutlineColor, normalLabelOutlineColor, hardLabelOutlineColor, extraLabelOutlineColor};
    const auto grade = std::size_t(gameData.difficulty);
    // The difficulty serves as an index: 2 takes the third colour, the one for hard, while 4 or
    // more lies outside the array and gives white.
    difficultyLabel->SetEffectColor(grade < std::size(colors) ? colors[grade] : Color{1, 1, 1, 1});
    UIUtility::SetSprite(backSprite, YondelBattleModel::GetDifficultySpriteName(gameData.difficulty), true);
}

YondelBattleGamePanel::YondelBattleGamePanel() = default;

void YondelBattleGamePanel::Show(Row<YondelBattleGameData> shown)
{
    if (!shown) return;
    game = shown;
    const bool isPvP = game->gameType == YondelBattleGameType::PvP;
    UIUtility::SetSprite(gameTypeSprite, isPvP ? "qvx_pvp_img" : "qvx_pve_img", true);
    if (difficultyIcon) difficultyIcon->Setup(*game);
    SetLabelText(gameNameLabel, game->GameName());
    const auto map = BlockDataTableHelper::GetBlockDataByAreaCodeAndBlockId(game->areaCode, game->blockCode);
    SetLabelText(gameMapLabel, std::string(OrEmpty(map).blockName));
    // A PvP game passes its maximum twice, so with a maximum of 3 the text receives 3 and 3; other
    // games pass minimum and maximum.
    SetLabelText(
        gamePlayerCountLabel, isPvP ? TextOf("DIC_Qvx_MENU_ITEM_PLAYER_PVP_COUNT", game->maxPlayer, game->maxPlayer)
                                    : TextOf("DIC_Qvx_MENU_ITEM_PLAYER_COUNT", game->minPlayer, game->maxPlayer));
    SetLabelText(requiredStaminaLabel, std::to_string(game->energyCost));
    SetLabelText(gameDesriptionLabel, std::string(game->description));
}

void YondelBattleGamePanel::OnClickShowReward()
{
    if (game) WindowManager::CreateAndOpen<&YondelBattleGameRewardWindow::SetUp>(game->rewardCode);
}

void UIYondelBattleGameCell::Setup(Row<YondelBattleGameData> gameData, bool isSelected)
{
    // A null row leaves the panel's contents alone, but the mark below is still updated.
    Show(gameData);
    SetActive(selectedRootObj, isSelected);
}

} // namespace yondel
