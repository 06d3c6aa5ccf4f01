#pragma once
#include "core/common.h"
#include "protocol/forward.h"

#include "engine/routine.h"

#include <bitset>
#include <deque>

namespace yondel {

class ColosseumBattle;

/// The way into a battle. The server sends the map, the player's deck, the opponent's and the yondels; they are loaded
/// one after the other, as they come. Then it counts down, and the screen opens.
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

    /// The player is on his way in; it ends when he is taken elsewhere.
    bool IsUnderWay() const { return !running.Done(); }
    bool IsLoaded(LoadColosseumDataType step) const { return isColosseumLoadEnd[step]; }
    /// All is loaded, and a battle server has been told so.
    bool IsSendColosseumLoadEnd = false;
    /// The count from which on the battle is shown.
    static constexpr std::uint32_t firstShownCount = 7;

    /// The camera's flight over the map; afterwards the player steers it.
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
