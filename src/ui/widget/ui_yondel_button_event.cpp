/*
 * Plays the tap sound if this component, and the button on its object if there is one, are
 * enabled; seId 0 is silent.
 */
#include "ui/widget/ui_yondel_button_event.h"

#include "input_sound/sound/sound_manager.h"

#include "engine/ui/ui_button.h"

namespace yondel {

void UIYondelButtonEvent::OnClick()
{
    const auto* button = object.Get<UIButton>();
    if (Enabled() && (!button || button->Enabled())) PlaySE();
}

void UIYondelButtonEvent::PlaySE()
{
    if (seId != 0) SoundManager::OneShotSE(SoundManager::SEID(seId, 0), transform.Position(), object.name, volume);
}

} // namespace yondel
