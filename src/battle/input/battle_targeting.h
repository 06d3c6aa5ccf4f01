#pragma once
#include "battle/input/battle_controls.h"
#include "battle/input/drag_line.h"
#include "core/common.h"

#include "engine/component.h"
#include "engine/physics/physics.h"

#include <array>

namespace yondel {

class BattleManager;

/// Handles the player's touches in a battle: selects heroes by their buttons, sends them to a place or a fighter, and
/// lets the camera follow a fighter. While a skill is being aimed, SkillPreparation handles them. A part of
/// BattleManager.
class BattleTargeting {
public:
    static constexpr float BATTLE_FIELD_CAMERA_OFFSET = 0.8f; // how far the field reaches beyond the camera's range
    static constexpr std::size_t DRAW_EFFECT_MAX_SIZE = 10;
    static constexpr float DRAW_LINE_DELETE_TIME = 0.5f;

    void InitializeInteractive();
    void FinalizeInteractive();
    /// `ui` is the touched object of the interface, if any.
    void OnScreenPressed(SceneObject* ui, bool pressed, Vec2 positionOnScreen);
    void OnScreenDragged(SceneObject* startUi, SceneObject* hoverUi, Vec2 delta, Vec2 positionOnScreen);

    /// `button` has to be a BattleTargetButton.
    void AddTargetBtn(Component& button);
    /// Removes all buttons.
    void FinalizeTarget();
    /// Whether any hero is selected.
    bool CanTargeting() const { return !Selected().empty(); }
    void RequestSelectAllCharacter();
    void RequestDeselectAllCharacter();
    /// Ends the player's drag, removes its lines, and restores the camera. With `forceDeleteLine`, all heroes are
    /// deselected as well.
    void ResetTarget(bool forceDeleteLine);

    static void SendObjectMoveRequest(BattleObjectData& moveCharacter, BattleObjectData& tappedCharacter);
    static void SendObjectMoveRequest(BattleObjectData& moveCharacter, Vec3 movePoint);
    static void SendObjectMoveRequest(
        BattleObjectData& objData, const std::vector<Vec3>& targets, const BattleObjectData* targetObject);

    Ref<BattleObjectData> FocusedCharacter;
    void FocusCharacter(BattleObjectData& objectData, bool changeCamera, bool talk);
    void UnfocusCharacter();
    void ChangeCameraToTarget(BattleObjectData& objectData);

    /// The fighter under the finger.
    BattleObjectData* HoverCharacter() const { return hoverCharacter.Get(); }
    void SetHoverCharacter(BattleObjectData* character);
    bool HoverCharacterIsTarget() const { return isHoverTarget && hoverCharacter; }
    void DeleteEffectsBeforeBattleResult();

    static std::optional<Hit> CastFromScreen(Vec2 positionOnScreen, LayerMask layers);
    static BattleObjectData* GetBattleObjectDataFromHitCollider(const Collider& collider);
    static BattleObjectData* GetPressedBattleObjectData(Vec2 positionOnScreen, bool usePlayerMask);
    /// The nearest point on the ground of the battlefield.
    static Vec3 GetDraggingPoint(Vec3 point);
    /// The finger's place in the viewport, while it drags outside the button on which the touch began.
    std::optional<Vec2> ScrollingFinger() const;

protected:
    ~BattleTargeting() = default;
    void UpdateTarget();

private:
    struct Selection {
        std::size_t index;
        BattleTargetButton& button;
        BattleObjectData& owner;
    };
    BattleManager& Battle();
    std::vector<BattleTargetButton*> Buttons() const;
    std::vector<Selection> Selected() const;

    void OnScreenPressedDown(SceneObject* ui, Vec2 position);
    void OnScreenPressedUp(SceneObject* ui, Vec2 position);
    void OnTap(SceneObject* ui, Vec2 position);
    void OffScreenDragEnd(SceneObject* startUi, SceneObject* hoverUi);
    void OnPressTargetBtn(BattleTargetButton& button);
    void OnTapTargetBtn(BattleTargetButton& button);
    void OnDragTargetBtn(Vec2 position, bool isCameraMove);
    void OnMoveTeamOrder(Vec2 position, BattleObjectData& target);
    void CallDragedTargetSystem();
    bool IsHoverCharacterIsTarget(const BattleObjectData& character);
    void UpdateHoverCharacter(Vec2 position);
    void SetTargetting(Vec2 position);
    void OrderTo(BattleObjectData& target);
    void OrderTo(Vec3 point);
    void DrawDraggedLineEffect(std::size_t index, Vec3 from, Vec3 to, Transform& end, bool isTargetPlayer);
    Transform& EndPoint(Vec3 position);

    std::vector<Ref<Component>> targetBtnList;
    // the button that was selected before the press; never dereferenced
    const BattleTargetButton* cacheTargetSelect = nullptr;
    /// Lasts from a press to its release. The release may get lost, so each press starts afresh.
    struct Finger {
        bool isDown = false, isDragging = false;
        bool isOnHero = false; // the touch began on a hero's button
        bool scrolls = false;  // the finger is outside the button on which the touch began
        bool hasLeftEdge = false;
        Ref<SceneObject> over; // the button or other widget to which the finger has been dragged
        Vec2 viewportPoint{0}; // not at an edge before hasLeftEdge
    } finger;
    bool isTargetingDraged = false;
    Vec2 cachePositionOnScreen{0};
    // The camera's state before the drag.
    bool autoCameraFlagCache = false;
    Ref<SceneObject> transAutoTargetCache;

    Ref<BattleObjectData> hoverCharacter;
    bool isHoverTarget = false;
    EffectHandle hoverCharacterEffect, focusedCharacterEffect;
    std::array<DragLine, DRAW_EFFECT_MAX_SIZE> draggedEffects, dragged2DLineEffects; // indexed by button
    float drawLineDeleteTime = 0;
    Ref<SceneObject> targetObject; // the end point of lines to the ground
};

} // namespace yondel
