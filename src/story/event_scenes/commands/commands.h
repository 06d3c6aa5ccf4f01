#pragma once
#include "story/event_scenes/event_scene_command_base.h"
#include <span>

namespace yondel::EventScene {

/// A key in scripts, and the command that it creates.
struct CommandKind {
    std::string_view key;
    std::unique_ptr<EventSceneCommandBase> (*make)();
};
using CommandKinds = std::span<const CommandKind>;

template <class T> constexpr CommandKind Key(std::string_view key)
{
    return {key, []() -> std::unique_ptr<EventSceneCommandBase> { return std::make_unique<T>(); }};
}

// Each of these functions returns the keys that are listed at the end of its file.
CommandKinds CreationCommands();
CommandKinds CharacterCommands();
CommandKinds EffectCommands();
CommandKinds CameraCommands();
CommandKinds ScreenAndSoundCommands();
CommandKinds WorldCommands();
CommandKinds FlowCommands();
CommandKinds PlaybackCommands();
CommandKinds RaceCommands();

/// All actions that the scene's script uses for this character, without duplicates.
std::vector<std::uint32_t> GetActionListForTarget(const EventSceneSystem& scene, std::uint32_t objectId);
/// If a script has started to measure the frame rate, reports the result and restores the graphics settings.
void EndBenchmark();

} // namespace yondel::EventScene
