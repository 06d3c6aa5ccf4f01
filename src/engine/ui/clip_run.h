#pragma once
#include "engine/animation/animation_player.h"
#include "engine/ui/calls.h"

namespace engine {

enum class PlayDirection { Reverse = -1, Toggle = 0, Forward = 1 };
bool ReadName(std::string_view name, PlayDirection& direction);

/// Plays one clip of an object's animation player to its end and reports that. An object has at most one.
class ClipRun final : public Component {
public:
    struct Options {
        bool activateFirst = false;
        std::optional<PlayDirection> deactivateAfter; // deactivates the object after a run in this direction
    };
    /// Returns none when nothing starts: the AnimationPlayer is gone or inactive, or has no such clip. A new run
    /// replaces one under way, whose `onFinished` is then never called.
    static ClipRun* Play(
        const Ref<AnimationPlayer>& player, const std::string& clip, PlayDirection direction, Options options);
    static ClipRun* Play(
        const Ref<AnimationPlayer>& player, const std::string& clip, PlayDirection direction = PlayDirection::Forward)
    {
        return Play(player, clip, direction, Options());
    }
    /// Called once, then cleared.
    Calls onFinished;

    bool Running() const { return running; }
    void Finish(); // jumps to the end
    void OnLateUpdate() override;

private:
    void End();
    std::string clip;
    PlayDirection direction = PlayDirection::Forward;
    std::optional<PlayDirection> deactivateAfter;
    bool running = false;
};

} // namespace engine
