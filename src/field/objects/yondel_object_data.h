#pragma once
#include "core/flag_control.h"
#include "core/game_time.h"
#include "core/motion_id.h"
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

#include <array>
#include <memory>

namespace engine {
class Mover;
}

namespace yondel {

class ActionController;
class BarrierController;
class BattleTransmissionObjectController;
class CharacterAttentionController;
class CharacterBaseModelSetting;
class CharacterFaceController;
class CharacterFootController;
class CharacterMaterialColorController;
class CharacterModelSwitchController;
class CharacterWaterSurfaceController;
class CharaMaterialChanger;
class ConditionController;
class EffectOwner;
class EffectRootController;
class EffectTransformController;
class EquipmentEffectController;
class HitGroundInfo;
class MobPartObjectController;
class ModelLinkEffectController;
class MotionController;
class MoveLineEffectController;
class ObjectStateController;
class RangeSwitchModelControlBase;
class RemoteObjectController;
class WeaponController;

/// Data of a character in the field, a battle, an event scene or a preview: who they are, their size, and the
/// controllers that their builder has added. Each controller may be missing.
class YondelObjectData : public YondelBehaviour {
public:
    static constexpr float FallGravity = 0.49f, FallVelocityLimit = 5;
    /// Bits of ImmobilizedFlag.
    static constexpr int immobilizedByCondition = 1, immobilizedByDeath = 2;

    /// Resets the sizes, factors, gender and ground, and keeps everything else.
    void Initialize();
    /// Takes the sizes, most of them scaled by SvModelScale, and the voice from this row. A costume replaces the
    /// visible height, but not that of the collider.
    void SetPerson(const PersonTableData& person, float baseBodyRadius, Row<PersonTableData> costume = nullptr);

    std::uint32_t ObjectID = 0;
    std::string Name;
    std::uint32_t Gender = 0;
    Row<CharacterData> charaData;
    virtual Row<PersonTableData> PersonData() const { return nullptr; }
    /// The icon from PersonData(), if it has one.
    virtual std::optional<IconData> Icon() const;

    virtual bool IsBattleData() const { return false; }
    virtual bool IsFieldData() const { return false; }
    virtual bool IsSelf() const { return false; }
    virtual bool IsPlayer() const { return false; }
    virtual bool IsMob() const { return false; }
    virtual bool IsNpc() const { return false; }
    virtual bool IsGimmick() const { return false; }
    virtual bool IsYondel() const { return false; }
    virtual bool IsYondelParts() const { return false; }
    virtual bool IsEnemy() const { return false; }
    virtual bool IsFriendPlayer() const { return false; }
    virtual bool IsDead() const;
    bool IsMoveCharacter() const { return IsPlayer() || IsMob(); }
    bool IsMoveByCollider() const;
    /// True if an event scene has hidden the character by scaling it to nothing.
    bool IsEventSceneHide() const;

    bool IsEnable = false; // whether the character takes part in the game
    bool IsInPool = false; // hidden in a pool for later use
    bool IsDramaCharacter = false, IsOffVoice = false, IsSummon = false;
    std::uint32_t SummonParentObjectId = 0;
    std::uint64_t RealTimeVoiceCode = 0;
    FlagControl ImmobilizedFlag, DisableSkillFlag;
    Event<std::uint32_t> PreparationSkillAction; // passes the object's id
    Event<int> OnChangeSummonCharacterCount;

    // The character's sizes.
    float Height = 2, ColliderHeight = 2;
    float UIHeight = 2; // height of labels above the collision root
    float BaseBodyRadius = 0.5f, BodyRadius = 0.5f;
    Vec3 ColliderPositionOffset{0};
    bool IsColliderOff = false;
    float ModelScale = 1, FxScale = 1;
    float SvModelScale = 1; // the scale that the server has sent
    std::optional<float> DistantModelFxScale;
    virtual float ColliderRadius() const { return BaseBodyRadius; }
    virtual float TransparentCameraHeight() const { return Height; }
    virtual float TransparentCameraBodyRadius() const { return BodyRadius; }

