/*
 * Registers the input and sound components by naming their types as template arguments of
 * RegisterComponent. The five calls group them by use: screen input, virtual controls, gestures,
 * playback, and helpers for sound.
 */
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

void RegisterInputSoundComponents()
{
    // One call takes several types, so a new component of this folder can join the group it fits,
    // with its header included above.
    RegisterComponent<ScreenInputController, InputWrapper, InputHelper, UIScreenInputWidget, UIExclusiveTouchPanel>();
    RegisterComponent<VirtualButton, VirtualStick, UIVirtualStick, AnimationStick>();
    RegisterComponent<HoldPressButton, SweepGesture, UILongTapComponent, InterruptConsecutiveInputHelper,
        UIPinchScaler>();
    RegisterComponent<SoundManager, BGMController, VoiceController>();
    RegisterComponent<SEGenerator, SoundAnimationEventReceiver, AudioMixerSnapshotControl, SoundResourceManagerRoot>();
}

} // namespace yondel
