#pragma once
#include "battle/formations/battle_formation.h"
#include "battle/formations/versus/arena_battle_records.h"
#include "modes/arena/arena_records.h"
#include "protocol/enums.h"

namespace yondel {

/// The arena.
class ArenaModel : public Model {
public:
    static ArenaModel& Get() { return GetModel<ArenaModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
    /// In this season, by serial.
    bool IsCharacterUsed(std::uint32_t serial) const;
    /// Whether it gets a bonus in this season.
    bool IsBonusChara(Row<CharacterData> character) const;
    bool ReopenArenaOpponentWnd = false;
    void ReOpenArenaMenu();
    void ClearPrevOpponentDeckInfo();
    static void RequestOpenArenaTopMenu();

    std::optional<ArenaInfo> CurrentArenaInfo;
    std::vector<std::uint32_t> ParticipatedCharacaterList;
    static std::string GetRankString(std::uint32_t rank);
    /// A recommended one is made when there is none.
    BattleFormation GetAttackFormation();
    std::optional<BattleFormationTeam> GetAttackFormationTeam();
    /// False when no team can be put together.
    bool ReCreateAttackFomration();
    // The team editor works on a copy, and hands it over after each change.
    std::optional<BattleFormation> AttackFormation, EditDefenseTeam;
    /// With the attacking team. Where that has a used character, the first callback, if any, is called instead.
    void ReqeustStartBattle(const ArenaOpponentDeckInfo& opponent, std::function<void()> onDetectedParticipateChara,
        std::function<void()> onFailed);
    using HistoryType = enum_arena_battle_history_type::type;
    void RequestBattleHistory(
        HistoryType type, std::function<void(HistoryType, std::vector<ArenaBattleHistoryInfo>)> onRecv);
};

} // namespace yondel
