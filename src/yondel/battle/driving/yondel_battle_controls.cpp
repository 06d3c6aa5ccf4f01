/*
 * Turns touches into steering, turning, firing and camera movement for the player's own fighter. A
 * press assigns a finger to the move pad or to turning, and later drags are matched by that
 * finger's id. Turning acts at once, while the pad only stores moveOffset, which
 * OnUpdateInteractive() reads each frame. Touches are handled only after InitializeInteractive()
 * has subscribed to them and AtachUIInputUI() has supplied the pad. Pausing, detaching and
 * shutting down all go through ResetAll(), so that no finger stays assigned.
 */
#include "yondel/battle/driving/yondel_battle_controls.h"

#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "engine/scene.h"
#include "engine/screen.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_widget.h"
#include "input_sound/input/input_control.h"
#include "ui/window/window_base.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/hud/yondel_battle_field_menu.h"

namespace yondel {

namespace {

using CameraMode = YondelBattleCameraMode;
using Controller = YondelBattleFieldCharacterController;

constexpr float INVALID_MARGIN_FOR_DRAGGING = 10; // pixels
constexpr float tan_15_degree = 0.267f;
constexpr float free_watch_speed = 30;
constexpr TouchInput::Thresholds duringBattle{.touchDrag = 4};

/// Degrees per dragged pixel: x turns the yondel or a spectator's camera, y tilts the camera. In the sniper view, y
/// moves the point at which the camera looks, in metres.
Vec2 DragRate(CameraMode mode)
{
    switch (mode) {
    case CameraMode::NormalPlay:
        return {1 / 3.0f, 1.4f};
    case CameraMode::SniperPlay:
        return {1 / 3.0f, 0.15f};
    case CameraMode::FreeWatch:
        return {1, 1};
    default:
        return {2, 2};
    }
}

// The settings are percentages: 50 halves the drag rate, and a reversed axis changes the sign.
Vec2 Sensitivity(CameraMode mode)
{
    const GameConfig& config = Config::GetGameConfig();
    const bool isSniper = mode == CameraMode::SniperPlay;
    const int across = isSniper ? config.YondelBattleSniperCameraHorizontalSensitibity
                                : config.YondelBattleNormalCameraHorizontalSensitibity;
    const int upright = isSniper ? config.YondelBattleSniperCameraVerticalSensitibity
                                 : config.YondelBattleNormalCameraVerticalSensitibity;
    return Vec2(config.YondelBattleCameraHorizontalReverse ? -across : across,
               config.YondelBattleCameraVerticalReverse ? -upright : upright) /
           100.0f;
}

/// In this mode the move pad jumps to the place where the finger goes down.
bool IsAlternateJoystickMode() { return Config::GetGameConfig().YondelBattleAlternateJoystickMode; }

// Null while there is no own fighter, for example for a spectator, so callers have to check.
Controller* OwnController(const YondelBattleManager& battle)
{
    return battle.SelfBattleCharacter ? battle.SelfBattleCharacter->BattleCharacterController.Get() : nullptr;
}

} // namespace

// Can be called again: old handlers are removed before new ones are added, so a touch is not
// handled twice. The aiming events are connected only if the own fighter already exists at this
// point.
void YondelBattleControls::InitializeInteractive()
{
    CurrentInputMode = YondelBattleInputMode::Moblie;
    InteractivePauseTargetList.clear();
    cursorLockWindows.clear();
    if (Controller* own = OwnController(battle)) {
        own->onAdsModeStart.SetOnly(battle, [this] { OnAdsModeChanged(true); });
        // Only a sniper skill changes the camera; with other skills aiming keeps the current view.
        own->onADSModeOn.SetOnly(battle, [this] {
            if (CurrentSelectingSkill && CurrentSelectingSkill->bulletType == YondelBattleBulletType::Sniper)
                battle.SetCurrentCameraMode(CameraMode::SniperPlay);
        });
        own->onADSModeOff.SetOnly(battle, [this] {
            battle.SetCurrentCameraMode(CameraMode::NormalPlay);
            OnAdsModeChanged(false);
        });
    }
    InputControl& input = InputControl::makeInstance();
    input.ScreenPressed.RemoveAll(battle);
    input.ScreenDraggedAnything.RemoveAll(battle);
    input.ScreenPressed.Add(battle,
        [this](SceneObject* object, bool pressed, Vec2 position) { OnScreenPressed(object, pressed, position); });
    input.ScreenDraggedAnything.Add(battle, [this](SceneObject*, SceneObject*, Vec2 delta, Vec2 position,
                                                const Touch& touch) { OnScreenDragged(delta, position, touch); });
    TouchInput::Get().thresholds = duringBattle;
}

void YondelBattleControls::UnInitializeInteractive()
{
    // GetInstance() instead of makeInstance(), so that shutting down does not create the input
    // control just to leave it.
    if (InputControl* input = InputControl::GetInstance()) {
        input->ScreenPressed.RemoveAll(battle);
        input->ScreenDraggedAnything.RemoveAll(battle);
    }
    ResetAll();
    TouchInput::Get().thresholds = {};
    Controller* own = OwnController(battle);
    if (!own) return;
    own->onAdsModeStart.Clear();
    own->onADSModeOn.Clear();
    own->onADSModeOff.Clear();
    battle.SetCurrentCameraMode(CameraMode::NormalPlay);
}

// Keeps plain pointers to the pad and the menu without owning them, so DettachInputUI() has to run
// before they are destroyed. The reset comes last because it puts the new pad into its resting
// state.
void YondelBattleControls::AtachUIInputUI(
    Transform& movePadTransform, UIWidget& movePadRootWidget, Vec2 newScreenRatio, YondelBattleFieldMenu& menu)
{
    movePad = &movePadTransform;
    movePadRoot = &movePadRootWidget;
    screenRatio = newScreenRatio;
    hud = &menu;
    ResetAll();
}

void YondelBattleControls::DettachInputUI()
{
    // Must come before the pointers are cleared, or the pad would stay where the last drag left
    // it.
    ResetAll();
    movePad = nullptr;
    movePadRoot = nullptr;
    hud = nullptr;
}

void YondelBattleControls::SetupCurrentSkill(Row<YondelBattleSkillData> skill, Row<YondelBattlePartsData> partsData)
{
    CurrentSelectingSkill = skill;
    CurrentSelectingFireMode = OrEmpty(partsData).firingMode;
}

void YondelBattleControls::ResetAll()
{
    ResetRotationDragging();
    ResetMoveDragging();
    isPressingFireButton = false;
}

void YondelBattleControls::ResetMoveDragging()
{
    movementTouch.reset();
    moveOffset = Vec2(0);
    if (movePad) movePad->SetLocalPosition(Vec3(0));
    if (!movePadRoot) return;
    // padPlace is set only while the pad is displaced. Testing it instead of the mode brings the
    // pad back even if the setting was switched during the drag.
    if (padPlace) movePadRoot->transform.SetLocalPosition(*std::exchange(padPlace, {}));
    if (IsAlternateJoystickMode()) UIUtility::SetActive(movePadRoot, false);
}

bool YondelBattleControls::RequestJump()
{
    return battle.SelfBattleCharacter && battle.SelfBattleCharacter->OnRequestJump(false);
}
bool YondelBattleControls::CanRequestRush()
{
    return battle.SelfBattleCharacter && battle.SelfBattleCharacter->OnCheckCanRush(false);
}
bool YondelBattleControls::IsSelfCharaAdsMode() const
{
    const Controller* own = OwnController(battle);
    return own && own->IsAdsMode();
}
bool YondelBattleControls::IsSelfChangingToAction() const
{
    const Controller* own = OwnController(battle);
    return own && own->IsChangingToAdsMode();
}

// Without a value the mode is toggled: an aiming fighter stops, any other one starts.
void YondelBattleControls::RequestChangeAdsMode(std::optional<bool> active)
{
    if (!battle.SelfBattleCharacter) return;
    battle.SelfBattleCharacter->RequestChangeToAdsMode(active.value_or(!IsSelfCharaAdsMode()));
    if (hud) hud->firing.SetSniperBulletTargetCache();
}

void YondelBattleControls::RequestAtivePartActionMode()
{
    if (UsablePartActionMode == YondelBattlePartActionType::AdsMode) RequestChangeAdsMode();
}

void YondelBattleControls::OnAdsModeChanged(bool active)
{
    const YondelBattleBattleData* own = battle.SelfBattleData();
    if (!own) return;
    battle.C2T_yondelbattle_update_position(battle.SelfObjectID, own->Position(), own->Yaw(), Vec3(0),
        enum_yondelbattle_object_update_type::shootingmode, active);
}

// Erasing first keeps each target in the list at most once, however often it is added. Listeners
// hear only of a real change: a second target added during a pause, or one removed while the pause
// goes on, stays silent.
void YondelBattleControls::AddInteractivePauseTargets(YondelBattleSpecialSysTarget target, bool add)
{
    const bool wasPaused = IsInteracitvePaused();
    std::erase(InteractivePauseTargetList, target);
    if (add) InteractivePauseTargetList.push_back(target);
    if (IsInteracitvePaused() == wasPaused) return;
    // While paused, the release of a finger would be missed.
    if (IsInteracitvePaused()) ResetAll();
    onInteractivePaused(IsInteracitvePaused());
}

void YondelBattleControls::AddShowCursorWindow(WindowIndex window, bool add)
{
    std::erase(cursorLockWindows, window);
    if (add) cursorLockWindows.push_back(window);
}

void YondelBattleControls::OnUpdateInteractive()
{
    if (IsInteracitvePaused()) return;
    // Full auto asks for a shot on every frame while the button is held; in the other firing modes
    // holding it does nothing here.
    if (isPressingFireButton && CurrentSelectingFireMode == YondelBattlePartsFiringMode::FullAuto && hud)
        hud->firing.FireSkill();
    const glm::ivec2 input = MoveInput();
    if (input == glm::ivec2(0)) return;
    const CameraMode mode = battle.CurrentCameraMode();
    // The order of the camera modes matters: those before FreeWatch steer the fighter, those after
    // it ignore the pad. The free camera moves 0.6 per axis in a frame of 0.02 s.
    if (mode == CameraMode::FreeWatch) {
        const Vec2 way = Vec2(input) * free_watch_speed * Scene::Current().time.delta;
        OnUpdateCameraPosition(way.y, way.x);
    } else if (mode < CameraMode::FreeWatch && battle.SelfBattleCharacter) {
        battle.SelfBattleCharacter->OnUpdateHorizonalInputMove(input.y, input.x);
    }
}

/// One of eight directions. Within 15 degrees of an axis the direction is straight.
glm::ivec2 YondelBattleControls::MoveInput() const
{
    // For an offset of (10, 50) the limit is 50 * 0.267 = 13.35, so x is dropped and the fighter
    // goes straight; (20, 50) stays diagonal as (1, 1). A resting pad gives (0, 0).
    const Vec2 size = glm::abs(moveOffset);
    glm::ivec2 input(glm::sign(moveOffset));
    if (size.x < size.y * tan_15_degree) input.x = 0;
    if (size.y < size.x * tan_15_degree) input.y = 0;
    return input;
}

// Needs movePad and movePadRoot, which both callers check. The alternate pad sits where the finger
// went down, so the finger's travel is the offset; a fixed pad measures from its own middle. The
// offset is cut to the pad's radius: with radius 100, (300, 400) becomes (60, 80).
void YondelBattleControls::PlaceKnob(Vec2 position, const Touch& touch)
{
    const Transform& pad = movePadRoot->transform;
    const float radius = static_cast<float>(movePadRoot->Width()) / 2 * pad.WorldScale().x;
    const Vec2 wanted = IsAlternateJoystickMode() ? touch.total * screenRatio
                                                  : ScreenOf(*movePadRoot).ToUnits(position) - Vec2(pad.Position());
    moveOffset = Vec2(ClampLength(Vec3(wanted, 0), radius));
    // The knob's parent may have been scaled together with the pad.
    movePad->SetPosition(pad.Position() + Vec3(moveOffset, 0));
}

void YondelBattleControls::OnScreenPressed(SceneObject* pressedObject, bool pressed, Vec2 position)
{
    const Touch* touch = TouchInput::Get().Current();
    if (!IsMobileInput() || IsInteracitvePaused() || !touch) return;
    if (!movePad || !movePadRoot) {
        if (hud) hud->ReAttachUI();
        return;
    }
    // There is no return here, so the finger on the fire button can also be taken for turning and
    // aim while it shoots.
    if (hud && pressedObject && pressedObject == hud->firing.fireButtonRootObj.Get()) isPressingFireButton = pressed;
    if (!pressed) {
        // Compared by finger, so lifting one leaves the other's drag running. An unassigned touch
        // matches no id.
        if (movementTouch == touch->id)
            ResetMoveDragging();
        else if (rotationTouch == touch->id)
            ResetRotationDragging();
        return;
    }
    const bool isForPad =
        IsAlternateJoystickMode() ? position.x < ScreenSize().x / 2 : pressedObject == &movePadRoot->object;
    // Each role takes one finger. A second one on the pad's area falls through to turning, and
    // further ones are ignored.
    if (isForPad && !movementTouch) {
        movementTouch = touch->id;
        UIUtility::SetActive(movePadRoot, true);
        if (IsAlternateJoystickMode()) {
            Transform& pad = movePadRoot->transform;
            // Saved before the pad is moved, for ResetMoveDragging() to restore.
            padPlace = pad.LocalPosition();
            pad.SetPosition(Vec3(ScreenOf(*movePadRoot).ToUnits(position), pad.Position().z));
        }
        PlaceKnob(position, *touch);
    } else if (!rotationTouch) {
        rotationTouch = touch->id;
    }
}

// On a screen 1000 wide, x = 995 leaves only 5 pixels to the right edge and is invalid; exactly 10
// is still valid.
bool YondelBattleControls::IsInvalidPositionForDragging(Vec2 position)
{
    const Vec2 far = ScreenSize() - position;
    return std::min({position.x, position.y, far.x, far.y}) < INVALID_MARGIN_FOR_DRAGGING;
}

void YondelBattleControls::OnScreenDragged(Vec2 delta, Vec2 position, const Touch& touch)
{
    if (!IsMobileInput() || IsInteracitvePaused() || !movePad || !movePadRoot) return;
    // Reaching the edge ends the drag and frees the finger's role, so moving back inside does
    // nothing until a new press.
    const bool isOut = IsInvalidPositionForDragging(position);
    if (movementTouch == touch.id) {
        if (isOut)
            ResetMoveDragging();
        else
            PlaceKnob(position, touch);
    } else if (rotationTouch == touch.id) {
        if (isOut)
            ResetRotationDragging();
        else
            Turn(delta);
    }
}

// In normal play at sensitivity 0.5, a drag of 30 pixels across gives 30 / 3 * 0.5 = 5 degrees.
// The fighter takes only the sideways part, the camera gets both.
void YondelBattleControls::Turn(Vec2 drag)
{
    const CameraMode mode = battle.CurrentCameraMode();
    const Vec2 power = drag * DragRate(mode) * Sensitivity(mode);
    if (battle.SelfBattleCharacter) battle.SelfBattleCharacter->OnRotate(power.x);
    OnUpdateCameraAngles(power);
}

} // namespace yondel
