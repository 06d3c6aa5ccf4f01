#pragma once
#include "core/yondel_behaviour.h"
#include "engine/sound/audio_source.h"

#include <functional>
#include <map>
#include <optional>

namespace masterdata {
struct SoundFadeTableData;
}

namespace yondel {

class BGMController;
class SEController;
class VoiceController;

/// Plays everything that the player hears: one music at a time, sound effects and voices by their ids (0 is none). It
/// lives as long as the game; the static operations do nothing without it.
class SoundManager : public YondelBehaviour, public MonoInstance<SoundManager> {
public:
    enum class SoundSourceType : std::uint8_t { BGM, SE, VOICE }; // as the sound table numbers them
    enum class SoundKind { None, Environmental };
    static constexpr float BGMFadeDefalutSecond = 0.1f;
    static constexpr std::string_view MASTER_VOLUME_KEY = "MasterVolume";

    SoundManager();
    ~SoundManager() override;

    // Music

    static void PlayBGM(int id, float volume = 1);
    /// The new music starts `fadeOutSecond + delay` after it has loaded. Without a start time, music that a state music
    /// interrupted goes on where it was.
    static void PlayCrossFadeBGM(int id, float volume, float fadeOutSecond, float delay, float fadeInSecond,
        std::optional<float> startTime = {}, bool forceLoopFlag = false);
    static void PlayCrossFadeBGM(
        int id, float volume, const masterdata::SoundFadeTableData& fade, std::optional<float> startTime = {});
    /// Music of a situation (a battle, a menu), after which the present one is to go on; 0 is silence.
    static void PlayStateBGM(std::uint32_t id);
    static void StopBGM(bool isfade, float fadeSecond = BGMFadeDefalutSecond);
    static void PauseBGM(bool isfade, float fadeSecond = BGMFadeDefalutSecond);
    static void UnPauseBGM(bool isfade);
    /// Music that a release of memory stops within the next frames goes on where it would be by then.
    static void WakeUpBGM();
    bool _IsPlayingBGM() const;
    /// Of the latest request, also after a stop.
    int PlayBGMID() const { return playBGMID; }
    int PreviousPlayBGMID() const { return previousPlayBGMID; }
    float PreviousPlayBGMTime() const { return previousPlayBGMTime; }
    float TempBgmVolumeRate() const { return tempBgmVolumeRate; }
    void SetTempBgmVolumeRate(float rate);

    // Sound effects. An id is a base id and a variant digit.

    static constexpr int SEID(int id, int variant) { return variant + id * 10; }
    /// At most two of one id sound per frame. With `enableListener` one that is too far from the listener is dropped.
    static void OneShotSE(int id, Vec3 point = Vec3(0), std::string_view objectName = {}, float volume = 1,
        float pitch = 1, bool enableListener = false, SoundKind kind = SoundKind::None);
    using SeResult = std::function<void(SEController*)>;
    /// Follows the object and fades out when that is gone or inactive.
    static void LoopSE(int id, SceneObject& linkObject, float volume = 1, float pitch = 1, bool enableListener = false,
        SoundKind kind = SoundKind::None, const SeResult& OnResult = {});
    /// Refused, it calls nobody; without its sound the result is none.
    void DirectSE(int id, float volume, float pitch, bool enableListener, Vec3 point, SoundKind kind = SoundKind::None,
        const SeResult& OnResult = {});
    void RegisterLoopSE(int id, SceneObject& linkObject, float volume, float pitch, bool enableListener,
        SoundKind kind = SoundKind::None, const SeResult& OnResult = {});
    /// Plays until its caller fades or stops it.
    void RegisterCustomerLoopSE(int id, float volume, float pitch, bool enableListener,
        SoundKind kind = SoundKind::None, const SeResult& OnResult = {});
    std::vector<Ref<Transform>> GetAllActiveSe(bool loopSeOnly = false);
    std::vector<Ref<Transform>> GetAllActiveLoopSe() { return GetAllActiveSe(true); }
    void StopAllSe(const std::vector<Ref<Transform>>& except = {});
    /// Drops the players that are idle now.
    static void ClearCache();
    void ClearSeCache();
    bool IsDisabledSeCulling = false;

    // Voices

    /// Told the followed object, if it still exists, and the voice: once, when the voice has ended, was stopped or
    /// can't be played.
    using VoiceFinished = std::function<void(SceneObject*, int)>;
    void PlayVoice(int id, float volume = 1, SceneObject* linkObject = nullptr, VoiceFinished onFinishVoice = {});
    void StopVoice(int id);
    void StopVoiceAll();
    bool IsPlaying(int id) const;

