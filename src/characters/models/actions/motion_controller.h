#pragma once
#include "characters/models/actions/motion_loader.h"
#include "core/yondel_behaviour.h"

#include "engine/event.h"

#include <optional>

namespace engine {
struct AnimationState;
}

namespace yondel {

/// The direction in which a character starts to run, relative to where it faces.
enum class eRequireMotion { None, Run_Left_Front, Run_Right_Front, Run_Left_Back, Run_Right_Back, Run_Left, Run_Right };

enum class AnimationCullingType { AlwaysAnimate, BasedOnRenderers };

/// On a model: plays its clips, one blending into the next. A motion plays only after its clip has been registered.
class MotionController final : public YondelBehaviour {
public:
    using eRequireMotion = yondel::eRequireMotion;
    static constexpr float DefaultFadeTime = 0.2f;

    IMotionLoader motionLoader;
    /// Plays transitions when running starts and ends.
    bool UseFineMotion = false;
    float MotionSpeed = 1;
    /// Raised when a requested motion starts.
    Event<MOTION_ID> OnPlayMotion;

    /// Plays the motion at the next update, unless another one is requested before that.
    void RequestMotion(MOTION_ID id, float motionAnimationSpeed = 1)
    {
        RequestMotion(id, DefaultFadeTime, motionAnimationSpeed);
    }
    void RequestMotion(MOTION_ID id, float fadeTime, float motionAnimationSpeed);
    void PlayMotion(MOTION_ID id, float fadeTime, float animationSpeed);
    /// Also applies the first pose at once.
    void InstantPlayMotion(MOTION_ID id, float fadeTime = 0, float animationSpeed = 1);

    /// Whether the motion begins again at its end. Clips that say themselves that they loop or stay always do so, but
    /// modelling tools don't write that.
    void SetLoop(MOTION_ID id, bool loops);

    /// Returns whether the clip is available.
    bool RegisterMotion(MOTION_ID id);
    bool RequestRegisterMotion(MOTION_ID id) { return RegisterMotion(id); }

    /// Also true for a requested motion. False when the motion only holds its last pose.
    bool IsNowPlayingMotion(MOTION_ID id) const;
    bool IsAnimationPlaying() const;
    std::optional<MOTION_ID> NowMotionID() const { return nowMotionID; }
    /// The clip's length; 0 for one that isn't registered.
    float GetMotionTime(MOTION_ID id) const;
    std::shared_ptr<const AnimationClip> GetMotionClip(MOTION_ID id) const;
    bool IsExistMotionClip(MOTION_ID id) const { return GetAnimationState(id) != nullptr; }
    AnimationState* GetAnimationState(MOTION_ID id) const { return GetAnimationState(GetMotionName(id)); }
    AnimationState* GetAnimationState(std::string_view name) const;
    static std::string GetMotionName(MOTION_ID id) { return MOTION_ID_Strings::ToString(id); }
    /// The object's animation player, if it has one.
    AnimationPlayer* Animation() const;

    /// Freezes the current pose, or the one at the given time, and drops a requested motion.
    void PauseMotion(std::optional<float> animStateTime = {});
    void RestartMotion();
    void ResetNowMotion() { RestartMotion(); }
    void ChangeAnimationSpeed(float animationSpeed);
    void ChangeAnimationCullingType(AnimationCullingType type);

    void SetRequestState(eRequireMotion motion) { requireMotion = motion; }
    eRequireMotion GetRequestState() const { return requireMotion; }

private:
    struct MOTION_REQUEST {
        MOTION_ID id;
        float fadeTime, animationSpeed;
    };

    void OnUpdate() override;
    std::optional<MOTION_REQUEST> Refine(MOTION_REQUEST wanted) const;
    AnimationState* NowState() const { return nowMotionID ? GetAnimationState(nowMotionName) : nullptr; }

    mutable Ref<AnimationPlayer> animation;
    std::optional<MOTION_ID> nowMotionID;
    std::string nowMotionName;
    std::optional<MOTION_REQUEST> request;
    eRequireMotion requireMotion = eRequireMotion::None;
};

} // namespace yondel
