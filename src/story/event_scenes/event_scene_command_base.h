#pragma once
#include "engine/routine.h"
#include "story/event_scenes/command_parameters.h"
#include <memory>

namespace yondel {

class EventCharacterData;
class EventSceneSystem;

namespace EventScene {

/// One item of a script, as in "<RotateCharacter=1.5,,2,90>": a key, when it starts and ends, and its parameters. It
/// runs at most once.
class EventSceneCommandBase : public Tracked {
public:
    virtual ~EventSceneCommandBase() { timeStop.Stop(); }
    /// None for an unknown key; throws when the value can't be read.
    static std::unique_ptr<EventSceneCommandBase> Read(
        EventSceneSystem& system, std::string_view key, std::string_view value);
    /// As a line of a script.
    std::string WriteCommand();

    float StartTime = 0, EndTime = 0; // seconds of the scene's clock
    std::string_view GetCommand() const { return command; }
    bool InTime() const { return inTime; }
    bool IsPending() const { return !isStarted || inTime; }
    /// How much of its span has passed. A very short one is at its end at once.
    float Rate() const;
    EventSceneSystem& CurrentSystem() const { return *currentSystem; }

    void Update(float eventElapsedTime);
    /// Its routine keeps the scene's clock, and all commands after it, waiting.
    bool HoldsTime() const { return !timeStop.Done(); }
    /// The clock jumps to this time. If that passes its start, it never runs.
    void Skip(float eventElapsedTime);
    /// Ends its routine and what it has begun there.
    Routine Interrupt();
    void Disable();

    // For the blocks "InitializeCommands" and "FinalizeCommands". The latter goes from the highest priority down.
    virtual Routine InitializeCommand() { co_return; }
    virtual Routine FinalizeCommand() { co_return; }
    virtual int Priority() const { return 0; }

protected:
    static constexpr float shortestSpan = 0.1f;

    virtual void Parameters(CommandParameters&) {}
    virtual void OnEnable() {}
    virtual void OnUpdate() {}
    virtual void OnDisable() {}
    /// Begins after OnEnable, and also after OnDisable when it has no span. Most commands have none.
    virtual Routine TimeStopProcess() { return {}; }

    /// None when the scene has none under this id.
    EventCharacterData* Character(std::uint32_t objectId) const;
    /// A scene around this one holds what such a command holds: it is not this one's to give back.
    bool IsRunningInParent() const;

private:
    EventSceneSystem* currentSystem = nullptr; // owns it
    std::string_view command;
    bool isStarted = false, inTime = false, wasHolding = false;
    float elapsedTime = 0;
    Running timeStop;
};

} // namespace EventScene
} // namespace yondel
