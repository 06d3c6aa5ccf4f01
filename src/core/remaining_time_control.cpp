/*
 * Counts down to a server time and reports what is left through OnUpdate. Set reports at once and
 * starts the count; Update then adds up frame time until the next report is due.
 */
#include "core/remaining_time_control.h"

#include "engine/scene.h"

namespace yondel {

void RemainingTimeControl::Set(std::uint64_t completeTime, std::uint64_t totalSeconds)
{
    if (completeTime != 0) TotalSeconds = totalSeconds;
    Set(GameTime(completeTime));
}

void RemainingTimeControl::Set(GameTime completeGameTime)
{
    RecvTime = completeGameTime;
    UpdateTime();
}

void RemainingTimeControl::Update()
{
    if (elapsedTime < 0) return;
    elapsedTime += Scene::Current().time.delta;
    if (elapsedTime >= DisplayUpdateTime) UpdateTime();
}

void RemainingTimeControl::UpdateTime()
{
    const TimeSpan remaining = GetRemainingTime();
    // Exactly zero left keeps the count going, so the last report has a negative time. The state
    // is set before the callback, which may therefore call Set again.
    elapsedTime = remaining < TimeSpan{} ? -1.0f : 0.0f;
    SafeInvoke(OnUpdate, remaining);
}

} // namespace yondel
