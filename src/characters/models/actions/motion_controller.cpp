/*
 * Holds the latest motion request until the next update, then cross-fades the animation player to
 * it. With UseFineMotion, a request may first be swapped for a run transition or dropped, and
 * OnUpdate leads from a finished transition into running or idling. Motions have to be registered
 * before they are played, as PlayMotion does nothing for one without a state. MotionSpeed
 * remembers the speed while a paused state's own speed is 0.
 */
#include "characters/models/actions/motion_controller.h"

#include "engine/animation/animation_player.h"
#include "engine/scene_object.h"

namespace yondel {

namespace {

constexpr float fineFadeTime = 0.1f;

// A range test: the six ids that RunStartFor can return must lie between these two in MOTION_ID,
// with no other motion among them.
bool IsRunStart(MOTION_ID id) { return id >= F_RUN_S_L1 && id <= F_RUN_S_R3; }
bool IsRunEnd(MOTION_ID id) { return id == F_RUN_E_L || id == F_RUN_E_R; }

MOTION_ID RunStartFor(eRequireMotion direction)
{
    switch (direction) {
    case eRequireMotion::Run_Left_Front:
        return F_RUN_S_L1;
    case eRequireMotion::Run_Right_Front:
        return F_RUN_S_R1;
    case eRequireMotion::Run_Left:
        return F_RUN_S_L2;
    case eRequireMotion::Run_Right:
        return F_RUN_S_R2;
    case eRequireMotion::Run_Left_Back:
        return F_RUN_S_L3;
    case eRequireMotion::Run_Right_Back:
        return F_RUN_S_R3;
    // Without a direction there is no transition. Refine then asks for F_RUN itself, only with the
    // shorter fade.
    default:
        return F_RUN;
    }
}

/// Menus and yondel battles play these motions without an action that says that they loop.
bool GoesOn(MOTION_ID id)
{
    switch (id) {
    case F_IDLE:
    case F_WALK:
    case F_RUN:
    case F_FISH_IDLE:
    case B_IDLE:
    case B_RUN:
    case B_DEATH_LP:
    case CB_WALK_LEFT:
    case CB_WALK_RIGHT:
    case CB_WALK_BACK:
    case CB_BATTERY_MODE_IDLE:
        return true;
    default:
        return false;
    }
}

bool HoldsLastPose(const AnimationState& state)
{
    return state.Wrapping() == Wrap::Clamp && state.time >= state.Length();
}

} // namespace

AnimationPlayer* MotionController::Animation() const
{
    // Looked up again for as long as none is held, so a player that is added to the object later
    // is still found.
    if (!animation) animation = object.Get<AnimationPlayer>();
    return animation.Get();
}

AnimationState* MotionController::GetAnimationState(std::string_view name) const
{
    AnimationPlayer* player = Animation();
    return player ? player->State(name) : nullptr;
}

bool MotionController::RegisterMotion(MOTION_ID id)
{
    // Calling Animation() also fills in `animation`, which the lines below use directly.
    if (!motionLoader || !Animation()) return false;
    const std::string name = GetMotionName(id);
    // An existing state is left alone, and with it any loop setting made since it was added.
    if (animation->Has(name)) return true;
    const auto clip = motionLoader.LoadMotion(id);
    if (!clip) return false;
    animation->Add(clip, name);
    SetLoop(id, GoesOn(id));
    return true;
}

void MotionController::SetLoop(MOTION_ID id, bool loops)
{
    AnimationState* state = GetAnimationState(id);
    if (!state || (state->clip->wrap != Wrap::Default && state->clip->wrap != Wrap::Once)) return;
    // A clip that stopped at its end would leave no pose to blend from.
    state->wrap = loops ? Wrap::Loop : Wrap::Clamp;
}

void MotionController::RequestMotion(MOTION_ID id, float fadeTime, float motionAnimationSpeed)
{
    const MOTION_REQUEST wanted{id, fadeTime, motionAnimationSpeed};
    // Refine needs a current motion to start from. If it returns none, an earlier request that is
    // still waiting is dropped as well.
    request = UseFineMotion && nowMotionID ? Refine(wanted) : wanted;
}

/// Replaces a motion by a transition when running starts or ends. None if the current motion goes on.
std::optional<MotionController::MOTION_REQUEST> MotionController::Refine(MOTION_REQUEST wanted) const
{
    const MOTION_ID now = *nowMotionID;
    const bool isRunning = now == F_RUN || IsRunStart(now);
    const auto instead = [&](MOTION_ID id) {
        // If the transition has no clip, the wanted motion is played at once. Otherwise the model would stay in its
        // current motion forever.
        return MOTION_REQUEST{IsExistMotionClip(id) ? id : wanted.id, fineFadeTime, wanted.animationSpeed};
    };
    // For example, F_RUN requested during F_IDLE with Run_Left becomes F_RUN_S_L2, fading over 0.1
    // and keeping the requested speed.
    if (wanted.id == F_RUN && (now == F_IDLE || now == F_WALK || IsRunEnd(now)))
        return instead(RunStartFor(requireMotion));
    if (wanted.id == F_WALK && (isRunning || IsRunEnd(now))) return std::nullopt;
    if (wanted.id == F_IDLE && isRunning) return instead(F_RUN_E_L);
    return wanted;
}

void MotionController::OnUpdate()
{
    // The request is cleared before anything is played, so a new one made by a listener of
    // OnPlayMotion survives until the next update.
    if (const auto wanted = std::exchange(request, std::nullopt)) {
        PlayMotion(wanted->id, wanted->fadeTime, wanted->animationSpeed);
        OnPlayMotion(wanted->id);
    } else if (nowMotionID && (IsRunStart(*nowMotionID) || IsRunEnd(*nowMotionID))) {
        const AnimationState* state = NowState();
        // A state that has been disabled counts as finished, whatever its time is. The following
        // motion takes over the transition's speed and doesn't raise OnPlayMotion.
        if (state && (state->time >= state->Length() || !state->enabled))
            PlayMotion(IsRunStart(*nowMotionID) ? F_RUN : F_IDLE, fineFadeTime, state->speed);
    }
}

void MotionController::PlayMotion(MOTION_ID id, float fadeTime, float animationSpeed)
{
    std::string name = GetMotionName(id);
    AnimationState* state = GetAnimationState(name);
    if (!state) return;
    // Gives the outgoing state its speed back in case it was paused. This must happen before
    // MotionSpeed and nowMotionName change, as it uses both.
    RestartMotion();
    state->speed = MotionSpeed = animationSpeed;
    // Rewinds a state that was played before: 1.3 becomes 0. A negative time is kept.
    state->time = std::min(state->time, 0.0f);
    nowMotionID = id;
    nowMotionName = std::move(name);
    // If nothing is playing there is no pose to blend from, so the motion starts without a fade.
    animation->CrossFade(nowMotionName, animation->Playing() ? fadeTime : 0);
}

void MotionController::InstantPlayMotion(MOTION_ID id, float fadeTime, float animationSpeed)
{
    PlayMotion(id, fadeTime, animationSpeed);
    if (Animation()) animation->Sample();
}

bool MotionController::IsNowPlayingMotion(MOTION_ID id) const
{
    // `request` holds the refined motion: if F_RUN was replaced by F_RUN_S_L2, only the latter
    // counts as requested.
    return (request && request->id == id) || (nowMotionID == id && IsAnimationPlaying());
}

bool MotionController::IsAnimationPlaying() const
{
    const AnimationState* state = NowState();
    return Animation() && animation->Playing() && !(state && HoldsLastPose(*state));
}

float MotionController::GetMotionTime(MOTION_ID id) const
{
    const AnimationState* state = GetAnimationState(id);
    return state ? state->Length() : 0;
}

std::shared_ptr<const AnimationClip> MotionController::GetMotionClip(MOTION_ID id) const
{
    const AnimationState* state = GetAnimationState(id);
    return state ? state->clip : nullptr;
}

void MotionController::PauseMotion(std::optional<float> animStateTime)
{
    AnimationState* state = NowState();
    if (!state) return;
    // Only the state is stopped. MotionSpeed keeps its value, from which RestartMotion resumes.
    state->speed = 0;
    state->time = animStateTime.value_or(state->time);
    // Otherwise the next update would start the requested motion and end the pause.
    request.reset();
}

void MotionController::RestartMotion()
{
    if (AnimationState* state = NowState()) state->speed = MotionSpeed;
}

void MotionController::ChangeAnimationSpeed(float animationSpeed)
{
    // Setting the same speed again leaves a paused motion paused. With MotionSpeed 1, passing 1
    // changes nothing, but passing 2 resumes the motion at 2.
    if (std::exchange(MotionSpeed, animationSpeed) != animationSpeed) RestartMotion();
}

void MotionController::ChangeAnimationCullingType(AnimationCullingType type)
{
    if (Animation()) animation->onlyWhenSeen = type == AnimationCullingType::BasedOnRenderers;
}

} // namespace yondel
