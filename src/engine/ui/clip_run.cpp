/*
 * Starts a clip on an animation player and watches it until it has ended. Play stores the run in a
 * ClipRun component on the player's object, OnLateUpdate checks the clip's state each time it is
 * called, and Finish jumps to the end. Both lead to End, which calls the callbacks and may
 * deactivate the object.
 */
#include "engine/ui/clip_run.h"

#include "engine/enum_names.h"
#include "engine/scene_object.h"

namespace engine {

constexpr EnumName<PlayDirection> directionNames[] = {
    {PlayDirection::Reverse, "Reverse"}, {PlayDirection::Toggle, "Toggle"}, {PlayDirection::Forward, "Forward"}};
bool ReadName(std::string_view name, PlayDirection& direction) { return FindName(directionNames, name, direction); }

ClipRun* ClipRun::Play(
    const Ref<AnimationPlayer>& player, const std::string& clip, PlayDirection direction, Options options)
{
    if (!player) return nullptr;
    SceneObject& object = player->object;
    if (!object.Active()) {
        if (!options.activateFirst) return nullptr;
        object.SetActive(true);
        // The object may still be inactive after being switched on, and then nothing is played.
        if (!object.Active()) return nullptr;
    }
    AnimationState* state = player->State(clip);
    if (!state) return nullptr;
    ClipRun& run = object.Need<ClipRun>();
    // Toggle goes back only after a forward run of the same clip, so three toggles in a row give
    // Forward, Reverse, Forward. A new ClipRun has an empty clip name and thus begins with
    // Forward.
    if (direction == PlayDirection::Toggle)
        direction = run.direction == PlayDirection::Forward && run.clip == clip ? PlayDirection::Reverse
                                                                                : PlayDirection::Forward;
    run.clip = clip;
    run.direction = direction;
    run.deactivateAfter = options.deactivateAfter;
    // Callers have to add their callbacks after Play has returned, since those added earlier are
    // dropped here.
    run.onFinished.Clear();
    run.running = true;
    player->SetEnabled(true);
    state->speed = direction == PlayDirection::Reverse ? -1.0f : 1.0f;
    player->Play(clip);
    player->inRealTime = true; // windows open and close while the game is paused
    return &run;
}

void ClipRun::Finish()
{
    if (!running) return;
    auto* player = object.Get<AnimationPlayer>();
    if (AnimationState* state = player ? player->State(clip) : nullptr) {
        // The last pose must be sampled before the clip is stopped, so that the object shows it.
        // Without a player or state the run still ends.
        state->time = direction == PlayDirection::Reverse ? 0 : state->Length();
        player->Sample();
        player->Stop(clip);
    }
    End();
}

void ClipRun::OnLateUpdate()
{
    if (!running) return;
    auto* player = object.Get<AnimationPlayer>();
    const AnimationState* state = player ? player->State(clip) : nullptr;
    // With Clamp the time decides: a reverse run is over at 0, a forward one at Length(). With
    // other wrap modes the run lasts as long as the state is enabled.
    const bool under =
        state && state->enabled &&
        (state->Wrapping() != Wrap::Clamp || (state->speed < 0 ? state->time > 0 : state->time < state->Length()));
    if (!under) End();
}

void ClipRun::End()
{
    // The flag and the callbacks are cleared before the call, so a callback can start a new run
    // whose own callbacks stay. It may also destroy this component, so `self` is checked before
    // members are read again. A new run keeps the object active, and an empty deactivateAfter
    // equals no direction.
    running = false;
    const Ref<ClipRun> self(this);
    const Calls finished = std::exchange(onFinished, {});
    finished(object);
    if (self && !running && deactivateAfter == direction) object.SetActive(false);
}

} // namespace engine
