#pragma once
#include "colosseum/battle/colosseum_timer.h"
#include "field/effects/effect_handle.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

/// The time left of the battle and of the current turn. It counts locally between the server's reports.
class UIColosseumTimerControllerOnline final : public YondelBehaviour {
public:
    UIColosseumTimerControllerOnline(); // defined where its widgets' classes are complete
    void Initialize();
    void RequestPlayTimer() { isPlayingTimer = true; }
    void RequestStopTimer();
    /// Seconds left of the turn.
    float SpawnTime() const { return spawnTime; }
    /// The last part of the battle begins, in which elixir comes faster.
    Event<> OnBoost;

    /// The battle's remaining time as the screen shows it.
    std::string NowGameTimeString() const;

    /// Writes minutes and seconds, such as "2:05".
    static std::string TimeText(float seconds);

private:
    void OnUpdate() override;
    void UpdateColosseumSpawnTimer();
    void UpdateColosseumGameTimer(std::uint32_t countTime);
    void UpdateGameCountDown();
    void DrawBattleTimer();
    void DrawSpawnTimer(float elapsed);
    void KickSignal(int trigger);
    Routine AnnounceBoost();

    Field<Ref<UISprite>> spawnTimerObject{"spawnTimerObject"};
    Field<Ref<UILabel>> spawnTimerLabel{"spawnTimerLabel"}, gameTimerLabel{"gameTimerLabel"},
        boostTimeLabel{"boostTimeLabel"}, boostRateLabel{"boostRateLabel"};
    Field<Ref<SceneObject>> boostObject{"boostObject"};
    Field<float> countDownStartTime{"countDownStartTime", 10}, fadeoutDelayTime{"fadeoutDelayTime", 3};

    ColosseumTimer spawnTimer, gameTimer;
    int maxSpawnTime = 1, boostTime = 0;
    bool isPlayingTimer = false, isBoostTime = false, isCountingDown = false;
    float spawnTime = 0, GameTimeCount = 0, lastGameTime = 0;
    int roundupOldTime = 0, oldTriggerNum = 0;
    EffectHandle countDownEffect;
    std::optional<int> trigger;
};

} // namespace yondel
