#pragma once
#include "colosseum/battle/colosseum_timer.h"
#include "protocol/structs_forward.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

#include "engine/ui/touch.h"

namespace yondel {

class ColosseumOfflineAI;

/// A card of the battle without a server. Dragging it onto the map makes a stand-in, which starts with the next turn.
class UIClosseumCharacterDragItem final : public YondelBehaviour, public TouchListener {
public:
    UIClosseumCharacterDragItem(); // defined where its widgets' classes are complete
    /// Called at the beginning of each turn.
    void Refresh();
    void OnDrag(Vec2) override;
    void OnDragEnd() override { isDrop = static_cast<bool>(rootAI); }

private:
    void OnStart() override;

    Field<int> type{"costType", 1};
    Field<Ref<UILabel>> rootCardLabel{"rootCardLabel"};
    Ref<ColosseumOfflineAI> rootAI;
    bool isDrop = false;
};

/// For developers: the screen of a battle without a server, with local timers in place of the server's.
class UIColosseumBattleMain final : public WindowBase {
public:
    static constexpr int MaxCost = 10;

    UIColosseumBattleMain(); // defined where its widgets' classes are complete
    /// Makes a unit for this cost; null if the elixir doesn't suffice.
    ColosseumOfflineAI* MakeUnit(int cost);
    /// The cost of the next card: 1 to 4, in turn.
    int GetNextData();

private:
    void OnAppear() override;
    void OnUpdate() override;
    void OnIntervalBattleTimer(float elapsed);
    static Routine ShowDamage(Ref<UILabel> label, Vec3 position, int damage);

    Field<Ref<UILabel>> actionCounterLabel{"actionCounterLabel"}, battleTimerLabel{"battleTimerLabel"},
        nextCardLabel{"nextCardLabel"}, costLabel{"costLabel"}, unitsLabel{"unitsLabel"};
    Field<std::vector<Ref<UILabel>>> damageLabels{"damageLabels"}; // used in turn
    Field<Ref<UIProgressBar>> costGauge{"costGauge"};
    Field<std::vector<Ref<UIClosseumCharacterDragItem>>> cards{"cards"};
    ColosseumTimer spawnTimer, battleTimer;
    std::vector<Ref<ColosseumOfflineAI>> userCharacters;
    int NowCost = 0; // elixir spent and not yet recovered
    int characterCounter = 1, battleTimeFlashCounter = 0;
    std::size_t damageCounter = 0;
};

/// Starts a battle without a server.
Routine OfflineInitializeColosseum(std::vector<battle_yondel_struct> yondels);

} // namespace yondel