    // The character's position and movement.
    Vec3 Position() const;
    float Yaw() const;
    /// The origin for hits and labels: the character's own transform, except for parts of monsters.
    Transform& CollisionRootTransform() const;
    void SetCollisionRootTransform(Transform* root);
    float MoveSpeed = 0, MoveSpeedMultiplier = 1, AttackSpeedMultiplier = 1;
    virtual float ActualMoveSpeed() const { return MoveSpeed * MoveSpeedMultiplier; }
    virtual bool IsSendMoveEnable() const { return IsEnable; }
    /// The time on the clock that the character's moves use.
    virtual GameTime NowTime() const { return GameTime::Now(); }
    float FallVelocity = 0;
    bool IsGravityNeglect = false;
    bool UseFineAction = false; // the character accelerates, and slows down before it stops
    std::uint32_t IdleActionID = 0, MoveActionID = 0, RotationActionID = 0;
    virtual void SetMoveStyle(bool /*run*/) {}
    virtual void SwitchSpecialActionId(bool /*enable*/) {}
    virtual void SetBlock(std::uint32_t /*blockId*/) {}

    // The character's 3D model.
    virtual void LoadAllMotion() {}
    virtual std::vector<MOTION_ID> GetAllMotionIds() const { return {}; }
    virtual void SetVisible(bool visible);
    virtual void SetPlayerLayer() {}
    virtual void SetMobLayer() {}
    virtual void SetNpcLayer() {}
    /// Called when the model was built again; informs the controllers.
    virtual void OnResetModel(MotionController* motionCtrl);
    /// Called when another of the character's models is shown.
    virtual void OnModelSwitch(MotionController* motionCtrl);
    void ClearAttachedEffect();
    /// The main and the sub weapon.
    std::array<Ref<WeaponController>, 2> GetWeapons() const;
    /// Also shows or hides the weapon's effects, even those that are still being loaded.
    void ShowWeapon(WeaponController& weapon, bool isShow) const;

    Ref<ObjectStateController> StateCtrl;
    Ref<RemoteObjectController> RemoteCtrl;
    Ref<ActionController> ActionCtrl;
    Ref<MotionController> MotionCtrl;
    Ref<Mover> CharacterCtrl;
    Ref<CharacterMaterialColorController> ColorCtrl;
    Ref<MoveLineEffectController> MoveLineEffectCtrl;
    Ref<ModelLinkEffectController> ModelLinkEffectCtrl;
    Ref<CharacterWaterSurfaceController> WaterSurfaceCtrl;
    Ref<CharacterFootController> FootCtrl;
    Ref<CharacterFaceController> FaceCtrl;
    Ref<CharacterAttentionController> AttentionCtrl;
    Ref<CharacterModelSwitchController> ModelSwitchCtrl;
    Ref<EquipmentEffectController> EquipmentEffectCtrl;
    Ref<ConditionController> ConditionCtrl;
    Ref<BarrierController> BarrierCtrl;
    Ref<BattleTransmissionObjectController> TransmissionObjectCtrl;
    Ref<RangeSwitchModelControlBase> RangeSwithModelCtrl;
    Ref<MobPartObjectController> MobPartObjectCtrl;
    Ref<CharacterBaseModelSetting> baseModelSettings;
    Ref<EffectRootController> EffectRoot;
    std::vector<Ref<EffectTransformController>> AttachedEffectTransformCtrl;
    // Created with the object.
    std::shared_ptr<CharaMaterialChanger> MaterialChanger;
    std::shared_ptr<EffectOwner> effectOwner;
    std::shared_ptr<HitGroundInfo> GroundInfo;

protected:
    void OnCreate() override;
    void OnDestroy() override;
    /// Sets the layer of the object and its direct children.
    void SetLayer(int layer);

private:
    Ref<Transform> collisionRoot;
};

} // namespace yondel
