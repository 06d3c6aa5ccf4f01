#include "input_sound/sound/sound_assets.h"

#include <cstdio>

namespace yondel {

void LoadSound(
    SoundManager::SoundSourceType type, int id, std::function<void(std::shared_ptr<const ObjectTemplate>)> loaded)
{
    char path[80] = "";
    if (id != 0) {
        switch (type) {
        case SoundManager::SoundSourceType::BGM:
            std::snprintf(path, sizeof path, "Sound/Bgm/%04d/%04d.prefab", id, id);
            break;
        case SoundManager::SoundSourceType::SE:
            std::snprintf(path, sizeof path, "Sound/Se/%02d/sep%05d.prefab", id / 10000, id / 10);
            break;
        case SoundManager::SoundSourceType::VOICE:
            std::snprintf(path, sizeof path, "Sound/Voice/%05d/%08d/vop_%08d.prefab", id / 10000, id / 10, id / 10);
            break;
        }
    }
    if (!*path) return loaded(nullptr);
    LoadAssetAsync(path, [loaded = std::move(loaded)](const std::shared_ptr<Asset>& asset) {
        loaded(std::dynamic_pointer_cast<const ObjectTemplate>(asset));
    });
}

std::shared_ptr<AudioMixer> LoadMixer()
{
    return std::dynamic_pointer_cast<AudioMixer>(LoadAsset("Sound/Mixer/Mixer01"));
}

} // namespace yondel
