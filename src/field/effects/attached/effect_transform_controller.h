#pragma once
#include "core/yondel_behaviour.h"
#include "field/effects/effect_request.h"

namespace masterdata {
enum class EquipmentEffectTargetType : std::int32_t;
}

namespace yondel {

/// Keeps its effect on something that moves, hides it with that, and ends it when that is gone.
class EffectTransformController final : public Component {
public:
    /// BoneInput is a bone whose name the requester gives when the effect arrives.
    enum class PositionType { Root, Center, OverHead, Bone, BoneInput };
    Field<PositionType> positionType{"positionType"};
    Field<bool> inheritsPosition{"inheritsPosition", true}, inheritsRotation{"inheritsRotation"},
        inheritsScale{"inheritsScale"};
    Field<bool> enableScale{"enableScale"}; // takes the attachment's scale
    Field<bool> isPresistentEffect{"isPresistentEffect"};
    Field<std::string> targetBoneName{"targetBoneName"}; // its beginning

    Ref<EffectController> myEffectCtrl;
    Ref<YondelObjectData> attachedObjectData;
    /// A further condition for being seen, until the effect ends.
    std::function<bool()> IsVisibleObject;
    int SearchID = 0; // for callers
    EquipmentEffectTargetType TargetType{};

    /// Without a target it goes on following the one that it has.
    void AttachTarget(const EffectAttachment& attachment);
    void RecycleAttachTarget(const EffectRequest& request, const EffectAttachment& attachment);
    void OnDormancy();
    void SetTemporaryHide(bool hide);
    bool IsTemporaryHide() const { return isTemporaryHide; }
    bool IsExistEffectTarget() const { return bool(effectTarget); }
    bool IsEqualsTarget(const Transform& target) const { return effectTarget == &target; }

    void OnEnable() override { UpdateTransform(); }
    void OnUpdate() override;
    /// Again when the bones have moved.
    void OnLateUpdate() override { Follow(); }

private:
    friend class EffectController;
    /// The effect goes to sleep.
    void Detach();
    void SetObjectData(const Ref<YondelObjectData>& data);
    Routine AttachToBone(EffectAttachment attachment);
    void FinishAttach(const EffectAttachment& attachment);
    void Follow();
    void UpdateTransform();

    Ref<Transform> effectTarget;
    Running attaching;
    Vec3 offset{0};
    float defaultFxScale = 1;
    bool isRender = true, isTemporaryHide = false;
};
bool ReadName(std::string_view name, EffectTransformController::PositionType& type);

/// Switches every renderer of an effect on or off.
void SetEffectRenderers(SceneObject& effect, bool on);

} // namespace yondel
