/*
 * Plays the scene in which recycled monsters walk away, then shows a message. Load builds the
 * models one after another in a centred row and starts a separate Walk for each, so the walks
 * overlap. They share isTap, which ends them all. OnAppear hides the field's figures and effects,
 * and OnDisappear brings them back and removes the avatars and the screen effect.
 */
#include "items/smithing/recycling/ui_recycle_monster_direction_result_window.h"

#include "boot/avatar/ui_avatar_component.h"
#include "characters/character_inventory_info.h"
#include "characters/character_model.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/action_id.h"
#include "characters/models/character_object_root_controller.h"
#include "core/easing.h"
#include "core/names.h"
#include "core/object_helpers.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/objects/field_manager.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "ui/widgets.h"

namespace yondel {

using Window = UIRecycleMonsterDirectionResultWindow;

namespace {

// The field and the effect root can each be missing, so they are handled independently.
void ShowFieldFigures(bool show)
{
    if (const auto field = FieldManager::GetInstance(); field && field->characterRoot)
        field->characterRoot->TalkNpcRoot().SetActive(show);
    if (auto* effects = EffectRootController::FindEffectRoot()) effects->NormalEffectRootObject().SetActive(show);
}

} // namespace

void Window::OnAppear()
{
    BlurWhileOpen();
    HideWhileOpen({WindowIndex::FieldMenu, WindowIndex::GameMenu, WindowIndex::CharacterWindow,
        WindowIndex::RecycleMonsterWindow});
    ShowFieldFigures(false);
    // A tap left from an earlier showing would end the new walks at once.
    isTap = false;
    UIUtility::SetActive(messageObject, false);
}

void Window::OnDisappear()
{
    screenEffect.Release();
    UIUtility::DeleteObjects(directionAvatars);
    ShowFieldFigures(true);
}

void Window::SetUpCharacter(const Monsters& monsters)
{
    SoundManager::OneShotSE(Sound::SEID::MonsterRecycle, Vec3(0), "RecycleMonsterDirectionResult");
    StartRoutine(Load(monsters));
}

// Takes the list by value, because the coroutine still reads it after a co_await, when the
// caller's list may be gone.
Routine Window::Load(Monsters monsters)
{
    const auto widthOf = [this](const auto& monster) {
        return OrEmpty(monster->Data()).radiusPhysique * modelWidthMagnification;
    };
    float left = 0;
    // Starts half the total width left of the centre. Widths 2 and 4 give -3, so the monsters
    // stand at -2 and 1 and the row reaches from -3 to 3.
    for (const auto& monster : monsters) left -= widthOf(monster) / 2;
    bool isAnybodyThere = false;
    for (std::uint32_t index = 0; const auto& monster : monsters) {
        const Vec3 place(left + widthOf(monster) / 2, -1, 5);
        // Moves on before the model is built, so a model that fails leaves a gap and the others
        // keep their places.
        left += widthOf(monster);
        const Ref<UIAvatarComponent> avatar = &avatarComponentPrefab.Make(&characterDisplayAreaRoot->transform);
        // Recorded before the wait, so OnDisappear also deletes an avatar whose model is still
        // loading or has failed.
        directionAvatars.emplace_back(&avatar->object);
        UIAvatarModel model = AvatarModelOf(*monster, ActionPath);
        model.Index = index++;
        const Ref<Transform> root = co_await BuildModel(avatar, model);
        if (!root) continue;
        avatar->ActiveInput(false);
        root->SetLocalPosition(place);
        root->SetLocalAngles(Vec3(0));
        if (SceneObject* figure = avatar->Model()) figure->transform.SetLocalAngles(Vec3(0));
        // The first model that loads creates one effect for the whole group. It sits at x 0, the
        // middle of the row, not at that monster's place.
        if (auto* effects = EffectRootController::FindEffectRoot(); effects && !isAnybodyThere)
            effects->CreateEffectToController(
                {.id = EffectID::EvolutionEffect}, screenEffect.Expect([root, place](EffectController& effect) {
                    // The effect arrives through a callback, and the model can be gone by then.
                    if (!root) return;
                    effect.transform.SetParent(root->Parent());
                    effect.transform.SetLocalPosition({0, place.y, place.z});
                    SetLayerRecursively(effect.object, LayerUtility::UiModel.Layer);
                }));
        isAnybodyThere = true;
        StartRoutine(Walk(root));
    }
    // No walk was started, so nothing else would show the message.
    if (!isAnybodyThere) UIUtility::SetActive(messageObject, true);
}

Routine Window::Walk(Ref<Transform> modelRoot)
{
    // Without the loaded action the model still moves, just without the walk animation.
    if (const auto actions = co_await LoadActions(modelRoot, {ACTION_ID::F_WALK}))
        actions->StartAction(ACTION_ID::F_WALK);
    const Vec3 way = walkDirectionGoalPosition;
    // Counts down the remaining distance. At the defaults, 8 units at 0.05 a frame take about 160
    // frames, under three seconds. A goal of length zero leaves the loop before normalize would
    // divide by zero. The model is checked again after each frame, and a tap before the start
    // skips the loop.
    for (float left = glm::length(way); modelRoot && !isTap;) {
        const float step = walkDirectionSpeed * FramesIn(object.GetScene().time.delta);
        if ((left -= step) <= 0) break;
        modelRoot->SetLocalPosition(modelRoot->LocalPosition() + glm::normalize(way) * step);
        co_await NextFrame();
    }
    if (modelRoot) modelRoot->object.SetActive(false);
    // The first walk to end shows the message, even if models that loaded later are still walking.
    UIUtility::SetActive(messageObject, true);
}

} // namespace yondel
