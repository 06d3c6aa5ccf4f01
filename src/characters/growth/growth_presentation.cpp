/*
 * Stages a character's growth as a show above the character window. MakeObject creates the object,
 * Prepare picks the effect and person data, TakeScreen turns off other cameras, and LoadModel
 * brings the model that StartCharge, ReleaseCamera, Burst and PlayFinishActions work on.
 * ShowOutcome presents the result and Finish hands back to the window. The steps share modelRoot
 * and actions, either of which may be empty, so they check before use. OnDisappear undoes the
 * changes to cameras, distance fade and screen filter.
 */
#include "characters/growth/growth_presentation.h"

#include "characters/character_display.h"
#include "characters/character_model.h"
#include "characters/menu/character_window.h"
#include "characters/menu_models/ui_model_view.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "core/names.h"
#include "core/object_helpers.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_root_controller.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "social/talk/real_time_talk_manager.h"
#include "ui/dialog/fade.h"
#include "ui/widgets.h"

#include "engine/effects/effect_runtime.h"
#include "engine/scene.h"
#include "engine/ui/touch.h"

namespace yondel {
namespace {

constexpr Vec3 stagePlace{0, -1500, 0}; // far from the windows' models

/// Ends the presentation when the character window closes, for example for a battle.
Routine EndWithWindow(GrowthPresentation& shown)
{
    // This way out doesn't call onFinishAction; the fade-in lifts a cover that Prepare or Finish
    // may have left.
    co_await Until([] { return !CharacterWindow::Active(); });
    FadeManager::FadeIn();
    shown.DeleteThisObject();
}

} // namespace

RoutineOf<Ref<SceneObject>> GrowthPresentation::MakeObject(ResourceID id)
{
    Answer<TemplatePtr> loaded;
    ResourcesManager::GetInstance().DataLoad(id, loaded.Callback());
    const TemplatePtr from = co_await loaded;
    // Looked up after the load, during which the window may have closed.
    auto* window = CharacterWindow::Active();
    if (!from || !window || !window->transform.Parent()) co_return nullptr;
    SceneObject* made = UIUtility::Instantiate(&window->transform.Parent()->object, Template<SceneObject>(from));
    constexpr int aboveWindows = 200;
    // One shift for all panels keeps their order: with the window at depth 50, panels at 1 and 3
    // go to 251 and 253.
    for (UIPanel* panel : made->Below<UIPanel>(true))
        panel->SetDepth(panel->Depth() + window->NowPanelDepth() + aboveWindows);
    window->SetScreenFilter(true);
    co_return made;
}

void GrowthPresentation::OnAppear()
{
    Hear(TouchInput::Get().clicked, [this] { isTap = true; });
    UIUtility::SetActive(outcome, false);
}

void GrowthPresentation::OnDisappear()
{
    // Emptied while read, so a repeated call, or one without a TakeScreen before it, finds no
    // camera to restore.
    for (const auto& camera : std::exchange(switchedOff, {}))
        if (camera) camera->SetEnabled(true);
    // A mask of 0 means that a still background was shown. The camera may have got its layers back since then.
    if (const auto camera = std::exchange(mainCamera, nullptr); camera && mainCameraMask != 0)
        camera->layers = mainCameraMask;
    object.GetScene().Service<EffectRuntime>().distanceFade = EffectRuntime::defaultDistanceFade;
    for (EffectHandle* effect : {&chargeEffect, &burstEffect, &labelEffect}) effect->Release();
    if (auto* window = CharacterWindow::Active()) window->SetScreenFilter(false);
}

bool GrowthPresentation::Prepare(const CharacterInventoryInfo& character, std::function<void()> onFinish)
{
    onFinishAction = std::move(onFinish);
    StartRoutine(EndWithWindow(*this));
    const auto data = character.Data();
    std::uint32_t effectCode = OrEmpty(data).buildupEffectCode;
    personData = OrEmpty(data).personData;
    const std::uint64_t worn = character.CostumeCode();
    // The worn code can name a character row or a costume. A character row replaces the effect
    // code even with 0, a costume only with a code other than 0; the person data stays unless the
    // row found has its own.
    if (const auto form = CharacterTableHelper::GetCharacterData(worn)) {
        effectCode = form->buildupEffectCode;
        if (form->personData) personData = form->personData;
    } else if (const auto costume = CostumeTableHelper::GetData(worn)) {
        if (costume->overrideBuildupEffectCode != 0) effectCode = costume->overrideBuildupEffectCode;
        if (const auto person = PersonTableHelper::GetPersonDataByCostumeCode(worn)) personData = person;
    }
    buildupEffectData = data ? Find(Master().BuildupEffectTable, effectCode) : nullptr;
    FadeManager::FadeOut();
    // The screen is covered even when this returns false, so the caller has to lead on to a
    // fade-in, as in StartCharge or Finish.
    return bool(buildupEffectData);
}

void GrowthPresentation::TakeScreen()
{
    object.GetScene().Service<EffectRuntime>().distanceFade = 0;
    mainCamera = Camera::Main();
    // Emptying the main camera's mask leaves it enabled without layers to draw, and makes the loop
    // below pass over it. It therefore isn't in switchedOff but gets its mask back in OnDisappear.
    if (mainCamera) mainCameraMask = std::exchange(static_cast<std::uint32_t&>(mainCamera->layers), 0);
    for (Camera* camera : Camera::All()) {
        // Cameras without layers serve the interface and the post effects.
        if (camera->layers == 0 || !camera->Enabled() || camera->object.name == "UICamera_Common") continue;
        // Only cameras that were on are noted, so none is turned on later that was off before.
        switchedOff.emplace_back(camera);
        camera->SetEnabled(false);
    }
    SoundManager::OneShotSE(Sound::SEID::CharacterEvolution, Vec3(0), "CharacterEvolution");
}

Routine GrowthPresentation::LoadModel(Character character, std::string actionFile, std::vector<std::int32_t> actionIds)
{
    acting.Stop();
    modelRoot = co_await BuildModel(avatarComponent, AvatarModelOf(*character, actionFile));
    if (!modelRoot) co_return;
    avatarComponent->ActiveInput(false);
    avatarComponent->View()->transform.SetPosition(stagePlace);
    PlaceModelRoot(*modelRoot, *character);
    if (Camera* camera = avatarComponent->View()->ViewCamera())
        camera->layers = camera->layers | static_cast<std::uint32_t>(LayerUtility::TransparentFX.Mask);
    actions = co_await LoadActions(modelRoot, {actionIds.begin(), actionIds.end()});
}

void GrowthPresentation::StartCharge(std::string_view cameraClip, int effectId, std::int32_t actionId)
{
    // Comes before the check, or the screen would stay covered when there is no model.
    FadeManager::FadeIn();
    if (!modelRoot) return;
    if (auto* colors = modelRoot->object.FirstBelow<CharacterMaterialColorController>(true))
        colors->Add(CharacterMaterialColorID::EvolutionCharacter);
    Camera* camera = avatarComponent->View()->ViewCamera();
    if (camera && cameraRootTemplate) {
        cameraAnimation = &cameraRootTemplate.Make(modelRoot->Parent());
        camera->transform.SetParent(&cameraAnimation->transform, false);
        cameraAnimation->Play(cameraClip);
    }
    CreateAtModel(chargeEffect, {.id = effectId, .loop = true}, 1);
    // Kept so that LoadModel and PlayFinishActions can stop it before they start something else.
    acting = StartRoutine(ActThenIdle(actionId));
}

bool GrowthPresentation::IsCameraMoving() const { return cameraAnimation && cameraAnimation->Playing(); }

void GrowthPresentation::ReleaseCamera()
{
    constexpr int fadeAway = 2;
    if (chargeEffect) chargeEffect->KickTrigger(fadeAway);
    if (Camera* camera = modelRoot ? avatarComponent->View()->ViewCamera() : nullptr) {
        Utility::LinkObject(*modelRoot->Parent(), camera->transform);
    }
    if (auto* colors = modelRoot ? modelRoot->object.FirstBelow<CharacterMaterialColorController>(true) : nullptr)
        colors->Delete(CharacterMaterialColorID::EvolutionCharacter);
}

void GrowthPresentation::CreateAtModel(EffectHandle& handle, const EffectRequest& request, float scale)
{
    auto* effects = EffectRootController::FindEffectRoot();
    if (!effects || !modelRoot) return;
    // The effect may arrive later, so the place is copied now and the model needn't exist by then.
    effects->CreateEffectToController(
        request, handle.Expect([place = modelRoot->Position(), scale](EffectController& effect) {
            effect.transform.SetPosition(place);
            effect.transform.SetLocalScale(Vec3(scale));
            SetLayerRecursively(effect.object, LayerUtility::UiModel.Layer);
        }));
}

void GrowthPresentation::Burst(int effectId) { CreateAtModel(burstEffect, {.id = effectId}, 3); }

void GrowthPresentation::Play(std::int32_t actionId)
{
    const auto id = static_cast<std::uint32_t>(actionId);
    // Id 0 means no action here, and an action that is already playing isn't restarted.
    if (actions && id != 0 && !actions->IsNowPlayingAction(id)) actions->StartAction(id);
}

Routine GrowthPresentation::ActThenIdle(std::int32_t actionId)
{
    Play(actionId);
    co_await ActionEnd(actions);
    if (actions) actions->StartAction(0);
}

Routine GrowthPresentation::PlayFinishActions(
    std::int32_t first, std::int32_t second, std::uint32_t talkKind, std::uint32_t series)
{
    acting.Stop();
    RealTimeTalkManager::Request(series, talkKind);
    // Runs beside the actions and is awaited at the end, so it sets a least duration: short
    // actions are filled up to it, longer ones aren't delayed.
    const Running least = StartRoutine(UIUtility::waitRoutine(2));
    Play(first);
    if (first != 0) co_await ActionEnd(actions);
    // Action 0 is started here only if no second action follows and the first has ended; one that
    // outlasts the limit in ActionEnd plays on.
    if (actions && second == 0 && actions->IsActionDone()) actions->StartAction(0);
    Play(second);
    co_await Running(least);
}

void GrowthPresentation::ShowLabel(EffectHandle& handle, int effectId, bool loops)
{
    if (auto* effects = EffectRootController::FindEffectRoot())
        effects->CreateEffectToController({.id = effectId, .loop = loops},
            handle.Expect(
                [this](EffectController& effect) { EffectRootController::PlaceInInterface(effect, &transform); }));
}

void GrowthPresentation::ShowOutcome(const CharacterInventoryInfo& character)
{
    UIUtility::SetActive(outcome, true);
    UIUtility::SetLabelText(nameLabel, character.Name);
    ShowStars(rarityStars, rarityStarsTable, OrEmpty(character.Data()).rarity);
}

Routine GrowthPresentation::UntilTap(float seconds, std::function<bool()> goesOn)
{
    // Earlier taps are dropped. goesOn is asked only once the time has run out, and without it the
    // wait ends there. With 1 second and frames of 0.4 the rest goes 1, 0.6, 0.2, -0.2, so three
    // frames pass; 0 seconds still wait one frame.
    for (isTap = false; !isTap && (seconds >= 0 || (goesOn && goesOn())); seconds -= object.GetScene().time.delta)
        co_await NextFrame();
}

Routine GrowthPresentation::Finish(const char* noticeKey)
{
    FadeManager::FadeOut();
    co_await Seconds(0.5f);
    // The window changes behind the cover, after half a second for the fade. The callback is taken
    // out first, so it can't be called twice.
    SafeInvoke(std::exchange(onFinishAction, nullptr));
    if (auto* window = CharacterWindow::Active()) window->SetupCharacterLists(true);
    FadeManager::FadeIn();
    if (noticeKey) Tell(noticeKey);
    DeleteThisObject();
}

} // namespace yondel
