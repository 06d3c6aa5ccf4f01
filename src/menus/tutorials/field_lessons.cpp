/*
 * Runs the lessons on turning the camera and on walking in the field. The camera lesson plays a
 * drama, then adds up the length of the player's drags and closes once it reaches a limit. The
 * walking lessons look up a place among the block's active locations, may draw a line to it, and
 * close when that place is touched. Where a lesson shows hints, OnUpdate hides them when a menu or
 * battle takes over and brings them back afterwards.
 */
#include "menus/tutorials/field_lessons.h"

#include "core/settings/game_config.h"
#include "field/effects/attached/move_line_effect_controller.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "input_sound/input/input_control.h"
#include "menus/field_menu/ui_field_menu.h"
#include "story/ui_drama.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

constexpr float balloonHeight = -300;
constexpr auto route = MoveLineEffectController::UseType::TutorialMove;

MoveLineEffectController* RouteLines()
{
    auto* self = OwnPlayer();
    return self ? self->MoveLineEffectCtrl.Get() : nullptr;
}

/// Whether the player is in the field, and not in a menu or a battle.
bool IsInField() { return !WindowManager::IsActivedMenu() && FieldScene::IsInArea(); }

} // namespace

UIFieldCameraTutorial::UIFieldCameraTutorial() = default;

void UIFieldCameraTutorial::Open()
{
    UITutorialContentsBase::Open();
    isTurning = false;
    ShowHints(false);
    SaveFieldMoveConfig(false);
    // The drama may end after the tutorial has gone, so the callback is tied to the tutorial's
    // life before it uses `this`.
    UIDrama::Play(dramaCode, 0, WhileAlive(WhileOpen(), [this] { BeginRotation(); }));
}

void UIFieldCameraTutorial::SaveFieldMoveConfig(bool isSwipeMove)
{
    Config::GetGameConfig().IsSwipeFieldMove = isSwipeMove;
    if (UIFieldMenu* menu = UIFieldMenu::Current()) menu->UpdateMovePadStatus();
}

void UIFieldCameraTutorial::BeginRotation()
{
    isTurning = true;
    // The shift is added to where the arrows are now, so a second opening would move them further:
    // with a distance of 100, by 200 in all. The flag keeps it to one shift.
    if (!std::exchange(hasMovedArrows, true))
        for (Transform* arrow : {&arrowGameObject->transform, &arrowBGGameObject->transform})
            arrow->SetLocalPosition(arrow->LocalPosition() + Vec3(float{arrowMoveDistance}, 0, 0));
    SaveFieldMoveConfig(true);
    sumDraggedDistance = 0;
    lastDraggedPosition.reset();

    using enum InputControl::EventType;
    InputControl& input = InputControl::makeInstance();
    // Lets presses and drags through, which turn the camera, and blocks other input in the field.
    // Over a menu or in a battle nothing is blocked.
    input.AddValidator(WhileOpen(), [](auto type, Vec2) { return type == Pressed || type == Dragged || !IsInField(); });
    // A new press moves the start without adding distance, so the gap between two drags does not
    // count.
    Hear(input.ScreenPressed, [this](SceneObject*, bool, Vec2 position) { lastDraggedPosition = position; });
    for (auto* dragged : {&input.ScreenDragged, &input.ScreenDraggedMouseRightButton})
        Hear(*dragged, [this](SceneObject*, SceneObject*, Vec2, Vec2 position) { OnDraggedForRotation(position); });
}

void UIFieldCameraTutorial::OnUpdate()
{
    if (const bool isShown = isTurning && IsInField(); showsHints != isShown) ShowHints(isShown);
}

void UIFieldCameraTutorial::ShowHints(bool isShown)
{
    showsHints = isShown;
    arrowBGGameObject->SetActive(isShown);
    rotationNaviSprite->object.SetActive(isShown && showNaviSprite);
    if (isShown)
        ShowMenuExplain(TextOf("DIC_TUTORIAL_FIELD_CAMERA"), balloonHeight);
    else
        HideMenuExplain();
}

void UIFieldCameraTutorial::OnDraggedForRotation(Vec2 position)
{
    if (!IsInField()) return;
    // Adds the path and not the displacement: 30 to the right and 30 back count as 60. Without an
    // earlier position the first drag counts as 0.
    sumDraggedDistance += glm::distance(lastDraggedPosition.value_or(position), position);
    lastDraggedPosition = position;
    if (sumDraggedDistance >= FinishDragDistancePixels) FinishTutorial();
}

void UIFieldTargetTutorial::Open()
{
    UITutorialContentsBase::Open();
    // Only the template names the place. Without it the player could never arrive.
    targetLocationID == 0 ? Close() : Guide();
}

void UIFieldTargetTutorial::OnAppear()
{
    if (const auto& block = BlockManager::GetInstance())
        Hear(block->OnBlockRectTouch, [this](ActiveBlockEventLocation& touched) {
            if (touched.location.eventlocid == targetLocationID) Close();
        });
}

void UIFieldTargetTutorial::OnDisappear()
{
    if (auto* lines = RouteLines()) lines->Clear(route);
}

std::optional<Vec3> UIFieldTargetTutorial::ShowWay()
{
    const auto& block = BlockManager::GetInstance();
    if (!block) return {};
    for (const auto& one : block->ActiveEventLocationList) {
        if (one->location.eventlocid != targetLocationID || !one->rectInfo.gameObj) continue;
        const Vec3 place = one->rectInfo.gameObj->transform.Position();
        // The place is returned even if no line can or should be drawn.
        if (auto* lines = RouteLines(); lines && showLine) lines->Set(route, {place}, true);
        return place;
    }
    return {};
}

void UIFieldMoveTutorial::Guide()
{
    if (Config::GetGameConfig().IsSwipeFieldMove)
        return ShowMenuExplain(TextOf("DIC_TUTORIAL_SWIPE_FIELD_MOVE"), balloonHeight);
    if (const auto place = ShowWay()) {
        // Points one unit above the place, and keeps the world position so that OnUpdate can
        // project it anew when the camera moves.
        locationPos = *place + Vec3(0, 1, 0);
        NavigationEffectStart(Active3DUIRoot::ConvertPosition3Dto2D(*locationPos));
    }
    ShowMenuExplain(TextOf("DIC_TUTORIAL_TAP_FIELD_MOVE"), balloonHeight);
}

void UIFieldMoveTutorial::OnUpdate()
{
    const bool isElsewhere = !IsInField();
    // Acts on a change alone. `wasElsewhere` begins as false because Open has already called
    // Guide, so a tutorial opened over a menu hides its hints on the first update.
    if (std::exchange(wasElsewhere, isElsewhere) != isElsewhere) isElsewhere ? EndGuide() : Guide();
    if (locationPos) NavigationEffectSetPos(Active3DUIRoot::ConvertPosition3Dto2D(*locationPos), *locationPos);
}

void UIFieldMoveTutorial::EndGuide()
{
    HideMenuExplain();
    locationPos.reset();
    NavigationEffectEnd();
}

void UIFieldMoveTutorial::OnDisappear()
{
    EndGuide();
    wasElsewhere = false;
    // EndGuide leaves the line in place. The base class clears it.
    UIFieldTargetTutorial::OnDisappear();
}

} // namespace yondel
