#pragma once
#include "characters/models/actions/motion_loader.h"
#include "core/yondel_behaviour.h"

#include "engine/event.h"

#include <optional>

namespace engine {
struct AnimationState;
}

namespace yondel {

/// Where a character that starts to run wants to go, as it stands.
enum class eRequireMotion { None, Run_Left_Front, Run_Right_Front, Run_Left_Back, Run_Right_Back, Run_Left, Run_Right };

enum class AnimationCullingType { AlwaysAnimate, BasedOnRenderers };

/// On a model: plays its clips, one blending into the next. A motion plays only after its clip has been registered.
class MotionController final : public YondelBehaviour {
public:
    using eRequireMotion = yondel::eRequireMotion;
    static constexpr float DefaultFadeTime = 0.2f;

    IMotionLoader motionLoader;
    /// Running begins and ends with motions of its own.
    bool UseFineMotion = false;
    float MotionSpeed = 1;
    /// A motion that was requested starts.
    Event<MOTION_ID> OnPlayMotion;

    /// Plays at the next update, unless another one is requested before.
    void RequestMotion(MOTION_ID id, float motionAnimationSpeed = 1)
    {
        RequestMotion(id, DefaultFadeTime, motionAnimationSpeed);
    }
    void RequestMotion(MOTION_ID id, float fadeTime, float motionAnimationSpeed);
    void PlayMotion(MOTION_ID id, float fadeTime, float animationSpeed);
    /// And takes its first pose at once.
    void InstantPlayMotion(MOTION_ID id, float fadeTime = 0, float animationSpeed = 1);

    /// Answers whether the clip is there now.
    bool RegisterMotion(MOTION_ID id);
    bool RequestRegisterMotion(MOTION_ID id) { return RegisterMotion(id); }

    /// Also when it is about to; no longer once it holds its last pose.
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
    /// Of the same object; none when it has none.
    AnimationPlayer* Animation() const;

    /// Holds the pose, or that of this time, and forgets what was requested.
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
