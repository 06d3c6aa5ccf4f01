/*
 * Holds the player's progress in one tower at a time and exchanges requests and replies about it
 * with the server. A request goes out through a PendingRequest, and the handler of its reply ends
 * that wait before it raises an event with the result code or opens the selection window. Progress
 * in a reply is stored in Current before the event, because listeners read it from there. The
 * picked floor is kept for each tower type outside Current, which is built anew from such replies.
 */
#include "modes/tower/tower_manager.h"

#include "core/player_prefs.h"
#include "core/settings/stored_lists.h"
#include "modes/shared/ranking_source.h"
#include "modes/tower/ui_tower_menu.h"
#include "modes/tower/ui_tower_select_window.h"
#include "protocol/battle.h"
#include "protocol/raids.h"
#include "social/chat/chat_log_model.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

using CheckedTowers = TzemvoJsonSerializationList<std::uint32_t>;

void AddSystemLogTowerStart() { ChatLogModel::GetChatLog().AddSystemLog(TextOf("DIC_CHAT_SYSTEM_TOWER_START")); }

RankingRows PlayersOf(const A2C_response_tower_user_ranking& reply)
{
    return RankingRowsOf(reply.rankdata, [](const auto& line) {
        RankingRow row = RankingRow::OfPlayer(line.rank, line.accountid, line.name, line.total_score, line.guildinfo);
        // A line with floor 0 keeps its detail text empty instead of naming a floor that doesn't
        // exist.
        if (line.clear_floor != 0) row.Detail = TextOf("DIC_TOWERMENU_RANKING_CLEAR_FLOOR", line.clear_floor);
        return row;
    });
}

RankingRows GuildsOf(const A2C_response_tower_guild_ranking& reply)
{
    return RankingRowsOf(reply.rankdata,
        [](const auto& line) { return RankingRow::OfGuild(line.rank, line.total_score, line.guildinfo); });
}

} // namespace

TowerManager::TowerManager()
    : rankings(
          RankingSourceOf<C2A_request_tower_user_ranking_range, C2A_request_tower_user_ranking_select, &PlayersOf>(),
          RankingSourceOf<C2A_request_tower_guild_ranking_range, C2A_request_tower_guild_ranking_select, &GuildsOf>())
{
}

void TowerManager::Listen()
{
    Hear<&TowerManager::RcvTowerPlayerData, &TowerManager::RcvTowerBattleStart, &TowerManager::RcvTowerSkipFloor,
        &TowerManager::OpenTowerSelectWindow>();
    // The server may start the battle without a reply.
    Hear<A2C_battle_initialize>([this](const auto&) { awaitedStart.End(); });
}

void TowerManager::FinalizeManager()
{
    // Ends every wait before the receiver goes. A wait that no reply can end any more would later
    // be reported as a communication error.
    for (PendingRequest* request : {&awaitedData, &awaitedStart, &awaitedTowers}) request->End();
    OnRemoveReceiver();
}

void TowerManager::OpenTowerMenu(std::uint32_t towerEventCode)
{
    WindowManager::CreateAndOpen<&UITowerMenu::SetUp>(towerEventCode);
}

void TowerManager::OpenMenuOfCurrentTower() const
{
    if (Current) OpenTowerMenu(std::uint32_t(Current->Type));
}

void TowerManager::RequestOpenTowerSelectWindow() { awaitedTowers.SendOrTell(C2A_request_tower_open_in_session{}); }

void TowerManager::OpenTowerSelectWindow(const A2C_response_tower_open_in_session& reply)
{
    // End tells whether a request was still waiting, so a reply that nobody waits for opens no
    // window.
    if (awaitedTowers.End()) WindowManager::CreateAndOpen<&UITowerSelectWindow::Setup>(reply.schedules);
}

std::vector<std::uint32_t> TowerManager::GetCheckedTowerList()
{
    const std::string stored = YondelPlayerPrefs::GetString(TOWER_CHECKED_TOWER_PREFS_KEY);
    // Nothing is stored until the first tower is checked, and an empty text is not parsed.
    return stored.empty() ? std::vector<std::uint32_t>{} : FromText<CheckedTowers>(stored).m_Target;
}

void TowerManager::AddCheckedTowerList(std::uint32_t towerCode)
{
    std::vector<std::uint32_t> towers = GetCheckedTowerList();
    // Keeps each code once and leaves the stored text alone when there is nothing to add.
    if (std::ranges::count(towers, towerCode)) return;
    towers.push_back(towerCode);
    YondelPlayerPrefs::SetString(TOWER_CHECKED_TOWER_PREFS_KEY, ToText(CheckedTowers{towers}));
}

