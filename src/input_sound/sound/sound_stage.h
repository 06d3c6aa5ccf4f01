/*
 * Builds a scene in which generated tones stand in for the sound assets, so that a test can tell
 * from the pitches in the audio output what plays and how loudly. A sound's path is first answered
 * with a template whose AudioSource names its clip by pitch and length; loading that clip comes
 * back to the same function, which then makes the tone. Tests advance the scene with Pass and
 * measure a pitch with Level. The asset source and the master data are global, so the destructor
 * clears both.
 */
#pragma once
#include "core/settings/game_config.h"
#include "engine/main_queue.h"
#include "engine/scene.h"
#include "engine/sound/audio_system.h"
#include "engine/sound/heard_tones.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/builder.h"
#include "masterdata/database_asset.h"
#include "resources/resource_store.h"

#include <gtest/gtest.h>

namespace yondel {

/// Serves a tone for every sound file, so that a test recognises each sound by its pitch.
struct SoundTest : testing::Test {
    static constexpr float frame = 0.05f;
    Scene scene;
    HeardTones heard{scene.Service<AudioSystem>().Output()};
    SoundManager& sound = scene.Create("sound").Add<SoundManager>();

    static float Music(int id) { return 300.0f + 40 * static_cast<float>(id); }
    static constexpr float effect = 2000, otherEffect = 2400, voice = 3000, otherVoice = 3400;

    SoundTest()
    {
        MyPlayerPrefs::DeleteAll();
        Config::Renew();
        RegisterComponent<AudioSource>();
        ResourceStore::Instance().Serve("content"); // for the audio mixer
        SetAssetSource(
            [](const std::string& path) -> std::shared_ptr<Asset> {
                int id = 0;
                float hertz = 0, length = 1;
                // Ids below 10 keep the music between 300 and 660 hertz, well apart from the
                // effects and voices at 2000 and above.
                if (std::sscanf(path.c_str(), "Sound/Bgm/%d", &id) == 1 && id < 10) hertz = Music(id), length = 60;
                if (path == "Sound/Se/10/sep10000.prefab") hertz = effect;
                if (path == "Sound/Se/10/sep10010.prefab") hertz = otherEffect;
                if (path == "Sound/Voice/00000/00000005/vop_00000005.prefab") hertz = voice;
                if (path == "Sound/Voice/00000/00000006/vop_00000006.prefab") hertz = otherVoice;
                if (hertz > 0) {
                    return std::make_shared<ObjectTemplate>(
                        Json::Parse(R"({"name": "sound", "components": [{"type": "AudioSource",
                    "clip": {"asset": ")" +
                                    std::to_string(hertz) + " " + std::to_string(length) + "\"}}]}"),
                        path);
                }
                // Second step of a load: music 3 gave a template with the clip "420.000000
                // 60.000000", which is read back here as 420 hertz for 60 seconds.
                if (std::sscanf(path.c_str(), "%f %f", &hertz, &length) == 2) return ToneClip(hertz, length);
                return nullptr;
            },
            [](const std::string& path, auto loaded) { PostToMain([=] { loaded(LoadAsset(path)); }); });
    }
    ~SoundTest() override
    {
        SetAssetSource({});
        DatabaseAsset::GetInstance().Use(nullptr);
    }
    void UseMaster(const MasterBuilder& master)
    {
        // The pointer has no owner and never frees the database, so the builder must live as long
        // as the test uses it.
        DatabaseAsset::GetInstance().Use(
            std::shared_ptr<const YondelDatabase>(std::shared_ptr<void>(), &master.Root()));
    }
    /// Runs as many frames as fit into this time, at least one.
    void Pass(float time) { scene.Frames(std::max(1, static_cast<int>(std::lround(time / frame))), frame); }
    float Level(float hertz) const { return heard.At(hertz).Both(); }
};

} // namespace yondel
