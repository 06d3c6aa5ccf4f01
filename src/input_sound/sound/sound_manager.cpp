/*
 * Applies the player's volume and mute settings, controls the mixer and sets up audio sources from
 * the sound table. The setters store a value in the game config or a mute flag and then, except
 * for voices, refresh the music and the active effects. The mixer is loaded at its first use, and
 * its master level follows the master volume. Mute and Unmute work on that level alone and are
 * independent of the flags behind IsMute.
 */
#include "input_sound/sound/sound_manager.h"

#include "core/settings/game_config.h"
#include "engine/platform/platform.h"
#include "engine/scene.h"
#include "engine/sound/audio_system.h"
#include "input_sound/sound/bgm_controller.h"
#include "input_sound/sound/se_controller.h"
#include "masterdata/lookup.h"
#include "player/surroundings.h"
#include "resources/resources_manager.h"

namespace yondel {
namespace {
constexpr float minMasterVolumeLimit = 0.01f, minSeVolumeLimit = 0.005f, minVoiceVolumeLimit = 0.005f;
constexpr float silence = -80;

// Linear in decibels: rate 0 gives -80, 0.5 gives -42 and 1 gives -4.
float DecibelsOfRate(float rate) { return Lerp(silence, -4.0f, rate); }
} // namespace

SoundManager::SoundManager() = default;
SoundManager::~SoundManager() = default;

void SoundManager::OnCreate()
{
    SetInstance(*this);
    ResourcesManager::OnUnloadUnusedAssets.Add(*this, &SoundManager::WakeUpBGM);
}

void SoundManager::OnDestroy() { RemoveInstance(*this); }

// Regaining the focus ends this mute whatever the option says, so changing the option in the
// background can't leave the game silent.
void SoundManager::OnFocus(bool focused) { SetMuteAtPcFocus(!focused && Config::GetGameConfig().IsPcFocusSoundMute); }

void SoundManager::OnUpdate()
{
    SelectLoops();
    // Only the queued effects and the cache wait for audible effects; loops are selected in every
    // update, since they live on through a mute.
    if (ShouldPlayConfigVolume(SoundSourceType::SE)) {
        PlayStacks();
        TrimSeCache();
    }
    WatchVoices();
    if (mixer) mixer->Advance(object.GetScene().time.realDelta);
}

Transform& SoundManager::Root(Ref<Transform>& root, const char* name)
{
    if (!root) {
        root = &object.GetScene().Create(name, &transform).transform;
        root->SetPosition(Vec3(0));
    }
    return *root;
}

AudioListener* SoundManager::Listener() { return object.GetScene().Service<AudioSystem>().Listener(); }

bool SoundManager::MuteAtConfig() const { return Config::GetGameConfig().IsMute; }
bool SoundManager::IsMute() const { return MuteAtConfig() || muteAtTemporary || muteAtPcFocus; }

float SoundManager::MasterVolumeRate() const { return IsMute() ? 0 : Config::GetGameConfig().MasterVolume.Value(); }
float SoundManager::BgmVolumeRate() const { return IsMute() ? 0 : Config::GetGameConfig().BGMVolume.Value(); }
float SoundManager::SeVolumeRate() const { return IsMute() ? 0 : Config::GetGameConfig().SEVolume.Value(); }
float SoundManager::VoiceVolumeRate() const { return IsMute() ? 0 : Config::GetGameConfig().VoiceVolume.Value(); }

void SoundManager::SetMasterVolumeRate(float rate)
{
    Config::GetGameConfig().MasterVolume = rate;
    // While Mute holds the mixer silent, the new level is only stored for Unmute; setting it at
    // once would end the silence.
    if (masterValue)
        masterValue = DecibelsOfRate(rate);
    else if (const auto levels = Mixer())
        levels->SetParameter(MASTER_VOLUME_KEY, DecibelsOfRate(rate));
    RefreshVolumes();
}

void SoundManager::SetBgmVolumeRate(float rate)
{
    Config::GetGameConfig().BGMVolume = rate;
    RefreshVolumes();
}

void SoundManager::SetSeVolumeRate(float rate)
{
    Config::GetGameConfig().SEVolume = rate;
    RefreshVolumes();
}

// RefreshVolumes reaches music and effects but no voices, so the rate is only stored.
void SoundManager::SetVoiceVolumeRate(float rate) { Config::GetGameConfig().VoiceVolume = rate; }

void SoundManager::SetMuteAtConfig(bool mute)
{
    Config::GetGameConfig().IsMute = mute;
    RefreshVolumes();
}

void SoundManager::SetMuteAtTemporary(bool mute)
{
    muteAtTemporary = mute;
    RefreshVolumes();
}

void SoundManager::SetMuteAtPcFocus(bool mute)
{
    muteAtPcFocus = mute;
    RefreshVolumes();
}

void SoundManager::RefreshVolumes()
{
    RefreshBgmVolume();
    for (const auto& [id, players] : seCacheList) {
        for (const auto& player : players) {
            if (player && player->object.Active()) player->VolumeUpdate();
        }
    }
}

bool SoundManager::ShouldPlayConfigVolume(SoundSourceType type) const
{
    if (MasterVolumeRate() < minMasterVolumeLimit) return false;
    if (type == SoundSourceType::VOICE) return VoiceVolumeRate() >= minVoiceVolumeLimit;
    if (type == SoundSourceType::SE) return SeVolumeRate() >= minSeVolumeLimit;
    return true;
}

std::shared_ptr<AudioMixer> SoundManager::Mixer()
{
    if (mixer) return mixer;
    mixer = std::dynamic_pointer_cast<AudioMixer>(ResourcesManager::GetInstance().LoadMixer(1));
    if (!mixer) return nullptr;
    useMixerSnapShot = mixer->HasSnapshot("Default") ? "Default" : "";
    // Uses the stored volume, not MasterVolumeRate, so that a mute at loading time isn't written
    // into the mixer's level.
    mixer->SetParameter(MASTER_VOLUME_KEY, DecibelsOfRate(Config::GetGameConfig().MasterVolume));
    return mixer;
}

void SoundManager::Mute()
{
    const auto levels = Mixer();
    // A second Mute must not store silence as the level to restore.
    if (masterValue || !levels) return;
    masterValue = levels->Parameter(MASTER_VOLUME_KEY);
    levels->SetParameter(MASTER_VOLUME_KEY, silence);
}

void SoundManager::Unmute()
{
    if (const auto level = std::exchange(masterValue, std::nullopt)) mixer->SetParameter(MASTER_VOLUME_KEY, *level);
}

void SoundManager::ChangeMixerSnapshot(std::string_view name, float changeTime)
{
    if (const auto& manager = GetInstance()) manager->_ChangeMixerSnapshot(name, changeTime);
}

void SoundManager::ChangeBackMixerSnapshot(float changeTime)
{
    // The name is copied because the call assigns previosMixerSnapShot. The two stored names swap,
    // so repeated calls switch back and forth.
    if (const auto& manager = GetInstance())
        manager->_ChangeMixerSnapshot(std::string(manager->previosMixerSnapShot), changeTime);
}

void SoundManager::_ChangeMixerSnapshot(std::string_view name, float changeTime)
{
    const auto levels = Mixer();
    // A rejected name leaves both stored names as they are, so ChangeBackMixerSnapshot still finds
    // the last real one.
    if (!levels || useMixerSnapShot.empty() || useMixerSnapShot == name || !levels->HasSnapshot(name)) return;
    const AudioMixer::Weighted blend[] = {{useMixerSnapShot, 0}, {name, 1}};
    levels->TransitionTo(blend, changeTime);
    previosMixerSnapShot = std::exchange(useMixerSnapShot, std::string(name));
}

// Sets up a source in three layers: the group of its type, the values of its row in the sound
// table, and the map's distance scale. Returns random factors for the caller to apply, or 1 and 1
// without a row.
SoundManager::TableRates SoundManager::ReflectionSourceTable(
    AudioSource& audio, int id, SoundSourceType type, bool forceLoopFlag)
{
    if (!audio.mixer && Mixer()) {
        // Indexed by SoundSourceType, so the order must match the enum.
        constexpr const char* groups[] = {"BGM", "SE", "Voice"};
        audio.mixer = mixer;
        audio.mixerGroup = groups[static_cast<int>(type)];
    }
    const auto sounds = Find(Master().SoundTable, static_cast<std::uint8_t>(type));
    // Comes before the returns below, so that a forced loop also works without a row.
    if (forceLoopFlag) audio.loop = true;
    if (!sounds) return {};
    Row<SoundTableData> row = Find(*sounds, static_cast<std::uint32_t>(id));
    // It stands in as a whole: a sound with its own row takes no missing values from it.
    if (!row) row = Find(*sounds, 0); // the default row for all sounds of this type
    if (!row) return {};

    const auto apply = [](const auto& setting, auto& field) {
        // An unset value keeps what the source already has.
        if (setting) field = static_cast<std::remove_cvref_t<decltype(field)>>(*setting);
    };
    if (Mixer() && mixer->FindGroup(row->mixerGroup) >= 0) {
        audio.mixer = mixer;
        audio.mixerGroup = std::string(row->mixerGroup);
    }
    apply(row->playOnAwake, static_cast<bool&>(audio.playOnAwake));
    if (!forceLoopFlag) apply(row->loop, static_cast<bool&>(audio.loop));
    apply(row->priority, static_cast<int&>(audio.priority));
    apply(row->stereoPan, static_cast<float&>(audio.stereoPan));
    apply(row->spatialBlend, static_cast<float&>(audio.spatialBlend));
    apply(row->reverbZoneMix, static_cast<float&>(audio.reverbZoneMix));
    apply(row->dopplerLevel, static_cast<float&>(audio.dopplerLevel));
    apply(row->spread, static_cast<float&>(audio.spread));
    apply(row->volumeRolloff, static_cast<Rolloff&>(audio.rolloff));
    apply(row->minDistance, static_cast<float&>(audio.minDistance));
    apply(row->maxDistance, static_cast<float&>(audio.maxDistance));
    // A reused source may still carry the scale of an earlier map.
    audio.distanceScale = 1;
    if (const std::uint32_t map = Surroundings::MapId(); map != 0) {
        const float scale = DatabaseAsset::GetInstance().GetMapInfo(map)->maxDistanceScale;
        if (scale != 0) audio.distanceScale = scale;
    }

    const auto drawn = [](std::optional<float> least, std::optional<float> most) {
        // Both bounds are needed; with equal ones, such as 0.5 and 0.5, the factor is fixed.
        return least && most ? Platform::Current().random.Range(*least, *most) : 1.0f;
    };
    return {drawn(row->randomVolumeMin, row->randomVolumeMax), drawn(row->randomPitchMin, row->randomPitchMax)};
}

} // namespace yondel
