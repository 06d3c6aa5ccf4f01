/*
 * Shows a placeholder for a character at once and swaps it for the real model when that has
 * loaded. A request stops the load in progress and starts a routine that preloads model and
 * motions, makes the model, links it to the character, and then reports to onLoadMotion and to the
 * waiting callbacks. Requests other than Full keep the placeholder and tell the waiting callbacks
 * immediately.
 */
#include "characters/models/player/player_model_loader.h"

#include "characters/models/actions/motion_controller.h"
#include "characters/models/character_base.h"
#include "characters/models/player/player_model.h"
#include "core/ui_utility.h"
#include "resources/resources_manager.h"

#include "engine/log.h"
#include "engine/scene.h"

namespace yondel {

namespace {

/// Runs the loading routines of a scene: on the character itself they would end when it is hidden.
class ModelLoads final : public Component {
public:
    static ModelLoads& Of(Scene& scene)
    {
        static Ref<ModelLoads> last;
        if (!last || &last->object.GetScene() != &scene) last = &scene.Create("ModelLoads").Add<ModelLoads>();
        return *last;
    }
};

SceneObject& MakeBlankModel(PlayerModelLoader::MakeType makeType)
{
    const bool isSeen = makeType != PlayerModelLoader::MakeType::Nothing;
    // Nothing, or a placeholder that fails to load, gives a plain empty object, so the caller has
    // an object to link either way.
    const TemplatePtr from = isSeen ? ResourcesManager::GetInstance().LoadBlankPlayer() : nullptr;
    if (!from) return Scene::Current().Create("EmptyPlayer");
    SceneObject& blank = Scene::Current().Make(*from);
    blank.name = "BlankPlayer";
    CharacterBase::AttachAnimation(blank);
    return blank;
}

} // namespace

void PlayerModelLoader::RequestMakeModelViaBlankModel(const PlayerModelData& modelData, const MotionIds& motionIds,
    MakeType makeType, OnLoadMotion onLoadMotion, std::function<void()> onSwappedFormalModel)
{
    // A running load has to stop first, or it would delete the new placeholder once its model is
    // ready.
    loading.Stop();
    UIUtility::DeleteObject(blankModel);
    blankModel = &MakeBlankModel(makeType);
    CharacterBase::LinkCharacter(blankModel.Get(), &object);
    // Callbacks left from a stopped load stay in this list and are told together with the new one.
    if (onSwappedFormalModel) waiting.push_back(std::move(onSwappedFormalModel));
    if (makeType == MakeType::Full)
        Start(modelData, motionIds, std::move(onLoadMotion));
    else
        TellWaiting();
}

void PlayerModelLoader::MakeModelViaEmpty(
    const PlayerModelData& modelData, const MotionIds& motionIds, OnLoadMotion onLoadMotion)
{
    loading.Stop();
    Start(modelData, motionIds, std::move(onLoadMotion));
}

void PlayerModelLoader::Start(const PlayerModelData& modelData, const MotionIds& motionIds, OnLoadMotion onLoadMotion)
{
    loading = ModelLoads::Of(object.GetScene()).StartRoutine(Load(this, modelData, motionIds, std::move(onLoadMotion)));
}

// Takes copies, because the routine outlives the caller's arguments, and a Ref to the loader,
// which can vanish during a wait.
Routine PlayerModelLoader::Load(
    Ref<PlayerModelLoader> self, PlayerModelData modelData, MotionIds motionIds, OnLoadMotion onLoadMotion)
{
    co_await NextFrame(); // lets the caller finish its set-up, even if nothing has to be loaded
    if (!self) co_return;
    const Ref<MotionController> motion = co_await MakeModelViaEmptyForLoadSync(&self->object, modelData, motionIds);
    if (!self) co_return;
    if (motion) UIUtility::DeleteObject(std::exchange(self->blankModel, nullptr));
    // Without its model, a character lives on as the placeholder.
    const Ref<MotionController> shown =
        self->blankModel ? Ref(&CharacterBase::AttachAnimation(*self->blankModel)) : motion;
    if (shown) Guard("a character's new model", [&] { SafeInvoke(onLoadMotion, *shown); });
    // Tested again, because onLoadMotion may have destroyed the loader.
    if (self) self->TellWaiting();
}

void PlayerModelLoader::TellWaiting()
{
    // The list is emptied before the calls, so a callback can make a new request and add to it
    // without disturbing this loop.
    for (const auto& tell : std::exchange(waiting, {})) tell();
}

RoutineOf<Ref<MotionController>> PlayerModelLoader::MakeModelViaEmptyForLoadSync(
    Ref<SceneObject> character, PlayerModelData modelData, MotionIds motionIds)
{
    if (!modelData.satisfyMakeCondition) co_return nullptr;
    PlayerModel description(modelData);
    co_await description.PreloadModelWithMotionAsync(motionIds);
    // Checked before the model is made, so no model is left without a character to link to.
    if (!character) co_return nullptr;
    SceneObject* model = description.MakeModel();
    if (!model) {
        Log(LogKind::Warning,
            Format("no model for person {0} with the body {1}", modelData.personCode, modelData.GetBody()));
        co_return nullptr;
    }
    CharacterBase::LinkCharacter(model, character.Get());
    co_return &CharacterBase::AttachAnimation(*model);
}

} // namespace yondel
