/*
 * Starts, stops and tracks voices for SoundManager. Each request gets a shared record in
 * voicePlayList that lives through loading and playing and stays for a while after the end, so
 * that the same voice can start again without being loaded. PlayVoice reuses such a record or
 * loads a new one, the stop methods mark records as stopped, and WatchVoices removes the ended
 * ones. All of these report the end through the record's Finish.
 */
#include "engine/main_queue.h"
#include "engine/scene.h"
#include "input_sound/sound/sound_manager.h"
#include "input_sound/sound/voice_controller.h"
#include "resources/resources_manager.h"

#include <algorithm>

namespace yondel {
namespace {
constexpr float voiceListAdjustmentTime = 10; // seconds
} // namespace

struct SoundManager::PlayVoiceInfo {
    int voiceID = 0;
    Ref<VoiceController> ctrl; // none while the voice is loading
    Ref<SceneObject> linkObject;
    VoiceFinished onFinishVoice;
    bool loading = true;
    bool stopped = false;

    // A loading voice has no controller yet, so only the flag can end it; after that an inactive
    // or destroyed object counts as ended too.
    bool Stopped() const { return stopped || (!loading && !(ctrl && ctrl->object.Active())); }
    // The callback is taken out before it is called, so it runs at most once, even when it stops
    // or plays voices itself.
    void Finish() { SafeInvoke(std::exchange(onFinishVoice, nullptr), linkObject.Get(), voiceID); }
};

void SoundManager::PlayVoice(int id, float volume, SceneObject* linkObject, VoiceFinished onFinishVoice)
{
    if (!ShouldPlayConfigVolume(SoundSourceType::VOICE)) {
        // Called in the next frame, since the caller may first have to store that the voice plays.
        if (onFinishVoice)
            PostToMain([id, link = Ref(linkObject), finish = std::move(onFinishVoice)] { finish(link.Get(), id); });
        return;
    }
    // The volume is fixed at the time of the request, also for a voice that loads first: a rate of
    // 0.8 and a volume of 1 give 0.4, which the table's rate then scales.
    const auto begin = [this, volume = VoiceVolumeRate() * volume * 0.5f](PlayVoiceInfo& voice) {
        voice.stopped = false;
        voice.ctrl->SetLinkObject(voice.linkObject.Get());
        AudioSource& source = *voice.ctrl->Source;
        const TableRates rates = ReflectionSourceTable(source, voice.voiceID, SoundSourceType::VOICE);
        source.pitch = rates.pitch;
        voice.ctrl->Play(volume * rates.volume);
    };
    // A voice that still plays doesn't match, so the same id can sound twice at once. One stopped
    // while loading has no controller and can't be reused either.
    const auto ended = std::ranges::find_if(
        voicePlayList, [id](const auto& voice) { return voice->voiceID == id && voice->Stopped() && voice->ctrl; });
    if (ended != voicePlayList.end()) {
        const auto voice = *ended;
        // The previous request must hear of its end before its callback is overwritten.
        voice->Finish();
        voice->linkObject = linkObject;
        voice->onFinishVoice = std::move(onFinishVoice);
        return begin(*voice);
    }
    const auto voice = voicePlayList.emplace_back(std::make_shared<PlayVoiceInfo>());
    voice->voiceID = id;
    voice->linkObject = linkObject;
    voice->onFinishVoice = std::move(onFinishVoice);
    const auto arrived = [this, voice, begin](const TemplatePtr& loaded) {
        voice->loading = false;
        // A voice stopped during loading is dropped without making an object. A failed load ends
        // the same way, and its callback still runs.
        if (loaded && !voice->stopped) {
            SceneObject& made = object.GetScene().Make(*loaded, &VoiceRoot());
            made.name = "Vo_" + std::to_string(voice->voiceID);
            auto& controller = made.Need<VoiceController>();
            controller.Setup(voice->voiceID);
            if (controller.Source) {
                voice->ctrl = &controller;
                return begin(*voice);
            }
            controller.Delete();
        }
        std::erase(voicePlayList, voice);
        voice->Finish();
    };
    ResourcesManager::GetInstance().LoadVoice(id, WhileAlive(*this, arrived));
}

void SoundManager::StopVoice(int id)
{
    const auto playing = std::ranges::find_if(
        voicePlayList, [id](const auto& voice) { return voice->voiceID == id && !voice->Stopped(); });
    if (playing == voicePlayList.end()) return;
    const auto voice = *playing;
    voice->stopped = true;
    if (voice->ctrl) voice->ctrl->Stop();
    voice->Finish();
}

void SoundManager::StopVoiceAll()
{
    // Callbacks may start voices and so change the list, hence the loop over a copy.
    const auto voices = voicePlayList;
    for (const auto& voice : voices) {
        voice->stopped = true;
        if (voice->ctrl) voice->ctrl->Stop();
        voice->Finish();
    }
}

bool SoundManager::IsPlaying(int id) const
{
    return std::ranges::any_of(voicePlayList,
        [id](const auto& voice) { return voice->voiceID == id && voice->ctrl && voice->ctrl->IsPlaying(); });
}

// A voice that ends by itself is reported here or when it is played again, not at the moment it
// falls silent.
void SoundManager::WatchVoices()
{
    voiceSweepIn -= object.GetScene().time.realDelta;
    if (voiceSweepIn > 0) return;
    voiceSweepIn = voiceListAdjustmentTime;
    const auto voices = voicePlayList;
    for (const auto& voice : voices) {
        if (voice->loading || !voice->Stopped()) continue;
        // Removed before the callback runs, so that playing the same id from there can't pick up a
        // controller that is being deleted.
        std::erase(voicePlayList, voice);
        if (voice->ctrl) voice->ctrl->Delete();
        voice->Finish();
    }
}

} // namespace yondel
