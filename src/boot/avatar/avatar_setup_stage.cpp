// How the avatars look and move on the stage where the player chooses one.
#include "boot/avatar/avatar_setup_block_manager.h"
#include "boot/avatar/ui_avatar_setup.h"
#include "characters/menu_models/put_character_in_camera_component.h"
#include "characters/menu_models/ui_model_loader.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/character_object_root_controller.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "characters/models/rig/character_attention_controller.h"
#include "core/names.h"
#include "field/camera/field_camera_control.h"
#include "field/objects/yondel_object_data.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/window/window_manager.h"

#include "engine/camera.h"
#include "engine/physics/physics.h"

#include <iterator>

namespace yondel {
namespace {

constexpr int CharacterAttentionPriority = 1;

// Turns the avatar's attention to a place, or frees it if none is given. The old position goes
// first, so repeated calls don't pile up positions.
void LookAt(const CharacterAvatar& avatar, std::optional<Vec3> place)
{
    if (!avatar.Attention) return;
    avatar.Attention->RemoveEventPosition(CharacterAttentionPriority);
    if (place) avatar.Attention->AddEventPosition(*place, CharacterAttentionPriority);
}

// Clears IsMotioning, so that AttentionToCamera includes the avatar again. With an idleActionId of
// 0 no action is started.
void StandIdle(CharacterAvatar& avatar)
{
    avatar.IsMotioning = false;
    if (avatar.Action && avatar.Setting.idleActionId != 0) avatar.Action->StartAction(avatar.Setting.idleActionId);
}

void AimCamera(const Ref<SceneObject>& target, float depth)
{
    FieldCameraControl* camera = FieldCameraControl::Current();
    if (!camera || !target) return;
    camera->SetTargetObject(target.Get());
    camera->MoveCameraToTargetFace(depth);
}

} // namespace

void AvatarSetupBlockManager::LoadAvatar(const CharacterAvatar& avatar)
{
    // LoadPlayer also calls back if the master data lack the character; the stage waits for all models.
    Loader->LoadPlayer(avatar.Setting.index, PlayerModelData(avatar.Data(), avatar.Params.GetAvatarIndexArray(), {}),
        {.additionalActionIds = {avatar.Setting.idleActionId, avatar.Setting.selectedActionId}});
}

// Makes a loaded model part of the stage: collider, place, controllers, idle action and marks. It
// must also finish for a character without master data, hence OrEmpty, or WaitAllAvatarLoad would
// never end.
void AvatarSetupBlockManager::OnLoadEnd(std::uint32_t index, SceneObject& model, MotionController* motion)
{
    CharacterAvatar& avatar = *AvatarList.at(index);
    const CharacterData data = OrEmpty(avatar.Data());
    const PersonTableData person = OrEmpty(data.personData);
    // The ray in OnScreenTapped needs a collider to hit. The capsule stands on the model's origin:
    // height 1.6 and scale 1.5 give 2.4 with the centre at 1.2, and a physique of 0.4 gives a
    // radius of 0.66.
    auto& body = model.Add<CapsuleCollider>();
    body.height = person.height * person.modelScale;
    body.center = Vec3(0, body.height / 2, 0);
    body.radius = data.radiusPhysique * person.modelScale * 1.1f;
    body.Changed();

    if (SceneObject* old = avatar.Model.Get()) { // the model was loaded again
        model.transform.SetPosition(old->transform.Position());
        model.transform.SetRotation(old->transform.Rotation());
        FieldCameraControl* camera = FieldCameraControl::Current();
        // The camera moves over before the old model is destroyed, so it keeps a valid target.
        if (camera && camera->IsTargetObject(old)) camera->SetTargetObject(&model);
        old->SetActive(false);
        old->GetScene().Destroy(old);
    } else {
        model.transform.SetAngles(Vec3(0, avatar.Setting.rotation, 0));
        model.transform.SetPosition(avatar.Setting.Position());
    }
    CharacterRoot->AddPlayerCharacter(model);
    avatar.Model = &model;
    avatar.Motion = motion;
    avatar.Action = &model.Need<ActionController>();
    avatar.Action->LoadMotionFromID(avatar.Setting.selectedActionId);
    avatar.Attention = &model.Need<EventCharacterAttentionController>();
    avatar.Attention->OnResetModel(motion);
    // On for each avatar that isn't in focus; FocusAvatar turns it off for its target.
    avatar.Attention->SetOverrideAnimation(true);
    auto& objectData = model.Need<YondelObjectData>();
    objectData.Initialize();
    avatar.ColorController = objectData.ColorCtrl = &model.Need<CharacterMaterialColorController>();
    if (avatar.Setting.idleActionId != 0) avatar.Action->LoadMotionFromID(avatar.Setting.idleActionId);
    StandIdle(avatar);
    SetAvatarMaterialColor(avatar);
}

// Reads the look from Params, so change those first. Before the model is loaded, nothing happens.
// The same goes for the face and the eyes below.
void AvatarSetupBlockManager::ReplaceAvatarHairModel(CharacterAvatar& avatar)
{
    if (avatar.Model)
        Loader->ReplaceAvatarHairModel(*avatar.Model, avatar.CharacterCode(), avatar.Params.GetAvatarIndexArray());
}
void AvatarSetupBlockManager::ReplaceAvatarFaceModel(CharacterAvatar& avatar)
{
    if (avatar.Model)
        Loader->ReplaceAvatarFaceModel(*avatar.Model, avatar.CharacterCode(), avatar.Params.GetAvatarIndexArray());
}
void AvatarSetupBlockManager::ReplaceAvatarEyeTexture(CharacterAvatar& avatar)
{
    if (avatar.Model)
        Loader->ReplaceAvatarFaceEyeTexture(*avatar.Model, avatar.CharacterCode(), avatar.Params.GetAvatarIndexArray());
}
// Tints the present model instead of replacing a part, so it needs no Loader. A colour code of 0
// leaves the hair as it is.
void AvatarSetupBlockManager::ChangeAvatarHairColor(CharacterAvatar& avatar)
{
    const std::uint32_t color = AvatarItemTableHelper::GetColorCode(avatar.Params.hairColor);
    if (avatar.Model && color != 0) UIModelLoader::ChangeHairColor(*avatar.Model, color);
}

// Call it after WaitAllAvatarLoad, because it reads the position of each model without a check.
void AvatarSetupBlockManager::InitializeAvatarSetupBlockCamera()
{
    Vec3 centre(0);
    // Sums each position's share of the average: x values of 0, 3 and 6 add 0, 1 and 2 and give 3.
    // An empty list leaves the origin.
    for (const auto& [index, avatar] : AvatarList)
        centre += avatar->Model->transform.Position() / static_cast<float>(AvatarList.size());
    // Not a child of FieldObjectRoot, so FinalizeManager destroys it separately.
    centerObject = &FieldObjectRoot->GetScene().Create("CameraTarget");
    centerObject->transform.SetPosition(centre + Vec3(0, 0, 0.7f));
    if (FieldCameraControl* camera = FieldCameraControl::Current()) {
        camera->SetTargetObject(centerObject.Get());
        camera->InitializeCameraPositionToFace();
    }
    AttentionToCamera();
}

// Passes on the camera's present position, not the camera, so it has to be called again after the
// camera moves. Hidden models are left out, and so are those that play their selected motion,
// whose gaze must stay free.
void AvatarSetupBlockManager::AttentionToCamera()
{
    const Camera* camera = Camera::Main();
    if (!camera) return;
    for (const auto& [index, avatar] : AvatarList)
        if (avatar->Model && avatar->Model->Active() && !avatar->IsMotioning)
            LookAt(*avatar, camera->transform.Position());
}

void AvatarSetupBlockManager::AttentionNowAndThen(float& timeInterval, float frameTime)
{
    constexpr float UPDATE_INTERVAL = 1;
    // Counts down to the next look: 0.01 left and a frame of 0.03 give -0.02, so the avatars look
    // up and the count restarts at 1. An initial 0 makes the first call act at once.
    timeInterval -= frameTime;
    if (timeInterval > 0) return;
    timeInterval = UPDATE_INTERVAL;
    if (const auto& manager = GetInstance()) manager->AttentionToCamera();
}

void AvatarSetupBlockManager::OnScreenTapped(SceneObject* ui, Vec2 positionOnScreen)
{
    constexpr float reach = 25;
    const Camera* camera = Camera::Main();
    if (ui || !camera) return;
    const Ray ray = camera->RayThrough(positionOnScreen);
    const auto hit =
        PhysicsOf(camera->object.GetScene()).Ray(ray.from, ray.direction, reach, LayerUtility::Default.Mask);
    if (hit && hit->collider) OnAvatarSelected(hit->collider->object);
}

void AvatarSetupBlockManager::OnDragged(SceneObject*, SceneObject*, Vec2 delta, Vec2)
{
    constexpr float way = 4000; // the square of the distance in pixels after which the avatars look at the camera again
    dragAmount += delta;
    // Compares squares, which spares the root: a total of (50, 40) gives 4100 and counts, (40, 40)
    // gives 3200 and doesn't. Drags back and forth cancel out.
    if (glm::dot(dragAmount, dragAmount) < way) return;
    dragAmount = Vec2(0);
    AttentionToCamera();
}

void AvatarSetupBlockManager::AimCameraAt(const CharacterAvatar& avatar)
{
    const Camera* camera = Camera::Main();
    if (!camera) return;
    constexpr float margin = 0.3f;
    const CharacterData data = OrEmpty(avatar.Data());
    const float height = OrEmpty(data.personData).height;
    AimCamera(avatar.Model,
        PutCharacterInCameraComponent::GetShortestCameraDistance(*camera, data.radiusPhysique, height) + margin);
}

// currentFocusedCharacter changes only in the last step, because the first one needs the former
// avatar to turn its override on again.
void AvatarSetupBlockManager::FocusAvatar(CharacterAvatar& target)
{
    if (currentFocusedCharacter && currentFocusedCharacter->Attention)
        currentFocusedCharacter->Attention->SetOverrideAnimation(true);
    SoundManager::OneShotSE(Sound::SEID::Selected);
    for (const auto& [index, avatar] : AvatarList) {
        if (avatar.get() != &target) StandIdle(*avatar);
        if (avatar->Model) avatar->Model->SetActive(avatar.get() == &target);
    }
    AimCameraAt(target);
    // An earlier routine would otherwise end later and put its avatar into the idle action, even
    // in the middle of the new motion if it is the same avatar.
    avatarSelectedMotionRoutine.Stop();
    if (target.Attention) target.Attention->SetOverrideAnimation(false);
    if (target.Action) avatarSelectedMotionRoutine = target.Action->StartRoutine(AvatarSelectedMotion(&target));
    // The avatar goes along as a Ref, because it may be gone by the time the window exists.
    WindowManager::PerformedToCreateAndWindow<UIAvatarSetup>(
        [avatar = Ref<CharacterAvatar>(&target)](UIAvatarSetup& window) {
            if (avatar) window.Initialize(*avatar);
        },
        WindowIndex::AvatarSetup);
    currentFocusedCharacter = &target;
}

// Plays the selected action to its end and returns to the idle one. The avatar can disappear
// during either wait, so it is held as a Ref and tested after each.
Routine AvatarSetupBlockManager::AvatarSelectedMotion(Ref<CharacterAvatar> avatar)
{
    const std::uint32_t selected = avatar->Setting.selectedActionId;
    LookAt(*avatar, {});
    avatar->IsMotioning = true;
    avatar->Action->StartAction(selected);
    co_await Until([avatar, selected] { return !avatar || !avatar->Action->IsNowPlayingAction(selected); });
    if (!avatar) co_return;
    StandIdle(*avatar);
    avatar->IsMotioning = true; // for one more frame, in which the head turns back
    co_await NextFrame();
    if (avatar) avatar->IsMotioning = false;
}

void AvatarSetupBlockManager::UnfocusCharacter()
{
    constexpr float overview = 5;
    if (currentFocusedCharacter && currentFocusedCharacter->Attention)
        currentFocusedCharacter->Attention->SetOverrideAnimation(true);
    currentFocusedCharacter = nullptr;
    for (const auto& [index, avatar] : AvatarList)
        if (avatar->Model) avatar->Model->SetActive(true);
    AimCamera(centerObject, overview);
}

// Steps through the map in key order and wraps at both ends: with keys 1, 3 and 5, going on from 5
// tries 1, 3 and 5. Each entry is tried at most once, and if none gives Success the focus stays.
void AvatarSetupBlockManager::FocusFrom(std::uint32_t currentIndex, int step)
{
    if (AvatarList.empty()) return;
    // Tries all avatars, beginning after the current one and ending with it.
    const auto next = [this, step](std::uint32_t index) {
        // The index needn't be a key: from 4 with keys 1, 3 and 5, upper_bound gives 5 going
        // forward, and the entry before lower_bound gives 3 going back.
        auto at = step > 0 ? AvatarList.upper_bound(index) : AvatarList.lower_bound(index);
        if (step > 0) return at == AvatarList.end() ? AvatarList.begin() : at;
        return at == AvatarList.begin() ? std::prev(AvatarList.end()) : std::prev(at);
    };
    auto candidate = next(currentIndex);
    for (std::size_t tried = 0; tried < AvatarList.size(); ++tried, candidate = next(candidate->first))
        if (GetAvatarSelectionResult(*candidate->second) == AvatarSelectionResult::Success)
            return FocusAvatar(*candidate->second);
}

} // namespace yondel