Row<TowerFloorData> TowerManager::GetCurrentFloorData() const
{
    // FloorCode is 0 when the progress came from a tower that the master data lacks. There is no
    // floor to play then, whatever floor was picked.
    return Current && Current->FloorCode != 0 ? Current->FloorData() : nullptr;
}

void TowerManager::SelectFloor(std::uint32_t floor)
{
    // Picking the next floor is stored as 0, so that the selection follows the player's progress.
    // If FloorCode is 7 and the player picks 7, the selected floor becomes 8 once the server sends
    // 8; a stored 7 would stay behind in a repeatable tower.
    if (Current) selectedFloor[Current->Type] = Current->PickedFloor = floor == Current->FloorCode ? 0 : floor;
}

void TowerManager::SetCurrent(const tower_playerdata_struct& data)
{
    Current.emplace(data);
    // The new object starts without a picked floor, so the remembered one is put back. A type
    // without an entry yields 0, which means none.
    Current->PickedFloor = selectedFloor[Current->Type];
}

void TowerManager::RequestTowerPlayerData(std::uint32_t towerEventCode)
{
    awaitedData.SendOrTell(C2A_request_tower_playerdata{towerEventCode});
}

void TowerManager::RcvTowerPlayerData(const A2C_response_tower_playerdata& reply)
{
    awaitedData.End();
    if (reply.result == enum_result_state::success)
        SetCurrent(reply.towerdata);
    else
        Current.reset();
    // Comes last, since the menu reads Current as soon as it hears this.
    OnCompleteRcvTowerPlayerData(reply.result);
}

void TowerManager::RequestTowerBattleStart(std::uint32_t towerEventCode, const battleformation_struct& formation)
{
    AddSystemLogTowerStart();
    // Both kinds of battle start and the floor skip share awaitedStart, so the reply to any of
    // them, or the beginning of a battle, ends the wait.
    awaitedStart.SendOrTell(C2A_request_tower_battlestart_customteam{towerEventCode, formation});
}

void TowerManager::RequestTowerSelectedFloorBattleStart(
    std::uint32_t towerEventCode, std::uint32_t floor, const battleformation_struct& formation)
{
    AddSystemLogTowerStart();
    awaitedStart.SendOrTell(C2A_request_tower_select_floor_start{towerEventCode, floor, formation});
}

void TowerManager::RcvTowerBattleStart(const A2C_response_tower_battlestart& reply)
{
    awaitedStart.End();
    OnTowerBattleStart(reply.result);
}

void TowerManager::RequestTowerFloorSkip(std::uint32_t towerEventCode, std::uint32_t skipFloorCount)
{
    AddSystemLogTowerStart();
    awaitedStart.SendOrTell(C2A_request_tower_skip_floor{towerEventCode, skipFloorCount});
}

void TowerManager::RcvTowerSkipFloor(const A2C_response_tower_skip_floor& reply)
{
    awaitedStart.End();
    // Replaces the progress before the event, so that listeners already see the floor reached by
    // the skip.
    SetCurrent(reply.towerdata);
    OnTowerSkipFloor(reply.result);
}

std::string TowerManager::GetErrorMessage(std::uint32_t result)
{
    using namespace enum_result_state;
    constexpr std::pair<std::uint32_t, std::string_view> keys[] = {
        {error_tower_mastercode, "DIC_TOWERMENU_ERROR_MASTERCODE"},
        {error_tower_no_playerdata, "DIC_TOWERMENU_ERROR_CHARACTER"},
        {error_tower_set_party_character, "DIC_TOWERMENU_ERROR_CHARACTER"},
        {error_tower_use_character_limit, "DIC_TOWERMENU_ERROR_LIMIT"},
        {error_tower_all_character_dead, "DIC_TOWERMENU_ERROR_ALL_DEAD"},
        {error_tower_all_enemy_dead, "DIC_TOWERMENU_ERROR_ENEMY_DEAD"},
        {error_tower_schedule, "DIC_TOWERMENU_ERROR_SCHEDULE"}};
    // The table is short enough to search in order. Two codes share the text about characters, and
    // a code that isn't listed gets the text for unknown errors.
    for (const auto& [code, key] : keys)
        if (code == result) return TextOf(key);
    return TextOf("DIC_TOWERMENU_ERROR_UNKNOWN");
}

} // namespace yondel
