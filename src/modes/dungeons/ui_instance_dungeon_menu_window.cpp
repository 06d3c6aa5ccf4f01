/*
 * Extends the shared dungeon menu for one instance dungeon: it draws the player's deck, limits how
 * often the room list can be refreshed, and leads to team editing, quick joining, the shop and the
 * enemy list. ShowDeck runs on every reload and again whenever a formation is saved or received,
 * so the deck fills in once the data exists. The click handlers do nothing while dungeonData is
 * null.
 */
#include "modes/dungeons/ui_instance_dungeon_menu_window.h"

#include "battle/formations/battle_formation_model.h"
#include "characters/menu/character_window.h"
#include "core/settings/game_settings_helper.h"
#include "modes/bosses/ui_daily_boss_character_cell.h"
#include "modes/dungeon_models.h"
#include "modes/dungeons/rooms/room_list.h"
#include "modes/dungeons/ui_instance_dungeon_enemy_list_window.h"
#include "shop/ui_shop_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIInstanceDungeonMenuWindow::OnAppear()
{
    DungeonMenu::OnAppear();
    InstanceDungeonModel& model = InstanceDungeonModel::Get();
    Hear(model.OnUpdateInstanceDungeonList,
        [this] { RestRefreshButton(GameSettingsHelper::InstanceDungeonRoomListRefreshCountdown); });
    Hear<&Menu::ShowDeck>(model.OnSaveBattleFormationData);
    Hear<&Menu::ShowDeck>(BattleFormationModel::Get().OnReceiveInfo);
    // Zero seconds skips the countdown loop, so the button starts out enabled with its normal
    // label.
    RestRefreshButton(0);
}

void UIInstanceDungeonMenuWindow::Reload()
{
    DungeonMenu::Reload();
    // With no team to draw yet, asks for it; OnReceiveInfo then calls ShowDeck again.
    if (!ShowDeck()) BattleFormationModel::RequestInfo();
}

bool UIInstanceDungeonMenuWindow::ShowDeck()
{
    const auto formation =
        dungeonData ? InstanceDungeonModel::Get().teams.StoredOrAdopted(dungeonData->dungeonId, "") : std::nullopt;
    if (!formation) return false;
    deck.Fill(formationGrid, rootCharacterItem, formation->GetActiveFormation()->FormationSlots,
        [](UIDailyBossCharacterCell& cell, const BattleFormationSlot& slot) { cell.SetUp(slot.InventoryInfo()); });
    return true;
}

void UIInstanceDungeonMenuWindow::RestRefreshButton(int seconds)
{
    // A countdown left running beside the new one would also write the label and could enable the
    // button too early.
    countdown.Stop();
    countdown = StartRoutine(RefreshButtonCountdown(seconds));
}

Routine UIInstanceDungeonMenuWindow::RefreshButtonCountdown(int seconds)
{
    refreshButton->SetEnabled(false);
    while (seconds > 0) {
        // Decrements before showing: 3 seconds read as 2, 1 and 0, one second each, before the
        // button returns.
        refreshButtonLabel->SetText(std::to_string(--seconds));
        co_await Seconds(1);
    }
    refreshButton->SetEnabled(true);
    SetTextKey(refreshButtonLabel, "DIC_GUILD_UPDATE");
}

void UIInstanceDungeonMenuWindow::OnClickRefreshButton()
{
    if (dungeonData && countdown.Done()) roomList->Setup(dungeonData->code);
}

void UIInstanceDungeonMenuWindow::OnClickTeamEditButton()
{
    ModeTeam& teams = InstanceDungeonModel::Get().teams;
    const auto formation = dungeonData ? teams.Stored(dungeonData->dungeonId) : std::nullopt;
    if (!formation) return;
    teams.BeginEdit(dungeonData->dungeonId, "");
    // The formation and the boss name are copied into the callback, so it depends on neither this
    // call nor the row.
    EditTeam([formation, boss = std::string(dungeonData->bossName)](
                 CharacterWindow& window) { window.ShowInstanceDungeonFormation(*formation, boss); });
}

void UIInstanceDungeonMenuWindow::OnClickQuickButton()
{
    if (!dungeonData) return;
    // Captures the row instead of the window, so the join does not read dungeonData after the
    // player has answered.
    AskForTicket([dungeon = dungeonData] { InstanceDungeonModel::Get().RequestJoinInstanceDungeon(*dungeon, 0, ""); });
}

void UIInstanceDungeonMenuWindow::OnClickPointShopButton()
{
    constexpr std::uint32_t category = 47;
    if (!dungeonData) return;
    Close();
    WindowManager::CreateAndOpen<UIShopWindow>([comeBack = ComeBack()](UIShopWindow& shop) {
        shop.SetUp(GameSettingsHelper::DungeonShopCode, category, {}, {});
        shop.SetWayBack(comeBack);
    });
}

void UIInstanceDungeonMenuWindow::OnClickEnemyInfo()
{
    if (dungeonData) WindowManager::CreateAndOpen<&UIInstanceDungeonEnemyListWindow::Setup>(dungeonData);
}

} // namespace yondel
