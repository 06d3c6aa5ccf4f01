/*
 * Plays clips by name and turns their running time into method calls and poses. A player joins the
 * scene's AnimationService in OnEnable; the service then calls Advance once per frame, which moves
 * fades and times, sends the calls that have become due, and has Sample hand each weighted clip to
 * the Poser. Play, CrossFade and Stop only change the states, so their effect shows at the next
 * Advance or Sample.
 */
#include "engine/animation/animation_player.h"

#include "engine/animation/poser.h"
#include "engine/log.h"
#include "engine/scene.h"

#include <algorithm>
#include <cmath>

namespace engine {

/// Advances every AnimationPlayer once per frame, after the routines and before the late updates.
class AnimationService : public SceneService {
public:
    explicit AnimationService(Scene& scene)
    {
        scene.AddStep(FrameStep::Animation, [this, &scene] {
            // Goes by index, since a method called by a clip can enable another player, whose
            // OnEnable appends to this vector.
            for (std::size_t i = 0; i < players.size(); ++i) {
                AnimationPlayer* player = players[i].Get();
                if (!player || !player->ActiveAndEnabled()) continue;
                const float seconds = player->inRealTime ? scene.time.realDelta : scene.time.delta;
                Guard(player->object.name, [&] { player->Advance(seconds); });
            }
            std::erase_if(players, [](const auto& player) {
                if (player && player->ActiveAndEnabled()) return false;
                // Lets OnEnable list the player again later; a player still marked as listed would
                // stay out of the service for good.
                if (player) player->listed = false;
                return true;
            });
        });
    }
    std::vector<Ref<AnimationPlayer>> players;
};

namespace {

std::string ClipName(const AnimationClip& clip)
{
    // Without a slash, rfind gives npos and npos + 1 is 0, so the whole path is the file name.
    // "anim/walk.fast.anim" becomes "walk.fast".
    const std::string file = clip.path.substr(clip.path.rfind('/') + 1);
    return file.substr(0, file.rfind('.'));
}

/// The time within the clip that corresponds to the state's running time.
float Shown(const AnimationState& state)
{
    const float length = state.Length();
    if (length <= 0) return 0;
    switch (state.Wrapping()) {
    case Wrap::Loop:
        // Rounding down also serves times below 0, which occur when playing backwards: length 2
        // and time -0.5 give 1.5.
        return state.time - std::floor(state.time / length) * length;
    case Wrap::PingPong: {
        // One period is there and back, twice the length. With length 1, time 1.25 is on the way
        // back and shows 0.75.
        const float twice = state.time - std::floor(state.time / (2 * length)) * 2 * length;
        return twice <= length ? twice : 2 * length - twice;
    }
    default:
        return std::clamp(state.time, 0.0f, length);
    }
}

} // namespace

AnimationPlayer::AnimationPlayer() : poser(std::make_unique<Poser>(object)) {}
AnimationPlayer::~AnimationPlayer() = default;

void AnimationPlayer::OnCreate()
{
    for (const auto& clip : clips) {
        // A name that is already present keeps its clip, so of two files with the same name the
        // first one counts.
        if (clip && !Has(ClipName(*clip))) Add(clip, ClipName(*clip));
    }
}

void AnimationPlayer::OnEnable()
{
    // The flag prevents a second entry when the player is disabled and enabled again before the
    // service has removed it.
    if (!std::exchange(listed, true)) object.GetScene().Service<AnimationService>().players.emplace_back(this);
}

void AnimationPlayer::OnStart()
{
    if (!first.empty() && !Playing()) Play(first);
}

void AnimationPlayer::Add(std::shared_ptr<const AnimationClip> clip, std::string name)
{
    if (!clip) throw Error(ErrorKind::Argument, "no clip is given for the name " + name);
    Remove(name);
    states.push_back({std::move(name), std::move(clip)});
}

void AnimationPlayer::Remove(std::string_view name)
{
    // Unlike adding at the end, erasing can invalidate pointers that State has returned, so
    // callers must fetch them again. Add gets here too when it replaces a name.
    if (std::erase_if(states, [&](const AnimationState& state) { return state.name == name; }) > 0) Rebind();
}

AnimationState* AnimationPlayer::State(std::string_view name)
{
    const auto found =
        std::ranges::find(states, name, [](const AnimationState& s) { return std::string_view(s.name); });
    return found == states.end() ? nullptr : &*found;
}

bool AnimationPlayer::Play(std::string_view name)
{
    AnimationState* state = State(name);
    if (!state) return false;
    // Must come before the start time is set, because it also resets the time, weight and fade of
    // this state.
    Stop();
    inRealTime = false;
    state->time = state->speed < 0 ? state->Length() : 0;
    state->enabled = true;
    return true;
}

bool AnimationPlayer::CrossFade(std::string_view name, float seconds)
{
    AnimationState* state = State(name);
    if (!state) return false;
    if (seconds <= 0) return Play(name);
    inRealTime = false;
    // A clip that is already playing keeps its time and weight, and the fade goes on from there.
    if (!state->enabled) {
        state->time = state->speed < 0 ? state->Length() : 0;
        state->weight = 0;
    }
    // All playing clips fade to 0 while the chosen one fades to 1; 0.5 seconds give a rate of 2
    // per second. If nothing else plays, the clip shows at full strength from its first step,
    // since Poser::Write divides by the total weight.
    for (AnimationState& other : states) {
        if (!other.enabled && &other != state) continue;
        other.fadeTo = &other == state ? 1.0f : 0.0f;
        other.fadeSpeed = 1 / seconds;
    }
    state->enabled = true;
    return true;
}

void AnimationPlayer::Stop()
{
    for (AnimationState& state : states) state.Stop();
}

void AnimationPlayer::Stop(std::string_view name)
{
    if (AnimationState* state = State(name)) state->Stop();
}

bool AnimationPlayer::Playing() const { return std::ranges::any_of(states, &AnimationState::enabled); }

bool AnimationPlayer::Playing(std::string_view name) const
{
    const AnimationState* state = const_cast<AnimationPlayer*>(this)->State(name);
    return state && state->enabled;
}

void AnimationPlayer::Advance(float seconds)
{
    if (!Playing()) return;
    std::vector<std::string> ended;
    for (std::size_t i = 0; i < states.size(); ++i) {
        AnimationState& state = states[i];
        if (!state.enabled) continue;
        if (state.fadeSpeed > 0) {
            const float step = state.fadeSpeed * seconds;
            state.weight = state.weight < state.fadeTo ? std::min(state.fadeTo, state.weight + step)
                                                       : std::max(state.fadeTo, state.weight - step);
            // The comparison may be exact, because min and max return the target itself once a
            // step reaches or passes it.
            if (state.weight == state.fadeTo) {
                state.fadeSpeed = 0;
                if (state.weight == 0) {
                    // Stops before the time advances, so a clip that has faded out makes no more
                    // calls. Its weight returns to 1, ready for a later Play.
                    state.Stop();
                    continue;
                }
            }
        }
        const float before = state.time;
        state.time += state.speed * seconds;
        const Wrap wrap = state.Wrapping();
        // Time 0 does not count as the end, or a clip just started would end in a frame that lasts
        // 0 seconds.
        if (wrap == Wrap::Once && (state.time >= state.Length() || state.time < 0)) ended.push_back(state.name);
        // Holds the time at the end, so that a change of direction takes effect at once.
        if (wrap == Wrap::Clamp) state.time = std::clamp(state.time, 0.0f, state.Length());
        // Must stay the last use of the state in this loop, as a called method may remove it or
        // add others.
        CallBetween(state, before, state.time);
    }
    if (!onlyWhenSeen || poser->Seen()) Sample();
    // The last pose has been written, so clips that play once now rewind, unless a method called by a clip has started
    // them again.
    for (const std::string& name : ended) {
        const AnimationState* state = State(name);
        if (state && state->enabled && (state->time >= state->Length() || state->time < 0)) Stop(name);
    }
}

void AnimationPlayer::CallBetween(const AnimationState& state, float from, float to)
{
    // At speed 0 both times are equal, so scrubbing by game code calls nothing.
    if (from == to || state.clip->calls.empty()) return;
    const float length = state.Length();
    const Wrap wrap = state.Wrapping();
    const auto clip = state.clip; // a method that the clip calls may remove the state
    const bool back = to < from;
    const float low = std::min(from, to), high = std::max(from, to);
    std::vector<std::pair<float, const AnimationClip::Call*>> due;
    const auto collect = [&](float start, bool mirrored) {
        for (const AnimationClip::Call& call : clip->calls) {
            const float at = start + (mirrored ? length - call.time : call.time);
            // Includes calls that are due exactly at the new time, not at the previous one; except for a call at time
            // 0, which belongs to the first frame.
            const bool passed = back ? at >= low && at < high : (at > low || (at == 0 && low == 0)) && at <= high;
            if (passed) due.emplace_back(at, &call);
        }
    };
    if (length > 0 && (wrap == Wrap::Loop || wrap == Wrap::PingPong)) {
        // The number of the pass that a time falls in, rounded down, so -0.5 with length 1 is in
        // pass -1. The 64 bits keep the subtraction and the loop counter below from overflowing.
        const auto passAt = [length](float time) { return std::int64_t{TruncateTo<int>(std::floor(time / length))}; };
        const std::int64_t last = passAt(high);
        // Limits the work when one step spans many passes: length 0.125 and a step from 0 to 25
        // end in pass 200, and only passes 100 to 200 are looked at.
        for (std::int64_t pass = std::max(passAt(low), last - 100); pass <= last; ++pass)
            collect(static_cast<float>(pass) * length, wrap == Wrap::PingPong && pass % 2 != 0);
    } else {
        collect(0, false);
    }
    // Being stable, it puts the call at the end of one pass before the call at the start of the
    // next, though both are due at the same time.
    std::ranges::stable_sort(
        due, [&](const auto& a, const auto& b) { return back ? a.first > b.first : a.first < b.first; });
    const Ref<SceneObject> target(&object);
    for (const auto& [at, call] : due) {
        // A called method may destroy the object; the remaining calls are then dropped.
        if (!target) return;
        Guard(clip->path, [&] { target->Send(call->method, call->argument); });
    }
}

void AnimationPlayer::Sample()
{
    for (const AnimationState& state : states) {
        if (state.enabled && state.weight > 0) poser->Add(state.clip, Shown(state), state.weight);
    }
    poser->Write();
}

void AnimationPlayer::Rebind() { poser->Forget(); }

} // namespace engine
