#pragma once
#include "story/event_scenes/event_scene_command_base.h"
#include <span>

namespace yondel::EventScene {

/// A key of the scripts, and the command that it makes.
struct CommandKind {
    std::string_view key;
    std::unique_ptr<EventSceneCommandBase> (*make)();
};
using CommandKinds = std::span<const CommandKind>;

template <class T> constexpr CommandKind Key(std::string_view key)
{
    return {key, []() -> std::unique_ptr<EventSceneCommandBase> { return std::make_unique<T>(); }};
}

// Each file of this folder ends with the table of its keys.
CommandKinds CreationCommands();
CommandKinds CharacterCommands();
CommandKinds EffectCommands();
CommandKinds CameraCommands();
CommandKinds ScreenAndSoundCommands();
CommandKinds WorldCommands();
CommandKinds FlowCommands();
CommandKinds PlaybackCommands();
CommandKinds RaceCommands();

/// The actions that the scene's script will ask of this character, each once.
std::vector<std::uint32_t> GetActionListForTarget(const EventSceneSystem& scene, std::uint32_t objectId);
/// If a script has begun to measure the frame rate: tells the result, and sets the graphics back.
void EndBenchmark();

} // namespace yondel::EventScene
