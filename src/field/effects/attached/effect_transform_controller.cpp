/*
 * Keeps an effect on a moving target, which may be an object's root or one of its bones.
 * AttachTarget either finishes at once or starts AttachToBone, which waits for the model before it
 * replaces the target with the bone; both ways end in FinishAttach, which sets offset and scale.
 * From then on OnUpdate controls visibility, layer and position, and OnLateUpdate only the
 * position, rotation and scale. A lost target leads to OnDormancy, and Detach clears the hiding
 * state for the next use.
 */
#include "field/effects/attached/effect_transform_controller.h"

#include "characters/models/rig/range_switch_model_controller.h"
#include "core/names.h"
#include "core/ui_utility.h"
#include "field/effects/effect_controller.h"
#include "field/effects/glimra.h"
#include "field/objects/yondel_object_data.h"

#include "engine/enum_names.h"
#include "engine/world/renderer.h"

namespace yondel {
namespace {

constexpr float modelWaitTime = 0.016f;
constexpr int mostModelWaits = 10;

// Returns the first bone whose name begins with the text, or null. An empty text matches the first
// bone there is.
Transform* FindBone(const SceneObject& model, std::string_view nameStart)
{
    for (const SkinnedMeshRenderer* renderer : model.Below<SkinnedMeshRenderer>()) {
        for (const Ref<Transform>& bone : renderer->bones)
            if (bone && bone->object.name.starts_with(nameStart)) return bone.Get();
    }
    return nullptr;
}

bool ShowsNoModel(const Ref<YondelObjectData>& data)
{
    return data && data->RangeSwithModelCtrl && data->RangeSwithModelCtrl->IsActiveEmptyModel();
}

} // namespace

bool ReadName(std::string_view name, EffectTransformController::PositionType& type)
{
    using enum EffectTransformController::PositionType;
    constexpr EnumName<EffectTransformController::PositionType> names[] = {
        {Root, "Root"}, {Center, "Center"}, {OverHead, "OverHead"}, {Bone, "Bone"}, {BoneInput, "BoneInput"}};
    return FindName(names, name, type);
}

void SetEffectRenderers(SceneObject& effect, bool on)
{
    for (Renderer* renderer : effect.Below<Renderer>()) renderer->SetEnabled(on);
}

void EffectTransformController::RecycleAttachTarget(const EffectRequest& request, const EffectAttachment& attachment)
{
    myEffectCtrl->RecycleInitialize(request);
    AttachTarget(attachment);
}

void EffectTransformController::AttachTarget(const EffectAttachment& attachment)
{
    // An earlier search for a bone may still be waiting. If it went on, it would later replace the
    // new target's offset and scale with its own.
    attaching.Stop();
    isTemporaryHide = false;
    SetObjectData(attachment.targetObjectData);
    if (!attachment.target) return;
    effectTarget = attachment.target;
    if (positionType != PositionType::Bone && positionType != PositionType::BoneInput) return FinishAttach(attachment);
    // During the wait for the bone, the effect follows the target itself, without the offset of an
    // earlier attachment.
    offset = Vec3(0);
    attaching = StartRoutine(AttachToBone(attachment));
}

void EffectTransformController::SetObjectData(const Ref<YondelObjectData>& data)
{
    // Otherwise clearing the effects of the previous owner would end this one, too.
    if (attachedObjectData) std::erase(attachedObjectData->AttachedEffectTransformCtrl, Ref(this));
    attachedObjectData = data;
    if (data) data->AttachedEffectTransformCtrl.emplace_back(this);
}

Routine EffectTransformController::AttachToBone(EffectAttachment attachment)
{
    // The name may be set only after the attachment was requested, so the search starts a frame
    // later.
    if (positionType == PositionType::BoneInput) co_await NextFrame();
    while (ShowsNoModel(attachedObjectData)) co_await NextFrame();
    while (effectTarget && !Utility::IsVisibleCharachter(*effectTarget)) co_await Seconds(modelWaitTime);
    // Gives the skinned mesh ten waits of 0.016 seconds, about 0.16 in all, to appear. After that
    // the search goes on without it.
    for (int i = 0; i < mostModelWaits && effectTarget && !effectTarget->object.FirstBelow<SkinnedMeshRenderer>(); ++i)
        co_await Seconds(modelWaitTime);
    // The target can vanish during any of the waits above. If it is there but has no matching
    // bone, the effect stays on the target itself.
    if (!effectTarget) co_return;
    if (Transform* bone = FindBone(effectTarget->object, targetBoneName)) effectTarget = bone;
    FinishAttach(attachment);
}

void EffectTransformController::FinishAttach(const EffectAttachment& attachment)
{
    // Share of the target's height: at a height of 1.8, Center lies 0.9 above the target's
    // position and OverHead 1.8. The other types add no height.
    const float share = positionType == PositionType::Center ? 0.5f : positionType == PositionType::OverHead ? 1 : 0;
    offset = attachment.positionOffSet + upAxis * (attachment.targetHeight * share);
    // Kept for Follow, which multiplies it by the target's world scale if the scale is inherited,
    // and so replaces the scale set on the next line.
    defaultFxScale = attachment.fxScale;
    if (enableScale) transform.SetLocalScale(Vec3(attachment.fxScale));
    UpdateTransform();
}

void EffectTransformController::OnUpdate()
{
    if (!effectTarget) return OnDormancy();
    if (!myEffectCtrl || !myEffectCtrl->IsPlaying()) return;
    // Hiding switches the effect off under this component's own flag; the renderers are handled
    // separately in UpdateTransform.
    myEffectCtrl->SetEffectEnable(
        effectTarget->object.Active() && !isTemporaryHide, GlimraInstance::cDisableFlagTransformCtrl);
    UpdateTransform();
}

void EffectTransformController::Follow()
{
    if (!effectTarget) return;
    // The offset is added in world axes, so it doesn't turn with the target.
    if (inheritsPosition) transform.SetPosition(effectTarget->Position() + offset);
    if (inheritsRotation) transform.SetRotation(effectTarget->Rotation());
    if (inheritsScale) transform.SetLocalScale(effectTarget->WorldScale() * defaultFxScale);
}

void EffectTransformController::UpdateTransform()
{
    if (!effectTarget) return;
    Follow();
    const bool visible = Utility::IsVisibleCharachter(*effectTarget) && (!IsVisibleObject || IsVisibleObject());
    // The renderers are touched only when the visibility changes, since finding them means
    // searching all objects below.
    if (std::exchange(isRender, visible) != visible) SetEffectRenderers(object, visible);
    const int modelView = LayerUtility::UiModel.Layer;
    // The effect joins the model view's layer together with its target. It returns to
    // TransparentFX only from that layer, so an effect on some other layer keeps its own.
    if (effectTarget->object.layer == modelView)
        object.layer = modelView;
    else if (object.layer == modelView)
        object.layer = LayerUtility::TransparentFX.Layer;
}

void EffectTransformController::OnDormancy()
{
    if (myEffectCtrl)
        myEffectCtrl->OnDormancy();
    else
        UIUtility::DeleteObject(&object);
}

void EffectTransformController::Detach()
{
    isTemporaryHide = false;
    IsVisibleObject = nullptr;
    // Renderers hidden for the old target are switched on again, so that a recycled effect doesn't
    // start invisible with isRender claiming otherwise.
    if (!std::exchange(isRender, true)) SetEffectRenderers(object, true);
}

void EffectTransformController::SetTemporaryHide(bool hide)
{
    // A dormant effect ignores the request, so the flag that Detach cleared isn't set again before
    // the next use.
    if (!myEffectCtrl || !myEffectCtrl->IsDormancy()) isTemporaryHide = hide;
}

} // namespace yondel
