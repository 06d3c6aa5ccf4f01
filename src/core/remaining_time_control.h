#pragma once
#include "core/game_time.h"

#include <functional>

namespace yondel {

/// Reports the time left until a server's time: at once, then every DisplayUpdateTime, and last when it is over.
class RemainingTimeControl {
public:
    using Callback = std::function<void(TimeSpan remaining)>;
    void Init(Callback onUpdate) { OnUpdate = std::move(onUpdate); }
    void Init(Callback onUpdate, float displayUpdateTime)
    {
        Init(std::move(onUpdate));
        DisplayUpdateTime = displayUpdateTime;
    }
    void DeleteUpdateAction() { OnUpdate = nullptr; }

    /// 0 is over already.
    void Set(std::uint64_t completeTime, std::uint64_t totalSeconds);
    void Set(GameTime completeGameTime);
    /// The owner calls it every frame.
    void Update();
    void UpdateTime();

    TimeSpan GetRemainingTime() const { return RecvTime - GameTime::Now(); }
    TimeSpan GetOverTime() const { return GameTime::Now() - RecvTime; }
    bool IsComplete() const { return GetRemainingTime() <= TimeSpan{}; }

    float DisplayUpdateTime = 1; // seconds of game time
    GameTime RecvTime;
    std::uint64_t TotalSeconds = 0; // kept for the owner

private:
    Callback OnUpdate;
    float elapsedTime = -1; // since the last report; negative: stopped
};

} // namespace yondel
