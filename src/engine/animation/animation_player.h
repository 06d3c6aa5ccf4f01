#pragma once
#include "engine/animation/clip.h"
#include "engine/component.h"

#include <deque>

namespace engine {

/// The playback state of one clip. Game code may write it freely: changing `time` while `speed` is 0 scrubs.
struct AnimationState {
    std::string name;
    std::shared_ptr<const AnimationClip> clip;
    float time = 0;   // goes on past the length while looping
    float speed = 1;  // below 0: plays backwards
    float weight = 1; // relative to the other enabled clips
    Wrap wrap = Wrap::Default;
    bool enabled = false; // set by Play and CrossFade, or by game code
    float Length() const { return clip->length; }
    Wrap Wrapping() const
    {
        const Wrap own = wrap == Wrap::Default ? clip->wrap : wrap;
        return own == Wrap::Default ? Wrap::Once : own;
    }
    void Stop()
    {
        enabled = false;
        time = fadeSpeed = 0;
        weight = 1;
    }

    float fadeTo = 0, fadeSpeed = 0; // target weight of a cross-fade, and its change per second
};

/// Plays named clips on its object and all below it. Time also advances while no camera sees them.
class AnimationPlayer final : public Component {
public:
    AnimationPlayer();
    ~AnimationPlayer() override;
    Field<std::vector<std::shared_ptr<AnimationClip>>> clips{"clips"}; // from the template, named after their files
    Field<std::string> first{"first"};                                 // played when the object starts; empty for none
    /// Writes no pose while no camera sees a renderer of this object or below it. Time still advances, and the clips
    /// still call their methods.
    Field<bool> onlyWhenSeen{"onlyWhenSeen"};

    void Add(std::shared_ptr<const AnimationClip> clip, std::string name);
    void Remove(std::string_view name);
    bool Has(std::string_view name) const { return const_cast<AnimationPlayer*>(this)->State(name) != nullptr; }
    AnimationState* State(std::string_view name);
    const std::deque<AnimationState>& States() const { return states; }

    /// Plays the clip from the start (from the end when its speed is below 0), without a blend, and stops all others.
    /// False for an unknown name.
    bool Play(std::string_view name);
    bool CrossFade(std::string_view name, float seconds = 0.3f);
    void Stop();
    void Stop(std::string_view name);
    bool Playing() const;
    bool Playing(std::string_view name) const;
    /// Writes the pose for the clips' current times immediately, without waiting for the frame.
    void Sample();
    /// Looks up the animated objects anew. Call it after renaming or moving objects below this one while a clip plays.
    void Rebind();

    /// Plays in real time, also while game time stands still. Play and CrossFade reset it to false.
    bool inRealTime = false;

    void OnCreate() override;
    void OnEnable() override;
    void OnStart() override;

private:
    friend class AnimationService;
    void Advance(float seconds);
    void CallBetween(const AnimationState& state, float from, float to);
    std::deque<AnimationState> states; // a deque, so that a state keeps its address when others are added
    std::unique_ptr<class Poser> poser;
    bool listed = false;
};

} // namespace engine
