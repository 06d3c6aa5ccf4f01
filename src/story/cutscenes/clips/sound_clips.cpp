/*
 * Starts the sounds of a cutscene when its clips are entered. A cutscene's own sound plays through
 * an AudioSource on the actor, prepared in OnAwake, while music, table effects and mixer snapshots
 * go through SoundManager. Only a looped effect has work left on leaving, so its controller is
 * kept from the callback until OnLeave.
 */
#include "story/cutscenes/clips/sound_clips.h"
#include "engine/sound/audio_clip.h"
#include "input_sound/sound/se_controller.h"
#include "input_sound/sound/sound_manager.h"

namespace yondel::CutsceneData {

void ClipData_Sound::OnAwake()
{
    if (!Clip) return;
    if (!Source) Source = &actor->Add<AudioSource>();
    Source->playOnAwake = false;
    Source->clip = static_cast<const std::shared_ptr<AudioClip>&>(Clip);
}

void ClipData_Sound::OnEnter(float frame)
{
    if (Source && Clip->Seconds() > frame / framesPerSecond) Source->Play();
}

void ClipData_PlayBGM::OnEnter(float)
{
    if (TableId == 0) return SoundManager::StopBGM(IsCrossFade, FadeTime);
    if (IsCrossFade)
        SoundManager::PlayCrossFadeBGM(TableId, 1, FadeTime, 0, 0);
    else
        SoundManager::PlayBGM(TableId);
}

void ClipData_PlaySE::OnEnter(float)
{
    if (!Loop) return SoundManager::OneShotSE(TableId, actor->transform.Position(), {}, Volume, Pitch);
    m_Controller = nullptr;
    SoundManager::LoopSE(TableId, *actor, Volume, Pitch, true, SoundManager::SoundKind::Environmental,
        WhileAlive(*this, [this](SEController* controller) { m_Controller = controller; }));
}

void ClipData_PlaySE::OnLeave(float)
{
    constexpr float shortest = 0.001f;
    // FadeOut takes the inverse of the time: 0.5 gives 2, and 0 is raised to 0.001 and gives 1000.
    if (m_Controller) std::exchange(m_Controller, nullptr)->FadeOut(1 / std::max<float>(FadeTime, shortest));
}

void ClipData_ChangeAudioMixer::OnEnter(float) { SoundManager::ChangeMixerSnapshot(Snapshot, ReachTime); }

} // namespace yondel::CutsceneData
