#pragma once
#include "battle/input/battle_controls.h"
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"
#include "protocol/enums.h"

namespace yondel {

class BattleManager;
class CircularSectorMeshRenderer;

/// Aiming a skill, from the press on its button to the release that uses it. A part of BattleManager.
class SkillPreparation {
public:
    bool IsPreparing() const { return PreparationSkillType && PreparationSkillOwner; }
    std::optional<enum_manual_target_type::type> PreparationSkillType;
    std::optional<enum_select_target_type::type> PreparationSkillTargetType;
    Ref<BattleObjectData> PreparationSkillOwner;
    Shared<BattleSkillParam> PreparationSkillParam;
    Ref<SceneObject> PreparationSkillButton;
    /// Whether the automatic camera has to be switched on again when the skill has been aimed.
    bool isAutoCameraActiveBeforePreparation = false;

    /// Begins to aim the skill. If a skill of the same hero is being aimed already, cancels that and begins nothing
    /// new.
    void OnSkillButtonPressedDown(SceneObject& button, Shared<BattleSkillParam> skill);
    void OnScreenPressedDownAtPreparationSkill(SceneObject* ui, BattleObjectData* pressedObj, Vec2 positionOnScreen);
    void OnScreenDraggedAtPreparationSkill(SceneObject* hoverUi, Vec2 positionOnScreen);
    void OnScreenPressedUpAtPreparationSkill(SceneObject* ui);
    /// Ends the aiming. The skill's area stays visible, dimmed, for this many seconds.
    void CancelPreparationSkill(float preparationSkillArcPointHideTime);
    /// The target that the skill chooses by itself.
    BattleObjectData* SelectSkillTarget();
    void DeleteTargetingCursorEffect() { targetingCursorEffect.Release(); }

    static void SendUseSkillNotify(
        BattleObjectData& data, std::uint64_t skillId, std::uint32_t targetId, Vec3 targetPos, bool autoTarget);
    static void SendPauseAi(std::uint32_t objectId, bool pause);

protected:
    ~SkillPreparation() = default;
    void UpdaterPreparationSkill();
    void DeleteBattleCircularSectorMesh();

private:
    struct Order {
        std::uint32_t targetId = 0;
        Vec3 position{0};
        bool isAuto = false;
    };
    BattleManager& Battle();
    const SkillData& Skill() const;
    float SkillScale() const;

    void Aim(BattleObjectData* hoverObj, Vec2 positionOnScreen);
    void OnScreenDraggedAtCharacter(BattleObjectData* hoverObj, Vec2 positionOnScreen);
    void UpdateTargetingCursorEffect();
    void UpdatePreparationSkillArcPoint(Vec3 position, std::optional<Vec3> lookAt = {});
    void MoveTargetWithViewportPointEdge();
    /// Where to place the skill's area so that its far end follows the finger. None if the area starts at the hero.
    std::optional<Vec3> DirectionSkillOrderPosition() const;
    void LoadBattleCircularSectorMesh();
    void SetupBattleCircularSectorMesh();
    void HideSector();
    std::optional<Order> ChooseOrder(bool isClickSkillButton);
    void SendUseSkillNotifyFromPreparation(bool isClickSkillButton);

    Ref<SceneObject> PreparationSkillArcPoint, TargetingCursorPoint;
    Ref<CircularSectorMeshRenderer> PreparationSkillArcRenderer;
    bool IsLoadingPreparationSkillArcRenderer = false;
    std::optional<float> PreparationSkillArcPointHideTime;
    std::optional<Vec3> draggingPoint;
    float arcRange = 0;
    bool isSkillDragged = false; // the finger has left the button
    Ref<SceneObject> transAutoCameraTargetBeforePreparation;
    EffectHandle targetingCursorEffect;
};

} // namespace yondel
