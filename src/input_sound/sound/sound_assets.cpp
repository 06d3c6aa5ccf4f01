/*
 * Routes a request for a sound to the loader for its type and brings the answers into one form, a
 * template alone.
 */
#include "input_sound/sound/sound_assets.h"

#include "resources/resources_manager.h"

namespace yondel {

void LoadSound(
    SoundManager::SoundSourceType type, int id, std::function<void(std::shared_ptr<const ObjectTemplate>)> loaded)
{
    ResourcesManager& resources = ResourcesManager::GetInstance();
    switch (type) {
    // Music that has been made plays on without its bundle.
    case SoundManager::SoundSourceType::BGM:
        return resources.LoadBGM(id, [loaded = std::move(loaded)](const auto& music, const auto&) { loaded(music); });
    case SoundManager::SoundSourceType::SE:
        return resources.LoadSE(id, loaded);
    case SoundManager::SoundSourceType::VOICE:
        return resources.LoadVoice(id, loaded);
    }
}

// The cast gives null when the asset is of another type, as it does when there is none.
std::shared_ptr<AudioMixer> LoadMixer()
{
    return std::dynamic_pointer_cast<AudioMixer>(LoadAsset(ResourcesPath::GetMixerResourcePath(1)));
}

} // namespace yondel
