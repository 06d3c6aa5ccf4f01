#include "input_sound/components.h"

#include "engine/animation/animation_player.h"
#include "engine/camera.h"
#include "engine/physics/physics.h"
#include "input_sound/input/drag_and_drop.h"
#include "input_sound/input/input_helper.h"
#include "input_sound/input/pinch_scaler.h"
#include "input_sound/input/press_gestures.h"
#include "input_sound/input/virtual_button.h"
#include "input_sound/input/virtual_stick.h"
#include "input_sound/sound/bgm_controller.h"
#include "input_sound/sound/sound_events.h"
#include "input_sound/sound/voice_controller.h"
#include "menus/sound/play_voice_window.h"
#include "menus/sound/sound_player_window.h"
#include "resources/resources_manager.h"
#include "story/book_shelf_movie_clip_cell.h"
#include "yondel/stamp_inputs.h"

namespace yondel {
namespace {
template <class... T> void Register() { (RegisterComponent<T>(), ...); }
} // namespace

void RegisterInputSoundComponents()
{
    Register<ScreenInputController, InputWrapper, InputHelper, UIScreenInputWidget, UIExclusiveTouchPanel>();
    Register<VirtualButton, VirtualStick, UIVirtualStick, AnimationStick>();
    Register<HoldPressButton, SweepGesture, UILongTapComponent, InterruptConsecutiveInputHelper, UIPinchScaler>();
    Register<SelectStampInput, OpenStampMenuButtonInput, MapMarkerInput>();
    Register<UIDragAndDrop, UIDragAttachObject, UIDragInstancedObject>();
    Register<SoundManager, BGMController, VoiceController>();
    Register<UISoundPlayerAlbumCell, UISoundPlayerTrackCell, UIBookShelfMovieClipCell>();
    RegisterFor<UISoundPlayerWindow>(WindowIndex::SoundPlayerWindow);
    Register<UIPlayVoiceCell>();
    RegisterFor<UIPlayVoiceWindow>(WindowIndex::PlayVoiceWindow);
    Register<SEGenerator, SoundAnimationEventReceiver, AudioMixerSnapshotControl, SoundResourceManagerRoot>();
}

} // namespace yondel
