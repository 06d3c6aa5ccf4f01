#pragma once
#include "modes/shared/mode_team.h"
#include "modes/shared/pending_request.h"
#include "modes/shared/ranking_requests.h"
#include "modes/tower/tower_data.h"
#include "net/hearing.h"
#include "protocol/raids_forward.h"

#include <map>

namespace yondel {

/// The towers: the current tower, the player's teams, and the requests. A `towerEventCode` is a TowerType.
class TowerManager : public ManagerBase<TowerManager>, public Listening {
public:
    static constexpr const char *TOWER_PLAYER_PREFS_KEY = "tower.formation",
                                *TOWER_CHECKED_TOWER_PREFS_KEY = "tower.checkedTower";
    TowerManager();
    void InitializeManager() { OnSetupReceiver(); }
    void FinalizeManager();

    static void OpenTowerMenu(std::uint32_t towerEventCode);
    /// Does nothing without a current tower.
    void OpenMenuOfCurrentTower() const;
    void RequestOpenTowerSelectWindow();
    /// The towers that the player has opened from the selection window.
    static std::vector<std::uint32_t> GetCheckedTowerList();
    static void AddCheckedTowerList(std::uint32_t towerCode);

    /// From the server's last reply; none after a refusal.
    std::optional<TowerStructData> Current;
    Row<TowerData> CurrentTowerData() const { return Current ? Current->TowerData : nullptr; }
    Row<TowerFloorData> GetCurrentFloorData() const;
    std::size_t GetTowerCharacterCount() const { return Current ? Current->TowerCharacterList.size() : 0; }
    /// The selection is remembered for each type of tower.
    void SelectFloor(std::uint32_t floor);

    // The events bring the result of each request; GetErrorMessage has its text.
    void RequestTowerPlayerData(std::uint32_t towerEventCode);
    void RequestTowerBattleStart(std::uint32_t towerEventCode, const battleformation_struct& formation);
    void RequestTowerSelectedFloorBattleStart(
        std::uint32_t towerEventCode, std::uint32_t floor, const battleformation_struct& formation);
    void RequestTowerFloorSkip(std::uint32_t towerEventCode, std::uint32_t skipFloorCount);
    Event<std::uint32_t> OnCompleteRcvTowerPlayerData, OnTowerBattleStart, OnTowerSkipFloor;
    static std::string GetErrorMessage(std::uint32_t result);

    /// For `rankings` and `teams`, keys are the codes of towers.
    RankingRequests rankings;
    ModeTeam teams{TOWER_PLAYER_PREFS_KEY, ModeTeam::Needs::Anybody};
    /// Called by the team editor.
    void InvokeSaveBattleFormation(const BattleFormation& formation) const { teams.SaveEdited(formation); }

private:
    void Listen() override;
    void RcvTowerPlayerData(const A2C_response_tower_playerdata& reply);
    void RcvTowerBattleStart(const A2C_response_tower_battlestart& reply);
    void RcvTowerSkipFloor(const A2C_response_tower_skip_floor& reply);
    void OpenTowerSelectWindow(const A2C_response_tower_open_in_session& reply);
    void SetCurrent(const tower_playerdata_struct& data);

    std::map<TowerType, std::uint32_t> selectedFloor;
    PendingRequest awaitedData, awaitedStart, awaitedTowers;
};

} // namespace yondel
