/*
 * Creates commands from script items and takes each through its life on the scene's clock. Read
 * finds the kind by key and fills in times and parameters. Update then enables, updates and
 * disables the command as the clock passes its span, and starts a routine that may hold the clock.
 * Skip, Interrupt and Disable are the ways to end it early.
 */
#include "story/event_scenes/event_scene_command_base.h"
#include "core/platform/graphics_config.h"
#include "field/camera/camera_util.h"
#include "story/event_scenes/commands/commands.h"
#include "story/event_scenes/event_scene_system.h"

namespace yondel::EventScene {
namespace {

const CommandKind* FindKind(std::string_view key)
{
    for (const CommandKinds kinds : {CreationCommands(), CharacterCommands(), EffectCommands(), CameraCommands(),
             ScreenAndSoundCommands(), WorldCommands(), FlowCommands(), PlaybackCommands(), RaceCommands()})
        if (const auto found = std::ranges::find(kinds, key, &CommandKind::key); found != kinds.end()) return &*found;
    return nullptr;
}

} // namespace

std::unique_ptr<EventSceneCommandBase> EventSceneCommandBase::Read(
    EventSceneSystem& system, std::string_view key, std::string_view value)
{
    const CommandKind* kind = FindKind(key);
    if (!kind) return nullptr;
    auto made = kind->make();
    made->currentSystem = &system;
    // The view refers to the key in the table of kinds, so it doesn't depend on the script's text,
    // which may be gone by then.
    made->command = kind->key;

    CommandParameters list(value);
    std::optional<float> start, end;
    list(start, end);
    made->StartTime = start.value_or(0);
    // Without an end time the command has no span: "1.5,,2,90" starts and ends at 1.5, and 2 and
    // 90 are left for Parameters.
    made->EndTime = end.value_or(made->StartTime);
    made->Parameters(list);
    return made;
}

std::string EventSceneCommandBase::WriteCommand()
{
    // Parameters serves both directions: here the list has no input and collects the values.
    CommandParameters list;
    Parameters(list);
    return Format("<{0}={1:f2},{2:f2},{3}>\n", command, StartTime, EndTime, list.Written());
}

float EventSceneCommandBase::Rate() const
{
    const float span = EndTime - StartTime;
    // From 2 to 6, an elapsed time of 3 gives 0.25. The check for short spans also avoids dividing
    // by zero.
    return span < shortestSpan ? 1 : std::clamp((elapsedTime - StartTime) / span, 0.0f, 1.0f);
}

void EventSceneCommandBase::Update(float eventElapsedTime)
{
    elapsedTime = eventElapsedTime;
    const bool starts = !isStarted && StartTime <= elapsedTime;
    if (starts) {
        isStarted = inTime = true;
        OnEnable();
    }
    // Without a span, this follows OnEnable in the same call, so OnDisable runs and OnUpdate is
    // left out.
    if (elapsedTime >= EndTime || elapsedTime < StartTime) Disable();
    if (inTime) OnUpdate();

    if (Routine routine = starts ? TimeStopProcess() : Routine(); !routine.Done()) {
        wasHolding = true;
        timeStop = currentSystem->StartRoutine(std::move(routine));
    }
    if (!HoldsTime() && std::exchange(wasHolding, false) && GraphicsConfig::Instance().SimpleMenuBackground)
        CameraUtil::RebootBlur();
}

void EventSceneCommandBase::Skip(float eventElapsedTime)
{
    // A command that ends exactly at the target isn't disabled here but by the next Update, and
    // one that starts exactly there still runs.
    if (EndTime < eventElapsedTime) Disable();
    if (StartTime < eventElapsedTime) isStarted = true;
}

Routine EventSceneCommandBase::Interrupt()
{
    if (!HoldsTime()) co_return;
    timeStop.Stop();
    co_await FinalizeCommand();
}

void EventSceneCommandBase::Disable()
{
    if (std::exchange(inTime, false)) OnDisable();
}

EventCharacterData* EventSceneCommandBase::Character(std::uint32_t objectId) const
{
    return currentSystem->GetCharaData(objectId);
}

bool EventSceneCommandBase::IsRunningInParent() const { return currentSystem->IsCommandRunnigInParent(command); }

} // namespace yondel::EventScene
