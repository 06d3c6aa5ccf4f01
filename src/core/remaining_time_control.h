#pragma once
#include "core/game_time.h"

#include <functional>

namespace yondel {

/// Reports the time left until a server time: at once, then every DisplayUpdateTime, and a last time when it has
/// passed.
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

    /// A completeTime of 0 has already passed.
    void Set(std::uint64_t completeTime, std::uint64_t totalSeconds);
    void Set(GameTime completeGameTime);
    /// To be called every frame.
    void Update();
    void UpdateTime();

    TimeSpan GetRemainingTime() const { return RecvTime - GameTime::Now(); }
    TimeSpan GetOverTime() const { return GameTime::Now() - RecvTime; }
    bool IsComplete() const { return GetRemainingTime() <= TimeSpan{}; }

    float DisplayUpdateTime = 1; // seconds of game time
    GameTime RecvTime;
    std::uint64_t TotalSeconds = 0; // for the owner, such as for a progress bar

private:
    Callback OnUpdate;
    float elapsedTime = -1; // since the last report; negative: stopped
};

} // namespace yondel
