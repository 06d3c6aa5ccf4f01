#pragma once
#include "input_sound/sound/sound_manager.h"

namespace yondel {

/// Plays one sound effect at a time. While its object is inactive it is idle and can be reused for the same sound id.
class SEController : public YondelBehaviour {
public:
    enum class PlayStep { OneShot, Loop, CustomerLoop, FadeOut, Editor, None };
    static constexpr double DeleteRequestTime = 30; // seconds

    /// Whether the effect stops without a fade when the object that it follows is inactive or destroyed.
    bool IsLinkToHide = false;

    void SetSource(AudioSource& source);
    const Ref<AudioSource>& Source() const { return source; }
    void OneShot(float volume, float pitch, Vec3 position, SoundManager::SoundKind kind);
    void Loop(SceneObject& obj, float volume, float pitch, SoundManager::SoundKind kind);
    void CustomerLoop(float volume, float pitch, SoundManager::SoundKind kind);
    /// Fades out in 1 / fadeSpeed seconds.
    void FadeOut(float fadeSpeed = 1);
    void VolumeUpdate();

    /// The real time of the scene after which an idle SEController may be destroyed.
    double DeleteTime() const { return deleteTime; }
    void UpdateDeleteTime(double seconds = DeleteRequestTime);
    int GetPriority() const { return source ? int{source->priority} : 0; }
    float SqrDistance(Vec3 targetWorldPosition) const;
    SoundManager::SoundKind Kind() const { return kind; }

    void OnLateUpdate() override;
    void OnDisable() override;

private:
    void Start(PlayStep next, bool loop, float volume, float pitch, SoundManager::SoundKind startedKind);
    void Follow();

    Ref<AudioSource> source;
    Ref<SceneObject> linkObject;
    float sourceVolume = 0, requestVolume = 0;
    SoundManager::SoundKind kind = SoundManager::SoundKind::None;
    double deleteTime = 0;
    PlayStep step = PlayStep::None;
    float level = 1, fadeOutSpeed = 0;
};

} // namespace yondel
