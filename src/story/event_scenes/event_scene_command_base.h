#pragma once
#include "engine/routine.h"
#include "story/event_scenes/command_parameters.h"
#include <memory>

namespace yondel {

class EventCharacterData;
class EventSceneSystem;

namespace EventScene {

/// One item of a script, for example "<RotateCharacter=1.5,,2,90>": a key, start and end time, and parameters. A
/// command runs at most once.
class EventSceneCommandBase : public Tracked {
public:
    virtual ~EventSceneCommandBase() { timeStop.Stop(); }
    /// None for an unknown key. Throws if the value can't be parsed.
    static std::unique_ptr<EventSceneCommandBase> Read(
        EventSceneSystem& system, std::string_view key, std::string_view value);
    /// Returns the command as a line of a script.
    std::string WriteCommand();

    float StartTime = 0, EndTime = 0; // in seconds on the scene's clock
    std::string_view GetCommand() const { return command; }
    bool InTime() const { return inTime; }
    bool IsPending() const { return !isStarted || inTime; }
    /// The elapsed share of the span. For a very short span it is 1 from the start.
    float Rate() const;
    EventSceneSystem& CurrentSystem() const { return *currentSystem; }

    void Update(float eventElapsedTime);
    /// Whether the command's routine is still running, which stops the scene's clock and all following commands.
    bool HoldsTime() const { return !timeStop.Done(); }
    /// Called when the clock jumps to this time. Commands whose start is passed by the jump never run.
    void Skip(float eventElapsedTime);
    /// Stops the command's routine and ends whatever the routine has started.
    Routine Interrupt();
    void Disable();

    // For the commands "InitializeCommands" and "FinalizeCommands". Finalization begins with the highest priority.
    virtual Routine InitializeCommand() { co_return; }
    virtual Routine FinalizeCommand() { co_return; }
    virtual int Priority() const { return 0; }

protected:
    static constexpr float shortestSpan = 0.1f;

    virtual void Parameters(CommandParameters&) {}
    virtual void OnEnable() {}
    virtual void OnUpdate() {}
    virtual void OnDisable() {}
    /// Starts after OnEnable, and also after OnDisable if the command has no span. Most commands don't override it.
    virtual Routine TimeStopProcess() { return {}; }

    /// None if the scene has no character with this id.
    EventCharacterData* Character(std::uint32_t objectId) const;
    /// Whether a command of the same kind is active in an enclosing scene, so that its effect must not be reverted
    /// here.
    bool IsRunningInParent() const;

private:
    EventSceneSystem* currentSystem = nullptr; // the scene that owns this command
    std::string_view command;
    bool isStarted = false, inTime = false, wasHolding = false;
    float elapsedTime = 0;
    Running timeStop;
};

} // namespace EventScene
} // namespace yondel
