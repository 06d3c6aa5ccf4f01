#include "input_sound/components.h"

#include "engine/animation/animation_player.h"
#include "engine/camera.h"
#include "engine/physics/physics.h"
#include "input_sound/input/input_helper.h"
#include "input_sound/input/pinch_scaler.h"
#include "input_sound/input/press_gestures.h"
#include "input_sound/input/virtual_button.h"
#include "input_sound/input/virtual_stick.h"
#include "input_sound/sound/bgm_controller.h"
#include "input_sound/sound/sound_events.h"
#include "input_sound/sound/voice_controller.h"

namespace yondel {
namespace {
template <class... T> void Register() { (RegisterComponent<T>(), ...); }
} // namespace

void RegisterInputSoundComponents()
{
    Register<ScreenInputController, InputWrapper, InputHelper, UIScreenInputWidget, UIExclusiveTouchPanel>();
    Register<VirtualButton, VirtualStick, UIVirtualStick, AnimationStick>();
    Register<HoldPressButton, SweepGesture, UILongTapComponent, InterruptConsecutiveInputHelper, UIPinchScaler>();
    Register<SoundManager, BGMController, VoiceController>();
    Register<SEGenerator, SoundAnimationEventReceiver, AudioMixerSnapshotControl, SoundResourceManagerRoot>();
}

} // namespace yondel
