#pragma once
#include "core/common.h"
#include "protocol/colosseum_forward.h"
#include "protocol/structs_forward.h"

#include "engine/routine.h"

#include <bitset>
#include <deque>

namespace yondel {

class ColosseumBattle;

/// Enters a battle. The server sends the map, the player's deck, the opponent's deck and the yondels, which are loaded
/// one after the other as they arrive. Then the countdown runs, and the battle's screen opens.
class ColosseumEntry {
public:
    enum LoadColosseumDataType { Connect, Player, Enemy, Yondel, Max };

    explicit ColosseumEntry(ColosseumBattle& battle) : battle(battle) {}
    ~ColosseumEntry() { running.Stop(); }

    void RcvConnectionColosseum(const B2C_colosseum_initialize& message);
    void RcvInitializeColosseum(const colosseum_data_struct& own);
    void RcvInitializeColosseumEnemy(const colosseum_data_struct& enemy);
    void RcvMakingYondelColosseum(const std::vector<battle_yondel_struct>& yondels);
    void BeforeBattleCountDown(std::uint32_t count) { countStartColosseum = count; }

    /// False once the player has entered, or was taken elsewhere.
    bool IsUnderWay() const { return !running.Done(); }
    bool IsLoaded(LoadColosseumDataType step) const { return isColosseumLoadEnd[step]; }
    /// Everything is loaded; in a live battle the server has been told so.
    bool IsSendColosseumLoadEnd = false;
    /// The battle is shown from this count of the countdown on.
    static constexpr std::uint32_t firstShownCount = 7;

    /// Flies the camera over the map; then the player controls it.
    Routine RunStartBattle();

private:
    struct Step {
        LoadColosseumDataType type;
        Routine routine;
    };

    Routine Run();
    Routine ConnectionColosseum();
    Routine InitializeColosseum(colosseum_data_struct own);
    Routine InitializeColosseumEnemy(colosseum_data_struct enemy);
    Routine MakingYondelColosseum(std::vector<battle_yondel_struct> yondels);
    Routine ColosseumLoadingEnd();

    ColosseumBattle& battle;
    std::deque<Step> InitializeColosseumFunction;
    std::bitset<Max> isColosseumLoadEnd;
    std::uint32_t countStartColosseum = UINT32_MAX;
    Running running;
};

} // namespace yondel
