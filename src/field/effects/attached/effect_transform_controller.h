#pragma once
#include "core/yondel_behaviour.h"
#include "field/effects/effect_request.h"

namespace masterdata {
enum class EquipmentEffectTargetType : std::int32_t;
}

namespace yondel {

/// Moves its effect with a target, hides the effect while the target is hidden, and ends it when the target is gone.
class EffectTransformController final : public Component {
public:
    /// BoneInput: the requester sets the bone's name when the effect has been loaded.
    enum class PositionType { Root, Center, OverHead, Bone, BoneInput };
    Field<PositionType> positionType{"positionType"};
    Field<bool> inheritsPosition{"inheritsPosition", true}, inheritsRotation{"inheritsRotation"},
        inheritsScale{"inheritsScale"};
    Field<bool> enableScale{"enableScale"}; // scales the effect by the attachment's fxScale
    Field<bool> isPresistentEffect{"isPresistentEffect"};
    Field<std::string> targetBoneName{"targetBoneName"}; // the beginning of the bone's name

    Ref<EffectController> myEffectCtrl;
    Ref<YondelObjectData> attachedObjectData;
    /// An additional condition for showing the effect. It is reset when the effect ends.
    std::function<bool()> IsVisibleObject;
    int SearchID = 0; // an id for the requester's own use
    EquipmentEffectTargetType TargetType{};

    /// If the attachment has no target, the effect keeps following the current one.
    void AttachTarget(const EffectAttachment& attachment);
    void RecycleAttachTarget(const EffectRequest& request, const EffectAttachment& attachment);
    void OnDormancy();
    void SetTemporaryHide(bool hide);
    bool IsTemporaryHide() const { return isTemporaryHide; }
    bool IsExistEffectTarget() const { return bool(effectTarget); }
    bool IsEqualsTarget(const Transform& target) const { return effectTarget == &target; }

    void OnEnable() override { UpdateTransform(); }
    void OnUpdate() override;
    /// Follows the target a second time, after the animation has moved its bones.
    void OnLateUpdate() override { Follow(); }

private:
    friend class EffectController;
    /// Called when the effect becomes dormant.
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

/// Shows or hides all renderers of an effect.
void SetEffectRenderers(SceneObject& effect, bool on);

} // namespace yondel
