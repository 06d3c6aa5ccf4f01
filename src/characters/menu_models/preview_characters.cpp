/*
 * Builds the characters that menus show and hands them to the caller's callback. Model and motions
 * are loaded first; then the controllers for actions and face are attached, because they build on
 * the loaded motion controller. NPCs, bosses and monsters go through MakeFigure, which gives null
 * if no object could be made. The player routines start from an object that exists before its
 * model does, so after loading they test whether it is still there. If only the model is missing,
 * their callback gets a null motion controller.
 */
#include "characters/menu_models/preview_characters.h"

#include "characters/models/actions/battle_action_sets.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "characters/models/player/player_model_loader.h"
#include "characters/models/rig/character_attention_controller.h"
#include "characters/models/rig/character_face_controller.h"
#include "characters/models/rig/foot_grounder.h"
#include "field/effects/attached/equipment_effect_controller.h"
#include "field/objects/yondel_object_data.h"
#include "field/presentation/character_base_model_setting.h"
#include "items/libraries/characters/library_detail_random_motion_changer.h"

#include "engine/scene.h"

namespace yondel {

namespace {

// Puts the shared preview actions first and the caller's own action file second. `data` goes on to
// the constructor of the action set; monsters pass none.
template <class Set> std::shared_ptr<ActionBase> PreviewAction(std::string_view actionPath, const auto&... data)
{
    return std::make_shared<ActionWith<Set>>(ActionWith<Set>({CharaPreviewActionPath, actionPath}, data...));
}

// Reads data.MotionCtrl, so both callers run SetupActor first.
void AddFace(YondelObjectData& data)
{
    data.FaceCtrl = &data.object.Need<CharacterFaceController>();
    data.FaceCtrl->OnResetModel(data.MotionCtrl.Get());
}

/// Adds the controllers for actions, face and equipment effects, and loads the idle motions.
YondelObjectData& SetupPreview(
    CharacterBase& builder, SceneObject& character, SceneObject& model, std::uint32_t personCode)
{
    auto& data = character.Need<YondelObjectData>();
    builder.SetupActor(data, model, personCode);
    // The callers preload with the same load type. If the two differed, motions could be requested
    // here that weren't preloaded.
    data.ActionCtrl->LoadMotionFromActionList(LOAD_TYPE::MINIMUM);
    AddFace(data);
    data.EquipmentEffectCtrl = &character.Need<EquipmentEffectController>();
    return data;
}

void ShowEquipmentEffects(YondelObjectData& data, const CharacterOutfit& outfit)
{
    data.EquipmentEffectCtrl->SetupEffects(outfit.personCode, outfit.body, outfit.weaponRight, outfit.weaponLeft);
}

void PlayLibraryMotions(YondelObjectData& data, const Ref<WindowBase>& detailWindow)
{
    data.object.Need<LibraryDetailRandomMotionChanger>().Initialize(data, detailWindow);
}

// Common path for NPCs, bosses and monsters. Here the character and its model are the same object,
// while a player's model comes from the loader. A `scale` of 0, as monsters pass, keeps the size
// the object was made with.
RoutineOf<YondelObjectData*> MakeFigure(FigureCharacter& builder, float scale)
{
    // MakeCharacter below isn't awaited, so model and motions have to be loaded by now.
    co_await builder.CreateCharacterModel()->PreloadModelWithMotionAsync(
        builder.CreateCharacterAction()->DataFilePaths(), LOAD_TYPE::MINIMUM);
    SceneObject* figure = builder.MakeCharacter();
    if (!figure) co_return nullptr;
    YondelObjectData& data = SetupPreview(builder, *figure, *figure, builder.buildData.personCode);
    data.MotionCtrl->InstantPlayMotion(F_IDLE);
    if (scale > 0) figure->transform.SetLocalScale(Vec3(scale));
    ShowEquipmentEffects(data, OutfitOf(builder.buildData));
    builder.SetUpFieldNpcEffect(data, OrEmpty(builder.buildData.fieldNpcData).fieldNpcEffectCode, {}, true);
    co_return &data;
}

} // namespace

std::shared_ptr<ActionBase> PreviewPlayerCharacter::CreateCharacterAction()
{
    return PreviewAction<PlayerAction>(preview.addActionPath, modelData);
}

Routine PreviewPlayerCharacter::MakePlayerCharacter(OnModelLoaded onLoadEnd)
{
    Unfinished character(*MakeCharacter());
    co_await NextFrame();
    // Collected before loading, so that the motions of the additional actions arrive together with
    // the model.
    const MotionIds motions = ActionController::GetMotionIds(
        CreateCharacterAction()->DataFilePaths(), LOAD_TYPE::MINIMUM, preview.additionalActionIds);
    const auto motion = co_await PlayerModelLoader::MakeModelViaEmptyForLoadSync(character.Get(), modelData, motions);
    // The object may have been destroyed during the wait. Then there is nothing to show and the
    // callback isn't called.
    if (!character.Get()) co_return;
    auto& data = character.Get()->Need<YondelObjectData>();
    if (motion) Finish(data, *motion);
    onLoadEnd(character.HandOver(), motion.Get());
}

// Runs only when the model has loaded. SetupPreview comes first, since the lines after it use the
// controllers that it puts into `data`.
void PreviewPlayerCharacter::Finish(YondelObjectData& data, MotionController& motion)
{
    SetupPreview(*this, data.object, motion.object, modelData.personCode);
    // SetupPreview loaded just the minimum set. This adds the motions of the additional actions,
    // which MakePlayerCharacter has already requested by their ids.
    data.ActionCtrl->LoadMotionFromActionList(preview.additionalActionIds);
    if (preview.detailWindow)
        PlayLibraryMotions(data, preview.detailWindow);
    else
        motion.InstantPlayMotion(F_IDLE);
    // With a modelScale of 1.2, a menu shows the avatar at 1.2 and a drama at 1.
    data.transform.SetLocalScale(Vec3(preview.isFromDrama ? 1 : modelData.modelScale));
    // A silhouette gets no equipment effects; the two cases exclude each other.
    if (preview.isSilhouette)
        data.ColorCtrl->SetSilhouette();
    else
        ShowEquipmentEffects(data, OutfitOf(modelData));
    data.ActionCtrl->StartAction(ACTION_ID::F_IDLE);
    SetUpFieldNpcEffect(data, preview.addEffectCode, {}, true);
    // With a weight of 0 the grounder has no influence on the pose.
    if (auto* grounder = data.object.FirstBelow<FootGrounder>(true)) grounder->weight = 0;
}

std::shared_ptr<ActionBase> PreviewBattlePlayerCharacter::CreateCharacterAction()
{
    return std::make_shared<BattlePlayerAction>(modelData);
}

Routine PreviewBattlePlayerCharacter::MakePlayerCharacter(OnModelLoaded onLoadEnd)
{
    Unfinished character(*MakeCharacter());
    const MotionIds motions =
        ActionController::GetMotionIds(CreateCharacterAction()->DataFilePaths(), LOAD_TYPE::BATTLE);
    const auto motion = co_await PlayerModelLoader::MakeModelViaEmptyForLoadSync(character.Get(), modelData, motions);
    if (!character.Get()) co_return;
    if (motion) FinishingMakingPlayerCharacter(*character.Get(), *motion);
    onLoadEnd(character.HandOver(), motion.Get());
}

// Doesn't use SetupPreview, because it needs the battle motions instead of the minimum set. It
// adds an attention controller, but no equipment effects.
void PreviewBattlePlayerCharacter::FinishingMakingPlayerCharacter(SceneObject& character, MotionController& motion)
{
    auto& data = character.Need<YondelObjectData>();
    SetupActor(data, motion.object);
    data.ActionCtrl->LoadMotionFromActionList(LOAD_TYPE::BATTLE);
    data.ActionCtrl->StartAction(ACTION_ID::B_IDLE);
    AddFace(data);
    data.AttentionCtrl = &character.Need<EventCharacterAttentionController>();
    data.AttentionCtrl->OnResetModel(&motion);
    data.AttentionCtrl->SetOverrideAnimation(true);
}

std::shared_ptr<ActionBase> PreviewNpcCharacter::CreateCharacterAction()
{
    return PreviewAction<MobAction>(ActionPath, buildData);
}

RoutineOf<YondelObjectData*> PreviewNpcCharacter::MakeAndGetYondelObjectData(bool isFromDrama)
{
    return MakeFigure(*this, isFromDrama ? 1 : buildData.modelScale);
}

Routine PreviewNpcCharacter::MakeNpcCharacter(OnModelLoaded onLoadEnd, bool isFromDrama)
{
    if (YondelObjectData* data = co_await MakeAndGetYondelObjectData(isFromDrama))
        onLoadEnd(data->object, data->MotionCtrl.Get());
}

Routine PreviewLibraryBossCharacter::MakeBoss(OnModelLoaded onLoadEnd, Ref<WindowBase> detailWindow)
{
    YondelObjectData* data = co_await MakeAndGetYondelObjectData(false);
    if (!data) co_return;
    // Comes after MakeFigure has started the idle motion, so the figure already has a pose when
    // the random motions take over.
    if (detailWindow) PlayLibraryMotions(*data, detailWindow);
    onLoadEnd(data->object, data->MotionCtrl.Get());
}

Routine PreviewLibraryBossCharacter::MakeBossParts(OnModelLoaded onLoadEnd, Ref<SceneObject> rootObject)
{
    YondelObjectData* data = co_await MakeAndGetYondelObjectData(false);
    if (!data) co_return;
    // Held as a Ref because the callback, or anything else during the frame of waiting, may
    // destroy the part.
    const Ref<SceneObject> part = &data->object;
    auto* body = rootObject ? rootObject->Get<CharacterBaseModelSetting>() : nullptr;
    // The part is destroyed if the body is gone or if its settings reject the part. A body without
    // CharacterBaseModelSetting skips the binding, and the part is only moved below it.
    if (!rootObject || (body && !body->PartReflect(part.Get()))) {
        Scene::Current().Destroy(part.Get());
        co_return;
    }
    onLoadEnd(*part, data->MotionCtrl.Get());
    co_await NextFrame();
    if (part && rootObject) part->transform.SetParent(&rootObject->transform);
}

std::shared_ptr<ActionBase> PreviewMobCharacter::CreateCharacterAction()
{
    return PreviewAction<MobAction>(ActionPath);
}

Routine PreviewMobCharacter::MakeMobCharacter(OnModelLoaded onLoadEnd)
{
    // A Ref instead of the plain pointer, since the callback may destroy the model; the second
    // check below relies on this.
    const Ref<YondelObjectData> data = co_await MakeFigure(*this, 0);
    if (!data) co_return;
    onLoadEnd(data->object, data->MotionCtrl.Get());
    if (data) data->ActionCtrl->StartAction(ACTION_ID::F_IDLE);
}

} // namespace yondel
