/*
 * Connects the names of clip kinds with the classes that implement them. FindKind looks a name up
 * in a fixed table, and the entry it returns can create a clip of that class and describe its
 * fields. A new clip class needs an entry here to be found by name.
 */
#include "story/cutscenes/clips/actor_clips.h"
#include "story/cutscenes/clips/camera_clips.h"
#include "story/cutscenes/clips/model_clips.h"
#include "story/cutscenes/clips/sound_clips.h"

namespace yondel::CutsceneData {
namespace {

// The function makes a new object on each call, so clips of the same kind don't share their state.
template <class T> constexpr ClipData::Kind Named(std::string_view name)
{
    return {name, []() -> std::shared_ptr<ClipBase> { return std::make_shared<T>(); }, &FieldTypeOf<T>};
}

// The names are independent of the class names: ClipData_CharacterStencil is listed as
// "ReplaceCharaShader". Renaming a class is harmless to the lookup, but changing a name here makes
// the old one unknown.
constexpr ClipData::Kind kinds[] = {
    Named<ClipData_LookLocalTarget>("LookLocalTarget"),
    Named<ClipData_LookWorldTarget>("LookWorldTarget"),
    Named<ClipData_LookMoveDirection>("LookMoveDirection"),
    Named<ClipData_Motion>("Motion"),
    Named<ClipData_VFX>("VFX"),
    Named<ClipData_Sound>("Sound"),
    Named<ClipData_DoF>("DoF"),
    Named<ClipData_IKDisable>("IKDisable"),
    Named<ClipData_SwitchCamera>("SwitchCamera"),
    Named<ClipData_FadeIn>("FadeIn"),
    Named<ClipData_FadeOut>("FadeOut"),
    Named<ClipData_Talk>("Talk"),
    Named<ClipData_Facial>("Facial"),
    Named<ClipData_Mouth>("Mouth"),
    Named<ClipData_ApplyYUp>("ApplyYUp"),
    Named<ClipData_LookAt>("LookAt"),
    Named<ClipData_PhysicsDisable>("PhysicsDisable"),
    Named<ClipData_ActorLightControl>("ActorLightControl"),
    Named<ClipData_ActorTransparency>("ActorTransparency"),
    Named<ClipData_PlayBGM>("PlayBGM"),
    Named<ClipData_PlaySE>("PlaySE"),
    Named<ClipData_WeaponHide>("WeaponHide"),
    Named<ClipData_WeaponAttach>("WeaponAttach"),
    Named<ClipData_EyeStop>("EyeStop"),
    Named<ClipData_MotionBlur>("MotionBlur"),
    Named<ClipData_RimLight>("RimLight"),
    Named<ClipData_ChangeAudioMixer>("ChangeAudioMixer"),
    Named<ClipData_BodyHide>("BodyHide"),
    Named<ClipData_Grayscale>("Grayscale"),
    Named<ClipData_Noise>("Noise"),
    Named<ClipData_YondelBodyHide>("YondelBodyHide"),
    Named<ClipData_YondelPartsHide>("YondelPartsHide"),
    Named<ClipData_CharacterStencil>("ReplaceCharaShader"),
};

} // namespace

// The name must match exactly, including upper and lower case; an unknown one gives null. The
// result points into the static table, so callers don't own it.
const ClipData::Kind* ClipData::FindKind(std::string_view name)
{
    const auto found = std::ranges::find(kinds, name, &Kind::name);
    return found == std::end(kinds) ? nullptr : found;
}

} // namespace yondel::CutsceneData
