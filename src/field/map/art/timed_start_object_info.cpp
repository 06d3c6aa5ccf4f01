/*
 * Switches an object on and off by the game's clock. The constructor applies the state directly;
 * later, OnUpdate compares the clock with the object's own active state about once a second and
 * starts a change if they differ. Effects are left to run out, while other objects fade.
 */
#include "field/map/art/timed_start_object_info.h"

#include "field/effects/effect_controller.h"
#include "net/game_date_time_manager.h"
#include "ui/motion/tweens.h"

#include "engine/text.h"

namespace yondel {

TimedStartObjectInfo::TimedStartObjectInfo(int startTime, int endTime, SceneObject& targetObject, bool isEffect)
    : startTime(startTime), endTime(endTime), TargetObject(&targetObject)
{
    if (isEffect) TargetEffect = EffectController::InitEffectSystem(targetObject);
    if (TargetEffect) TargetEffect->SetLoop(true);
    targetObject.SetActive(IsInTime());
}

std::optional<int> TimedStartObjectInfo::ReadTime(std::string_view text)
{
    const auto parts = Split(text, ":");
    if (parts.size() < 2) return {};
    const auto hour = Parse<std::uint8_t>(parts[0]), minute = Parse<std::uint8_t>(parts[1]);
    // "22:30" gives 22 * 60 + 30 = 1350. Parts after the minute are ignored.
    return hour && minute ? std::optional(*hour * 60 + *minute) : std::nullopt;
}

bool TimedStartObjectInfo::IsInTime() const
{
    const auto& clock = GameDateTimeManager::GetInstance();
    if (!clock) return false;
    const int now = clock->NowHour() * 60 + clock->NowMinute();
    // The end is exclusive. A span from 22:00 to 6:00 (1320 to 360) passes midnight: 23:00 is in
    // it as 1380 >= 1320, 5:00 as 300 < 360, and noon fails both tests. Equal times give an empty
    // span.
    return endTime < startTime ? now < endTime || now >= startTime : startTime <= now && now < endTime;
}

void TimedStartObjectInfo::OnUpdate(float seconds)
{
    workElapsedTime -= seconds;
    if (workElapsedTime >= 0) return;
    workElapsedTime = UpdateTime;
    if (const bool active = IsInTime(); TargetObject && active != TargetObject->ActiveSelf()) {
        if (TargetEffect)
            SetEffectActive(active);
        else
            SetActive(active);
    }
}

void TimedStartObjectInfo::SetEffectActive(bool active)
{
    // Ending takes several checks: the object stays active while its effect plays, so OnUpdate
    // keeps coming back here until the effect has stopped.
    if (active) {
        TargetObject->SetActive(true);
        TargetEffect->SetLoop(true);
    } else if (!TargetEffect->IsPlaying()) {
        TargetEffect->OnDormancy();
        TargetObject->SetActive(false);
    } else if (TargetEffect->IsFinishAction()) {
        TargetEffect->OnFinish(); // a later check removes it, once its finish has played
    }
}

void TimedStartObjectInfo::SetActive(bool active)
{
    constexpr float fadeSeconds = 1;
    // For a fade out too, the object stays active until onFinished switches it off.
    TargetObject->SetActive(true);
    auto& fade = YondelTweenAlpha::Begin(*TargetObject, fadeSeconds, active ? 1 : 0);
    fade.onFinished.SetOnly(fade, [&target = *TargetObject, active] { target.SetActive(active); });
}

} // namespace yondel
