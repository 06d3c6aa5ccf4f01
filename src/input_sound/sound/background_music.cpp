/*
 * Turns requests for music into at most one current piece, playBGM, while a piece that it replaces
 * fades out on its own and destroys itself. A request goes from the static functions to _PlayBGM,
 * which records the wanted id and loads the content; when that arrives, StartBGM retires the old
 * piece and sets volume, pitch, delay and start position of the new one. Since loading may end in
 * a later frame, playBGMID is the piece last asked for and can differ from the one in playBGM, and
 * loadingBGM tells whether an answer is still wanted.
 */
#include "engine/scene.h"
#include "input_sound/sound/bgm_controller.h"
#include "input_sound/sound/sound_manager.h"
#include "input_sound/sound/sound_util.h"
#include "masterdata/helpers/voice_table_helper.h"
#include "resources/resources_manager.h"

namespace yondel {

void SoundManager::PlayBGM(int id, float volume) { PlayCrossFadeBGM(id, volume, 0, 0, 0); }

void SoundManager::PlayCrossFadeBGM(int id, float volume, float fadeOutSecond, float delay, float fadeInSecond,
    std::optional<float> startTime, bool forceLoopFlag)
{
    if (const auto& manager = GetInstance())
        manager->_PlayBGM({id, volume, fadeOutSecond, delay, fadeInSecond, startTime, forceLoopFlag});
}

void SoundManager::PlayCrossFadeBGM(
    int id, float volume, const SoundFadeTableData& fade, std::optional<float> startTime)
{
    PlayCrossFadeBGM(id, volume, fade.fadeout_time, fade.delay_crossfade_time, fade.fadein_time, startTime);
}

// Notes the piece and position being left, so that StartBGM can resume it. With piece 5 at 42
// seconds, id 0 stops it, and a later request for 5 without a start time goes on at 42. The note
// stays as it is while no music is current.
void SoundManager::PlayStateBGM(std::uint32_t id)
{
    const auto& manager = GetInstance();
    if (!manager) return;
    if (const auto& music = manager->playBGM) {
        manager->previousPlayBGMID = manager->playBGMID;
        // Requested music that is still loading later starts from its beginning.
        manager->previousPlayBGMTime = music->BgmId() == manager->playBGMID ? music->loopSource->PlaybackSeconds() : 0;
    }
    if (id == 0)
        StopBGM(true);
    else
        PlayBGM(static_cast<int>(id), 1);
}

void SoundManager::StopBGM(bool isfade, float fadeSecond)
{
    const auto& manager = GetInstance();
    if (!manager) return;
    // Makes the answer of a load under way unwanted; otherwise it would start music after the
    // stop.
    manager->loadingBGM.reset();
    manager->_StopBGM(isfade, fadeSecond);
}

void SoundManager::_StopBGM(bool isfade, float fadeSecond)
{
    const auto music = std::exchange(playBGM, nullptr);
    if (!music) return;
    if (isfade)
        music->FadeOut(true, fadeSecond);
    else
        music->DestroyBGM();
}

void SoundManager::PauseBGM(bool isfade, float fadeSecond)
{
    const auto& manager = GetInstance();
    if (!manager || !manager->playBGM) return;
    if (isfade)
        manager->playBGM->FadeOut(false, fadeSecond);
    else
        manager->playBGM->Pause();
}

void SoundManager::UnPauseBGM(bool isfade)
{
    if (const auto& manager = GetInstance(); manager && manager->playBGM) manager->playBGM->UnPause(isfade);
}

void SoundManager::WakeUpBGM()
{
    if (const auto& manager = GetInstance(); manager && manager->playBGM) manager->playBGM->WakeUp();
}

bool SoundManager::_IsPlayingBGM() const { return playBGM && playBGM->IsPlaying(); }

void SoundManager::SetTempBgmVolumeRate(float rate)
{
    tempBgmVolumeRate = rate;
    RefreshBgmVolume();
}

void SoundManager::RefreshBgmVolume()
{
    if (playBGM) playBGM->SetMasterVolume(requestedBgmVolume * BgmVolumeRate() * tempBgmVolumeRate);
}

void SoundManager::_PlayBGM(BGMRequest request)
{
    if (playBGM && request.id == playBGMID) return;
    playBGMID = request.id;
    loadingBGM = request.id;
    // A fade-out of 0 is replaced by the default length, which is what PlayBGM gets.
    if (request.fadeOutSecond == 0) request.fadeOutSecond = BGMFadeDefalutSecond;
    const auto arrived = [this, request](const TemplatePtr& loaded, BundleHold bundle) {
        // Only the latest request counts. If A plays and B, then A are asked for while B loads,
        // the answer for B is dropped and A plays on undisturbed.
        if (loadingBGM != request.id || (playBGM && playBGM->BgmId() == request.id)) return;
        loadingBGM.reset();
        BGMController* music = nullptr;
        if (loaded) {
            SceneObject& made = object.GetScene().Make(*loaded, &BgmRoot());
            made.name = "Bgm_" + std::to_string(request.id);
            music = &made.Need<BGMController>();
            music->Setup(request.id, std::move(bundle));
            // Without a source, music becomes null, and StartBGM then fades the old piece out and
            // starts nothing.
            if (!music->loopSource) std::exchange(music, nullptr)->DestroyBGM();
        }
        StartBGM(request, music);
    };
    ResourcesManager::GetInstance().LoadBGM(request.id, WhileAlive(*this, arrived));
}

void SoundManager::StartBGM(const BGMRequest& request, BGMController* music)
{
    std::optional<float> seekTime;
    // The new piece waits for the fade-out plus the requested delay: 2 and 0.5 seconds give 2.5.
    float fadeOut = request.fadeOutSecond, delay = fadeOut + request.delay, fadeIn = request.fadeInSecond;
    if (playBGM && music) {
        // This has to come before _StopBGM, which clears playBGM. An entry for this pair of pieces
        // makes both fades run at the same time, and its position outranks the requested and the
        // noted one.
        if (const auto sync = SoundSyncFadeTableHelper::GetItem(playBGM->BgmId(), request.id)) {
            seekTime = SoundUtil::CrossFadeSeekTime(
                sync->fromBpm, sync->toBpm, sync->syncAdjustMeasure, playBGM->loopSource->PlaybackSeconds());
            fadeOut = fadeIn = sync->fadeSecond;
            delay = 0;
        }
    }
    _StopBGM(true, fadeOut);
    playBGM = music;
    if (!music) return;

    AudioSource& source = *music->loopSource;
    const TableRates rates = ReflectionSourceTable(source, request.id, SoundSourceType::BGM, request.forceLoopFlag);
    music->SetTableVolume(rates.volume);
    requestedBgmVolume = request.volume;
    RefreshBgmVolume();
    source.pitch = rates.pitch;
    if (fadeIn > 0)
        music->FadeIn(false, fadeIn, delay);
    else
        music->Play(delay);
    if (!seekTime) seekTime = request.startTime;
    if (!seekTime && request.id == previousPlayBGMID) {
        seekTime = previousPlayBGMTime;
        previousPlayBGMID = -1;
    }
    if (seekTime) source.SetPlaybackSeconds(*seekTime);
}

} // namespace yondel
