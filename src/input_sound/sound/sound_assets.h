#pragma once
#include "engine/object_template.h"
#include "input_sound/sound/sound_manager.h"

namespace yondel {

/// Answers during the call or in a later frame, with none for id 0 and for sounds that are missing.
void LoadSound(
    SoundManager::SoundSourceType type, int id, std::function<void(std::shared_ptr<const ObjectTemplate>)> loaded);
std::shared_ptr<AudioMixer> LoadMixer();

} // namespace yondel
