/*
 * Runs the window in which the player picks a game for a quick match or a new room, and the window
 * that lists a game's rewards. The panel holds the selection: a tapped cell hands its game to the
 * panel, and refreshing the list makes the cells compare themselves with it again. Starting may
 * first show a stamina warning, then sends the quick match request or asks for a room key, whose
 * arrival opens the window for creating the room.
 */
#include "yondel/lobby/game_select_window.h"

#include "core/settings/game_config.h"
#include "items/icons/ui_item_data_icon.h"
#include "modes/shared/reward_row.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/lobby/rooms/room_create_window.h"
#include "yondel/lobby/yondel_battle_model.h"

namespace yondel {

using UIUtility::SetActive;

namespace {

// Returns a reference, because the toggle's handler writes the setting through it.
auto& WarnsOfLack() { return Config::GetGameConfig().YondelBattleShowStaminaLackDialog; }

} // namespace

YondelBattleGameSelectWindow::YondelBattleGameSelectWindow() = default;

void YondelBattleGameSelectWindow::OnAppear() { HideWhileOpen({WindowIndex::YondelBattleTopMenu}); }

void YondelBattleGameSelectWindow::SetupData(
    Games dataList, bool newIsQuickMatch, YondelBattleGameType, std::uint32_t newCurrentStaminaValue)
{
    isQuickMatch = newIsQuickMatch;
    currentStaminaValue = newCurrentStaminaValue;
    titleLabel->SetText(
        TextOf(isQuickMatch ? "DIC_INSTANCE_DUNGEON_MENU_QUICK_MATCH" : "DIC_Qvx_MENU_ITEM_ROOM_CREATE_") +
        TextOf("DIC_Qvx_MENU_ITEM_SELECT_GAME"));
    SetTextKey(startLabel, isQuickMatch ? "DIC_COLOSSEUMMENU_BUTTON_START" : "DIC_Qvx_MENU_ITEM_ROOM_CREATE_MORE");
    // Must come before Fill: the cells compare their game with the panel's, and `dataList` is
    // moved away there.
    gamePanel->Show(dataList.front());
    games.Fill(tableView, cellTemplate, std::move(dataList),
        [this](UIYondelBattleGameCell& cell, const Row<YondelBattleGameData>& game) {
            cell.Setup(game, game == gamePanel->Game());
            cell.onClickCell = [this](UIYondelBattleGameCell& tapped) { OnClickCell(tapped); };
        });
    SetActive(staminaLackDialogObj, false);
    if (staminaLackDialogShowToggle) staminaLackDialogShowToggle->SetValue(!WarnsOfLack(), false);
}

void YondelBattleGameSelectWindow::OnClickCell(UIYondelBattleGameCell& cell)
{
    gamePanel->Show(cell.Game());
    games.Refresh();
}

void YondelBattleGameSelectWindow::OnClickStart()
{
    // The lack of stamina only causes a warning. With 5 stamina and a cost of 10 the dialog opens,
    // and its yes button calls RquestStart without a second check; with warnings turned off the
    // request goes out at once.
    if (currentStaminaValue < RequiredStamina() && WarnsOfLack()) return SetActive(staminaLackDialogObj, true);
    RquestStart();
}

void YondelBattleGameSelectWindow::RquestStart()
{
    const auto game = gamePanel->Game();
    if (!game) return;
    YondelBattleModel& model = YondelBattleModel::Get();
    if (isQuickMatch) return model.RquestStartQuickMatch(game->code);
    // The game is captured now, so a different choice made before the key arrives doesn't change
    // the room's game.
    model.RequestRoomKey(
        [game] { WindowManager::CreateAndOpen<&YondelBattleRoomCreateWindow::SetupRoomCreateUI>(game); }, 0);
}

void YondelBattleGameSelectWindow::OnClickNoStaminaLackDialog() { SetActive(staminaLackDialogObj, false); }

/// A ticked toggle means that the player wants no more warnings.
void YondelBattleGameSelectWindow::OnClickStaminaLackDialogShowToggle()
{
    WarnsOfLack() = !staminaLackDialogShowToggle->Value();
}

YondelBattleGameRewardWindow::YondelBattleGameRewardWindow() = default;

void YondelBattleGameRewardWindow::SetUp(std::uint32_t rewardCode)
{
    RewardItems rewards;
    // Entries with code 0 or count 0 are skipped. If none remain, the object for "no rewards" is
    // shown instead.
    for (const auto& item : FindOrEmpty(Master().PartialData2->YondelBattleGameRewardTable, rewardCode).rewardItems)
        if (item.itemCode != 0 && item.count != 0) rewards.push_back({.code = item.itemCode, .count = item.count});
    SetActive(existRewardRootObj, !rewards.empty());
    SetActive(noRewardRootObj, rewards.empty());
    itemGrid->Show(rewards);
}

} // namespace yondel
