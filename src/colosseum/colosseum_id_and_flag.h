#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "protocol/enums.h"
#include "protocol/structs.h"

#include <optional>

namespace yondel {

class CharacterInventoryInfo;

struct ColosseumFormation;
struct ColosseumFormationTeam;

/// What is known of one battle until the next Refresh.
struct ColosseumBattleValues {
    // What was asked for.
    std::uint32_t TargetAccountID = 0, NpcTeamId = 0, RegulationId = 0, TowerLevel = 0, SelectMapID = 0;
    std::string Password;      // in no log
    bool aiAlreadySet = false; // the kind of battle is fixed
    bool isEventBattle = false;

    // What the battle server has said.
    std::uint32_t ColosseumInstanceID = 0, BattleCode = 0;
    std::uint32_t TeamID = 0; // 1 or 2
    std::uint64_t ColosseumStartDate = 0;
    bool IsAlreadyStart = false;
    std::uint32_t PlayerScore = 0, EnemyScore = 0; // broken towers
    /// Only the first one counts.
    std::optional<colosseum_result_struct> Result;
};

/// The present battle, and what outlasts it.
class ColosseumIDAndFlag : public ColosseumBattleValues {
public:
    static constexpr std::size_t MaxSlotnum = 10;

    void Refresh() { static_cast<ColosseumBattleValues&>(*this) = {}; }
    /// After a Refresh still that of the last battle.
    enum_colosseum_type::type ColosseumType() const { return colosseumType; }
    /// Only the first after a Refresh counts.
    void SetColosseumType(enum_colosseum_type::type type);
    std::uint32_t GetEnemyTeamID() const { return 3 - TeamID; }

    bool ShouldShowTieBreakMenu() const { return Result && Result->reason == enum_colosseum_result_reason::total_hp; }
    // In percent.
    std::uint32_t SelfTowerHpRatio() const;
    std::uint32_t OpponentTowerHpRatio() const;

    colosseum_playerinformation_struct PlayerInfo, EnemyInfo;
    std::vector<colosseum_use_team_struct> PlayerTeamInfo, EnemyTeamInfo;
    std::vector<colosseum_deck_struct> PlayerDeck, EnemyDeck;
    std::string PreviousPassword;
    /// When the battle began whose replay is shared once the player is back in the field; 0: none.
    std::uint64_t KeepColosseumStartDate = 0;

    bool RetryFlag = false, RetryIsLimitParam = false;
    std::uint32_t RetrySeasonId = 0;
    std::int32_t RetryStamina = 0, RetryMaxStamina = 0;

    // The deck of a season that lends its characters. The device keeps it.
    const std::vector<std::uint64_t>& SelectDuelTeam() const { return selectDuelTeaminfo.SelectDuelTeam; }
    void UpdateSelectDuelSeasonId(std::uint64_t seasonId) { selectDuelTeaminfo.SelectDuelSeasonId = seasonId; }
    void UpdateSelectDuelTeam(const ColosseumFormationTeam& formation);
    bool IsFullSelectDuelTeam() const;
    /// Slot by slot; an empty one has code 0.
    std::vector<Shared<CharacterInventoryInfo>> GetSelectDuelTeamInventoryList(std::uint64_t regulationId) const;
    ColosseumFormation CreateSelectDuelsFormation(std::uint64_t regulationId) const;
    void Save() const;
    /// One that was picked for another season is dropped.
    void Load(std::uint64_t seasonId);

private:
    struct SelectDuelTeamInfo {
        std::uint64_t SelectDuelSeasonId = 0;
        std::vector<std::uint64_t> SelectDuelTeam = std::vector<std::uint64_t>(MaxSlotnum);
        void Fields(auto& f) { f("SelectDuelSeasonId", SelectDuelSeasonId), f("SelectDuelTeam", SelectDuelTeam); }
    };

    enum_colosseum_type::type colosseumType = enum_colosseum_type::unknown;
    SelectDuelTeamInfo selectDuelTeaminfo;
};

} // namespace yondel
