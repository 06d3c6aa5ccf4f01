#pragma once
#include "engine/animation/clip.h"
#include "engine/component.h"

#include <deque>

namespace engine {

/// One clip of a player, with where it stands. Game code reads and writes it freely: a set time with speed 0 scrubs.
struct AnimationState {
    std::string name;
    std::shared_ptr<const AnimationClip> clip;
    float time = 0;   // goes on past the length while looping
    float speed = 1;  // below 0 it runs back
    float weight = 1; // against the others that are enabled
    Wrap wrap = Wrap::Default;
    bool enabled = false; // by Play and CrossFade, or by hand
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

    float fadeTo = 0, fadeSpeed = 0; // of the weight, per second
};

/// Plays named clips on its object and all below it. Times count even when nothing is seen.
class AnimationPlayer final : public Component {
public:
    AnimationPlayer();
    ~AnimationPlayer() override;
    Field<std::vector<std::shared_ptr<AnimationClip>>> clips{"clips"}; // those of the template, named after their files
    Field<std::string> first{"first"};                                 // played when the object starts; empty for none
    /// Writes no pose while no camera sees a renderer below it; times and calls go on.
    Field<bool> onlyWhenSeen{"onlyWhenSeen"};

    void Add(std::shared_ptr<const AnimationClip> clip, std::string name);
    void Remove(std::string_view name);
    bool Has(std::string_view name) const { return const_cast<AnimationPlayer*>(this)->State(name) != nullptr; }
    AnimationState* State(std::string_view name);
    const std::deque<AnimationState>& States() const { return states; }

    /// From the start (from the end when its speed is below 0), without a blend; all others stop. False for an unknown
    /// name.
    bool Play(std::string_view name);
    bool CrossFade(std::string_view name, float seconds = 0.3f);
    void Stop();
    void Stop(std::string_view name);
    bool Playing() const;
    bool Playing(std::string_view name) const;
    /// Writes the pose of the current times at once.
    void Sample();
    /// What the clips move is looked up anew: for whoever renames or moves objects below it while a clip plays.
    void Rebind();

    /// Goes on while game time stands still. Play and CrossFade go back to game time.
    bool inRealTime = false;

    void OnCreate() override;
    void OnEnable() override;
    void OnStart() override;

private:
    friend class AnimationService;
    void Advance(float seconds);
    void CallBetween(const AnimationState& state, float from, float to);
    std::deque<AnimationState> states; // a state keeps its address while others come
    std::unique_ptr<class Poser> poser;
    bool listed = false;
};

} // namespace engine
