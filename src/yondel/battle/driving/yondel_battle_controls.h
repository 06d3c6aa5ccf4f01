#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "ui/forward.h"

#include "engine/event.h"
#include "engine/math.h"

namespace engine {
class SceneObject;
class Transform;
struct Touch;
} // namespace engine

namespace yondel {

class YondelBattleFieldCharacterController;
class YondelBattleFieldMenu;
class YondelBattleManager;
enum class WindowIndex : std::int32_t;

enum class YondelBattleInputMode { StandardAlone, Moblie, Family };
/// The features that can suspend the player's control.
enum class YondelBattleSpecialSysTarget { Tutorial, FieldMenu, OptionMenu, Stamp, HUDEditor };

/// The player's control of their yondel: move pad, turning by drags, jump, rush and aim. Spectators move their camera
/// with it. A part of YondelBattleManager.
class YondelBattleControls {
public:
    explicit YondelBattleControls(YondelBattleManager& battle) : battle(battle) {}

    static inline YondelBattleInputMode CurrentInputMode = YondelBattleInputMode::StandardAlone;
    static bool IsMobileInput() { return CurrentInputMode == YondelBattleInputMode::Moblie; }
    static bool IsStandardAloneInput() { return CurrentInputMode == YondelBattleInputMode::StandardAlone; }
    static bool IsFamilyInput() { return CurrentInputMode == YondelBattleInputMode::Family; }

    // Called by the HUD.
    /// `screenRatio` is the size of a screen pixel in HUD units.
    void AtachUIInputUI(
        Transform& movePadTransform, UIWidget& movePadRootWidget, Vec2 screenRatio, YondelBattleFieldMenu& menu);
    void DettachInputUI();
    void SetupCurrentSkill(Row<YondelBattleSkillData> skill, Row<YondelBattlePartsData> partsData);
    void SetupPartActionModeIsUsable(YondelBattlePartActionType usableType) { UsablePartActionMode = usableType; }
    void ResetRotationDragging() { rotationTouch.reset(); }
    void ResetMoveDragging();

    bool RequestJump();
    bool CanRequestRush();
    /// Without a value, the mode is toggled.
    void RequestChangeAdsMode(std::optional<bool> active = {});
    void RequestAtivePartActionMode();
    bool IsSelfCharaAdsMode() const;
    bool IsSelfChangingToAction() const;

    void AddInteractivePauseTargets(YondelBattleSpecialSysTarget target, bool add);
    bool IsInteracitvePaused() const { return !InteractivePauseTargetList.empty(); }
    Event<bool> onInteractivePaused;
    /// Registers windows that need the mouse pointer.
    void AddShowCursorWindow(WindowIndex window, bool add);
    bool NeedsCursor() const { return !cursorLockWindows.empty() || ShowCursorOpenMap; }
    bool ShowCursorOpenMap = false;

    // Events for the camera.
    Event<Vec2> OnUpdateCameraAngles;
    Event<float, float> OnUpdateCameraPosition; // distances forward and to the right
    /// Raised when the player's own yondel has fired.
    Event<const YondelBattleSkillData&> OnSelfSkillFired;

protected:
    ~YondelBattleControls() = default;
    void InitializeInteractive();
    void UnInitializeInteractive();
    void OnUpdateInteractive();

private:
    void ResetAll();
    glm::ivec2 MoveInput() const;
    void OnScreenPressed(SceneObject* pressedObject, bool pressed, Vec2 position);
    void OnScreenDragged(Vec2 delta, Vec2 position, const Touch& touch);
    void PlaceKnob(Vec2 position, const Touch& touch);
    /// Whether the finger is so close to the edge of the screen that it can't drag any further.
    static bool IsInvalidPositionForDragging(Vec2 position);
    void Turn(Vec2 drag);
    void OnAdsModeChanged(bool active);

    YondelBattleManager& battle;
    std::vector<YondelBattleSpecialSysTarget> InteractivePauseTargetList;
    std::vector<WindowIndex> cursorLockWindows;
    YondelBattlePartActionType UsablePartActionMode{};
    Row<YondelBattleSkillData> CurrentSelectingSkill;
    YondelBattlePartsFiringMode CurrentSelectingFireMode{};

    Ref<YondelBattleFieldMenu> hud;
    Ref<Transform> movePad; // the knob on the pad's base
    Ref<UIWidget> movePadRoot;
    Vec2 screenRatio{1};
    bool isPressingFireButton = false;
    std::optional<int> movementTouch, rotationTouch;
    Vec2 moveOffset{0};           // the knob's position relative to the pad
    std::optional<Vec3> padPlace; // the pad's original place, while the pad is where the finger went down
};

} // namespace yondel
