/*
 * Registers the windows, cells and shared widgets of the game modes in one pass, started by
 * RegisterModeComponents. RegisterFor names the WindowIndex to which a window class belongs and
 * lists the cells and views that go with it; RegisterComponent takes classes without such an
 * index. Raids, bosses and the tower have local functions here, while enigma, dungeons, fishing
 * and war bring their own through their headers.
 */
#include "modes/register.h"

#include "items/icons/ui_item_data_icon.h"
#include "modes/bosses/legendary/legendary_boss_party_preparation_window.h"
#include "modes/bosses/legendary/ui_legendary_boss_reward_window.h"
#include "modes/bosses/ui_boss_ranking_panel.h"
#include "modes/bosses/ui_daily_boss_character_cell.h"
#include "modes/bosses/ui_daily_boss_menu.h"
#include "modes/bosses/ui_daily_boss_ranking_history_window.h"
#include "modes/buffs/zumbrel_buffs.h"
#include "modes/dungeons/register.h"
#include "modes/enigma/register.h"
#include "modes/fishing/register.h"
#include "modes/raids/field/ui_raid_battle_confirm_window.h"
#include "modes/raids/field/ui_raid_battle_feed_window.h"
#include "modes/raids/raid_widgets.h"
#include "modes/raids/results/raid_history_windows.h"
#include "modes/raids/results/raid_reward_windows.h"
#include "modes/raids/results/ui_raid_detail_window.h"
#include "modes/raids/ui_raid_boss_list_menu.h"
#include "modes/shared/ranking_list.h"
#include "modes/shared/reward_ladder.h"
#include "modes/tower/tower_floor_windows.h"
#include "modes/tower/ui_tower_menu.h"
#include "modes/tower/ui_tower_reward_window.h"
#include "modes/tower/ui_tower_select_window.h"
#include "modes/tower/ui_tower_table_cell.h"
#include "modes/war/register.h"
#include "ui/widgets.h"

#include "engine/ui/ui_popup_list.h"

namespace yondel {

namespace {

void RegisterRaids()
{
    using enum WindowIndex;
    RegisterFor<UIRaidBattleConfirmWindow>(RaidBattleConfirmWindow);
    // UIRaidJoinCounts is registered only here, although UIRaidBossListMenu has a field of that
    // type too. The list menu therefore also depends on this line.
    RegisterFor<UIRaidBattleFeedWindow, UIRaidJoinCounts>(RaidBattleFeedWindow);
    // The column is the menu's own template for a raid, whereas the layout of the weekly cell
    // comes from each boss's content.
    RegisterFor<UIRaidBossListMenu, UIRaidBossInfoColumn, UIRaidBossWeeklyCell>(RaidBossListMenu);
    RegisterFor<UIRaidDetailWindow, UIRaidBossPartsView, UIRaidBossPartsData>(RaidBossDetailWindow);
    RegisterFor<UIRaidScoreInfo>(RaidScoreInfoWindow);
    RegisterFor<UIRaidRewardDetail>(RaidRewardDetailWindow);
    RegisterFor<UIRaidGetReward>(RaidGetRewardWindow);
    RegisterFor<UIRaidWeeklyReward>(RaidWeeklyRwardWindow);
    RegisterFor<UIRaidBossHistoryWindow>(RaidBossHistoryWindow);
    RegisterFor<UIRaidWeeklyHistoryWindow>(RaidWeeklyHistoryWindow);
}

void RegisterBosses()
{
    // The ranking panel and its two score cells have no window index of their own.
    RegisterComponent<UIBossRankingPanel, UILegendaryBossAllPlayerScoreCell, UILegendaryBossAllPlayerScoreMemberCell>();
    RegisterFor<UIDailyBossMenu, UIDailyBossCharacterCell>(WindowIndex::DailyBossMenu);
    RegisterFor<UIDailyBossRankingHistoryWindow, UIDailyBossRankingHistoryBossList,
        UIDailyBossRankingHistoryBossListCell>(WindowIndex::DailyBossRankingHistory);
    RegisterFor<UILegendaryBossRewardWindow>(WindowIndex::LegendaryBossRewardWindow);
    // The class and the enumerator share this name. With `using enum WindowIndex` in this
    // function, as in RegisterRaids, the plain name would mean the enumerator and could no longer
    // serve as the type argument, so the indices here are written with their scope.
    RegisterFor<LegendaryBossPartyPreparationWindow, LegendaryBossPartyMemberInfoCell>(
        WindowIndex::LegendaryBossPartyPreparationWindow);
}

void RegisterTower()
{
    using enum WindowIndex;
    // These grids and cells are registered without an index, apart from the tower windows below.
    RegisterComponent<UITowerFighterGrid, UITowerFloorDetailCharacterCell, UITowerRewardGrid>();
    RegisterFor<UITowerMenu, UITowerCharacterCell, UITowerTableCell, UITowerGridMobCell>(TowerMenu);
    RegisterFor<UITowerSelectWindow, UITowerSelectCell>(TowerSelectWindow);
    RegisterFor<UITowerBattleStartWindow>(TowerBattleStartWindow);
    RegisterFor<UITowerFloorDetailWindow>(TowerFloorDetailWindow);
    RegisterFor<UITowerRestrictedFloorDetailWindow>(TowerRestrictedFloorDetailWindow);
    RegisterFor<UITowerRewardWindow>(TowerRewardWindow);
}

} // namespace

void RegisterModeComponents()
{
    // BareRankingList adds no members to RankingList, but it is a type of its own and so needs its
    // own entry.
    RegisterComponent<RankingCell, RankingList, BareRankingList, RewardRow, RewardLadderCell, RewardLadder>();
    RegisterComponent<UIFieldZumbrelBuffList, UIZumbrelBuffIcon>();
    RegisterRaids();
    RegisterBosses();
    RegisterTower();
    RegisterEnigma();
    RegisterDungeons();
    RegisterFishing();
    RegisterWarAndArena();
}

} // namespace yondel
