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

/// Whatever stands in the field, in a battle, in an event scene or in a preview: who it is, how large, and which
/// controllers its builder has given it. Any of those may be missing.
class YondelObjectData : public YondelBehaviour {
public:
    static constexpr float FallGravity = 0.49f, FallVelocityLimit = 5;
    /// The bits of ImmobilizedFlag.
    static constexpr int immobilizedByCondition = 1, immobilizedByDeath = 2;

    /// Sizes and multipliers as they are without master data; all else stays.
    void Initialize();
    /// Sizes and voice of this person at SvModelScale. A costume's person has the say about the heights.
    void SetPerson(const PersonTableData& person, float baseBodyRadius, Row<PersonTableData> costume = nullptr);

    std::uint32_t ObjectID = 0;
    std::string Name;
    std::uint32_t Gender = 0;
    Row<CharacterData> charaData;
    virtual Row<PersonTableData> PersonData() const { return nullptr; }
    /// The person's.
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
    /// Event scenes hide actors by scaling them to nothing.
    bool IsEventSceneHide() const;

    bool IsEnable = false; // takes part in play
    bool IsInPool = false; // parked for later, and not seen
    bool IsDramaCharacter = false, IsOffVoice = false, IsSummon = false;
    std::uint32_t SummonParentObjectId = 0;
    std::uint64_t RealTimeVoiceCode = 0;
    FlagControl ImmobilizedFlag, DisableSkillFlag;
    Event<std::uint32_t> PreparationSkillAction; // the object's id
    Event<int> OnChangeSummonCharacterCount;

    // Sizes.
    float Height = 2, ColliderHeight = 2;
    float UIHeight = 2; // so far above its collision root the interface writes about it
    float BaseBodyRadius = 0.5f, BodyRadius = 0.5f;
    Vec3 ColliderPositionOffset{0};
    bool IsColliderOff = false;
    float ModelScale = 1, FxScale = 1;
    float SvModelScale = 1; // as the server says
    std::optional<float> DistantModelFxScale;
    virtual float ColliderRadius() const { return BaseBodyRadius; }
    virtual float TransparentCameraHeight() const { return Height; }
    virtual float TransparentCameraBodyRadius() const { return BodyRadius; }

    // Place and movement.
    Vec3 Position() const;
    float Yaw() const;
    /// Where hits land and labels hang: its own transform, unless it is a part of a monster.
    Transform& CollisionRootTransform() const;
    void SetCollisionRootTransform(Transform* root);
    float MoveSpeed = 0, MoveSpeedMultiplier = 1, AttackSpeedMultiplier = 1;
    virtual float ActualMoveSpeed() const { return MoveSpeed * MoveSpeedMultiplier; }
    virtual bool IsSendMoveEnable() const { return IsEnable; }
    /// The clock that its moves are timed by.
    virtual GameTime NowTime() const { return GameTime::Now(); }
    float FallVelocity = 0;
    bool IsGravityNeglect = false;
    bool UseFineAction = false; // gathers speed, and slows down before it stops
    std::uint32_t IdleActionID = 0, MoveActionID = 0, RotationActionID = 0;
    virtual void SetMoveStyle(bool /*run*/) {}
    virtual void SwitchSpecialActionId(bool /*enable*/) {}
    virtual void SetBlock(std::uint32_t /*blockId*/) {}

    // The model.
    virtual void LoadAllMotion() {}
    virtual std::vector<MOTION_ID> GetAllMotionIds() const { return {}; }
    virtual void SetVisible(bool visible);
    virtual void SetPlayerLayer() {}
    virtual void SetMobLayer() {}
    virtual void SetNpcLayer() {}
    /// The model was built anew; the controllers are told.
    virtual void OnResetModel(MotionController* motionCtrl);
    /// Another of its models is shown.
    virtual void OnModelSwitch(MotionController* motionCtrl);
    void ClearAttachedEffect();
    /// Main and sub.
    std::array<Ref<WeaponController>, 2> GetWeapons() const;
    /// With its effects, also those on their way.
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
    // Its own, from its creation on.
    std::shared_ptr<CharaMaterialChanger> MaterialChanger;
    std::shared_ptr<EffectOwner> effectOwner;
    std::shared_ptr<HitGroundInfo> GroundInfo;

protected:
    void OnCreate() override;
    void OnDestroy() override;
    /// Of the object and its direct children.
    void SetLayer(int layer);

private:
    Ref<Transform> collisionRoot;
};

} // namespace yondel
