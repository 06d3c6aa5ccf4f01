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

/// Plays all music, sound effects and voices, by their ids; 0 means none. There is one piece of music at a time. The
/// sound manager lives as long as the game. Its static functions do nothing before it exists.
class SoundManager : public YondelBehaviour, public MonoInstance<SoundManager> {
public:
    enum class SoundSourceType : std::uint8_t { BGM, SE, VOICE }; // numbered like in the sound table
    enum class SoundKind { None, Environmental };
    static constexpr float BGMFadeDefalutSecond = 0.1f;
    static constexpr std::string_view MASTER_VOLUME_KEY = "MasterVolume";

    SoundManager();
    ~SoundManager() override;

    // Functions for music.

    static void PlayBGM(int id, float volume = 1);
    /// The new music starts `fadeOutSecond + delay` after it has loaded, or at once and in time with the current music
    /// if the master data synchronise the two. Without a start time, music that PlayStateBGM interrupted continues
    /// where it was.
    static void PlayCrossFadeBGM(int id, float volume, float fadeOutSecond, float delay, float fadeInSecond,
        std::optional<float> startTime = {}, bool forceLoopFlag = false);
    static void PlayCrossFadeBGM(
        int id, float volume, const masterdata::SoundFadeTableData& fade, std::optional<float> startTime = {});
    /// Plays the music of a situation, such as a battle or a menu, and remembers the position of the current music,
    /// which continues there when it is played again. 0 means silence.
    static void PlayStateBGM(std::uint32_t id);
    static void StopBGM(bool isfade, float fadeSecond = BGMFadeDefalutSecond);
    static void PauseBGM(bool isfade, float fadeSecond = BGMFadeDefalutSecond);
    static void UnPauseBGM(bool isfade);
    /// Called when unused assets are unloaded. If that stops the music within the next frames, it continues at the
    /// position that it would have reached.
    static void WakeUpBGM();
    bool _IsPlayingBGM() const;
    /// The id of the music that was requested last, even if it has been stopped since.
    int PlayBGMID() const { return playBGMID; }
    int PreviousPlayBGMID() const { return previousPlayBGMID; }
    float PreviousPlayBGMTime() const { return previousPlayBGMTime; }
    float TempBgmVolumeRate() const { return tempBgmVolumeRate; }
    void SetTempBgmVolumeRate(float rate);

    // Sound effects. An id consists of a base id and one digit for the variant.

    static constexpr int SEID(int id, int variant) { return variant + id * 10; }
    /// At most two effects with the same id are played per frame. With `enableListener` an effect is dropped when it is
    /// too far from the listener.
    static void OneShotSE(int id, Vec3 point = Vec3(0), std::string_view objectName = {}, float volume = 1,
        float pitch = 1, bool enableListener = false, SoundKind kind = SoundKind::None);
    using SeResult = std::function<void(SEController*)>;
    /// The effect follows the object, and fades out when the object is inactive or destroyed.
    static void LoopSE(int id, SceneObject& linkObject, float volume = 1, float pitch = 1, bool enableListener = false,
        SoundKind kind = SoundKind::None, const SeResult& OnResult = {});
    /// When the effect wouldn't be heard, it isn't played and OnResult isn't called. When its file is missing, OnResult
    /// is called with null.
    void DirectSE(int id, float volume, float pitch, bool enableListener, Vec3 point, SoundKind kind = SoundKind::None,
        const SeResult& OnResult = {});
    void RegisterLoopSE(int id, SceneObject& linkObject, float volume, float pitch, bool enableListener,
        SoundKind kind = SoundKind::None, const SeResult& OnResult = {});
    /// The effect plays until the caller fades it out or stops it.
    void RegisterCustomerLoopSE(int id, float volume, float pitch, bool enableListener,
        SoundKind kind = SoundKind::None, const SeResult& OnResult = {});
    std::vector<Ref<Transform>> GetAllActiveSe(bool loopSeOnly = false);
    std::vector<Ref<Transform>> GetAllActiveLoopSe() { return GetAllActiveSe(true); }
    void StopAllSe(const std::vector<Ref<Transform>>& except = {});
    /// Destroys all SEControllers that play nothing.
    static void ClearCache();
    void ClearSeCache();
    bool IsDisabledSeCulling = false;

    // Functions for voices.

    /// Called once with the followed object, if it still exists, and the voice's id: after the voice was stopped, has
    /// ended (up to 10 seconds later) or can't be played.
    using VoiceFinished = std::function<void(SceneObject*, int)>;
    void PlayVoice(int id, float volume = 1, SceneObject* linkObject = nullptr, VoiceFinished onFinishVoice = {});
    void StopVoice(int id);
    void StopVoiceAll();
    bool IsPlaying(int id) const;

    // Functions for the mixer.

    static void ChangeMixerSnapshot(std::string_view name = "Default", float changeTime = 1);
    static void ChangeBackMixerSnapshot(float changeTime = 1);
    void Mute();
    void Unmute();

    // The player's settings. Volumes read as 0 while IsMute().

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
    /// False when a sound of this type wouldn't be heard, and so needn't be started. For music, only the master volume
    /// counts.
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
    /// Uses an idle SEController for this id or creates one. Does nothing when `needed` was destroyed while the sound
    /// was loading.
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
    std::optional<int> loadingBGM; // reset by a stop, so that the music isn't started after loading
    int playBGMID = 0, previousPlayBGMID = 0;
    float previousPlayBGMTime = 0, requestedBgmVolume = 1, tempBgmVolumeRate = 1;

    std::vector<SEStack> seStacker;                            // the sound effects requested in this frame
    std::map<int, std::vector<Ref<SEController>>> seCacheList; // all SEControllers, by effect id
    std::vector<Ref<SEController>> loopSeControllers;          // only the nearest ones are heard
    std::size_t prevLoopSeControllerCount = 0;
    std::optional<Vec3> prevUpdateListenerPosition;
    double timeCanBeAdjustmentCache = 0;

    std::vector<std::shared_ptr<PlayVoiceInfo>> voicePlayList;
    float voiceSweepIn = 10;

    std::shared_ptr<AudioMixer> mixer;
    std::string useMixerSnapShot, previosMixerSnapShot = "Default";
    std::optional<float> masterValue; // the volume to restore after muting
};

} // namespace yondel
