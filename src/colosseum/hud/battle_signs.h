#pragma once
#include "colosseum/battle/colosseum_timer.h"
#include "core/yondel_behaviour.h"

namespace yondel {

/// Shows fewer bars the longer the server doesn't reply.
class UIColosseumAntenna final : public YondelBehaviour {
public:
    UIColosseumAntenna();

private:
    void OnUpdate() override;
    void ShowBars();

    Field<std::vector<Ref<SceneObject>>> bars{"bars"};
    ColosseumTimer timer;
    float noResponseTime = 0;
};

/// Appears when the health of the player's yondel gets low, and stays.
class UIColosseumYondelCrisisNotification final : public YondelBehaviour {
public:
    void InitializeUI();

private:
    Field<Ref<SceneObject>> widget{"widget"};
    Field<int> percentageActivate{"percentageActivate", 30};
};

} // namespace yondel
