#pragma once
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"

namespace yondel {

/// A window that plays a sound when it opens and closes:
///     class UIShopWindow : public WithSounds<FieldWindow> {
template <class Window> class WithSounds : public Window {
public:
    void Open() override
    {
        SoundManager::OneShotSE(Sound::SEID::WindowOpen);
        Window::Open();
    }
    void Close() override
    {
        SoundManager::OneShotSE(Sound::SEID::WindowClose);
        Window::Close();
    }
};

} // namespace yondel
