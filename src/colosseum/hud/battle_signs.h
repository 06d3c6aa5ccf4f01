#pragma once
#include "colosseum/battle/colosseum_timer.h"
#include "core/yondel_behaviour.h"

namespace yondel {

/// Loses bars while the server doesn't answer.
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

/// Blinks from when the player's yondel is about to fall.
class UIColosseumYondelCrisisNotification final : public YondelBehaviour {
public:
    void InitializeUI();

private:
    Field<Ref<SceneObject>> widget{"widget"};
    Field<int> percentageActivate{"percentageActivate", 30};
};

} // namespace yondel
