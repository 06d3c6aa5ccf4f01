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

/// The values of one battle; a Refresh clears them.
struct ColosseumBattleValues {
    // The values that the player requested the battle with.
    std::uint32_t TargetAccountID = 0, NpcTeamId = 0, RegulationId = 0, TowerLevel = 0, SelectMapID = 0;
    std::string Password;      // must not be logged
    bool aiAlreadySet = false; // the battle's type is set, and can't change until the next Refresh
    bool isEventBattle = false;

    // These values come from the battle server.
    std::uint32_t ColosseumInstanceID = 0, BattleCode = 0;
    std::uint32_t TeamID = 0; // 1 or 2
    std::uint64_t ColosseumStartDate = 0;
    bool IsAlreadyStart = false;
    std::uint32_t PlayerScore = 0, EnemyScore = 0; // broken towers
    /// The first result that the server sent; later ones are ignored.
    std::optional<colosseum_result_struct> Result;
};

/// The state of the current battle, and values that outlast it.
class ColosseumIDAndFlag : public ColosseumBattleValues {
public:
    static constexpr std::size_t MaxSlotnum = 10;

    void Refresh() { static_cast<ColosseumBattleValues&>(*this) = {}; }
    /// A Refresh keeps the type of the last battle.
    enum_colosseum_type::type ColosseumType() const { return colosseumType; }
    /// Only the first call after a Refresh has an effect.
    void SetColosseumType(enum_colosseum_type::type type);
    std::uint32_t GetEnemyTeamID() const { return 3 - TeamID; }

    bool ShouldShowTieBreakMenu() const { return Result && Result->reason == enum_colosseum_result_reason::total_hp; }
    // The remaining HP of each side when the battle ended, in percent.
    std::uint32_t SelfTowerHpRatio() const;
    std::uint32_t OpponentTowerHpRatio() const;

    colosseum_playerinformation_struct PlayerInfo, EnemyInfo;
    std::vector<colosseum_use_team_struct> PlayerTeamInfo, EnemyTeamInfo;
    std::vector<colosseum_deck_struct> PlayerDeck, EnemyDeck;
    std::string PreviousPassword;
    /// Start time of the battle whose replay is to be shared once the player is back in the field; 0: none.
    std::uint64_t KeepColosseumStartDate = 0;

    bool RetryFlag = false, RetryIsLimitParam = false;
    std::uint32_t RetrySeasonId = 0;
    std::int32_t RetryStamina = 0, RetryMaxStamina = 0;

    // The deck for a season that lends its characters. It is stored on the device.
    const std::vector<std::uint64_t>& SelectDuelTeam() const { return selectDuelTeaminfo.SelectDuelTeam; }
    void UpdateSelectDuelSeasonId(std::uint64_t seasonId) { selectDuelTeaminfo.SelectDuelSeasonId = seasonId; }
    void UpdateSelectDuelTeam(const ColosseumFormationTeam& formation);
    bool IsFullSelectDuelTeam() const;
    /// One entry for each slot; that of an empty slot has code 0.
    std::vector<Shared<CharacterInventoryInfo>> GetSelectDuelTeamInventoryList(std::uint64_t regulationId) const;
    ColosseumFormation CreateSelectDuelsFormation(std::uint64_t regulationId) const;
    void Save() const;
    /// Loads the deck that the device has stored. A deck for another season is dropped.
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