    // Mixer

    static void ChangeMixerSnapshot(std::string_view name = "Default", float changeTime = 1);
    static void ChangeBackMixerSnapshot(float changeTime = 1);
    void Mute();
    void Unmute();

    // The player's settings. Rates read as 0 while anything mutes.

    float MasterVolumeRate() const;
    float BgmVolumeRate() const;
    float SeVolumeRate() const;
    float VoiceVolumeRate() const;
    void SetMasterVolumeRate(float rate);
    void SetBgmVolumeRate(float rate);
    void SetSeVolumeRate(float rate);
    void SetVoiceVolumeRate(float rate);
    bool IsMute() const;
    bool MuteAtConfig() const;
    bool MuteAtTemporary() const { return muteAtTemporary; }
    bool MuteAtPcFocus() const { return muteAtPcFocus; }
    void SetMuteAtConfig(bool mute);
    void SetMuteAtTemporary(bool mute);
    void SetMuteAtPcFocus(bool mute);
    /// Whether a sound of this type would be heard at all, and so may start.
    bool ShouldPlayConfigVolume(SoundSourceType type) const;

    Transform& BgmRoot() { return Root(bgmRoot, "BGMRoot"); }
    Transform& SeRoot() { return Root(seRoot, "SERoot"); }
    Transform& VoiceRoot() { return Root(voiceRoot, "VoiceRoot"); }

    void OnCreate() override;
    void OnUpdate() override;
    void OnFocus(bool focused) override;
    void OnDestroy() override;

private:
    struct TableRates {
        float volume = 1, pitch = 1;
    };
    TableRates ReflectionSourceTable(AudioSource& audio, int id, SoundSourceType type, bool forceLoopFlag = false);
    AudioListener* Listener();
    Transform& Root(Ref<Transform>& root, const char* name);
    void RefreshVolumes();

    struct BGMRequest {
        int id = 0;
        float volume = 1, fadeOutSecond = 0, delay = 0, fadeInSecond = 0;
        std::optional<float> startTime;
        bool forceLoopFlag = false;
    };
    void _PlayBGM(BGMRequest request);
    void StartBGM(const BGMRequest& request, BGMController* music);
    void _StopBGM(bool isfade, float fadeSecond);
    void RefreshBgmVolume();

    struct SoundParam {
        Vec3 point{0};
        float volume = 1, pitch = 1;
        SoundKind kind = SoundKind::None;
    };
    struct SEStack {
        int id = 0;
        std::vector<SoundParam> list;
    };
    using SePlay = std::function<void(SEController&, TableRates)>;
    bool IsInvalidSe(float volume, Vec3 point, bool enableListener);
    /// On an idle player of this id, or on a new one; not at all when `needed` is gone by then.
    void StartSe(int id, SePlay play, SeResult OnResult = {}, Ref<SceneObject> needed = {});
    void PlayStacks();
    void AddLoop(SEController* player);
    void SelectLoops();
    void TrimSeCache();

    struct PlayVoiceInfo;
    void WatchVoices();

    std::shared_ptr<AudioMixer> Mixer();
    void _ChangeMixerSnapshot(std::string_view name, float changeTime);

    Ref<Transform> bgmRoot, seRoot, voiceRoot;
    bool muteAtTemporary = false, muteAtPcFocus = false;

    Ref<BGMController> playBGM;
    std::optional<int> loadingBGM; // withdrawn by a stop
    int playBGMID = 0, previousPlayBGMID = 0;
    float previousPlayBGMTime = 0, requestedBgmVolume = 1, tempBgmVolumeRate = 1;

    std::vector<SEStack> seStacker;                            // asked for in this frame
    std::map<int, std::vector<Ref<SEController>>> seCacheList; // every player, by effect id
    std::vector<Ref<SEController>> loopSeControllers;          // of which only the nearest are heard
    std::size_t prevLoopSeControllerCount = 0;
    std::optional<Vec3> prevUpdateListenerPosition;
    double timeCanBeAdjustmentCache = 0;

    std::vector<std::shared_ptr<PlayVoiceInfo>> voicePlayList;
    float voiceSweepIn = 10;

    std::shared_ptr<AudioMixer> mixer;
    std::string useMixerSnapShot, previosMixerSnapShot = "Default";
    std::optional<float> masterValue; // kept while muted
};

} // namespace yondel
