/*
 * Spans an effect between two fighters by placing it at the source, turning it toward the target
 * and moving its far end by their distance. Attaching a target applies this at once, and OnUpdate
 * repeats it until the source dies or is gone.
 */
#include "field/effects/attached/effect_target_controller.h"

#include "core/ui_utility.h"
#include "field/effects/attached/effect_transform_controller.h"
#include "field/effects/effect_controller.h"
#include "field/effects/glimra.h"
#include "field/objects/yondel_object_data.h"

namespace yondel {
namespace {

YondelObjectData* FighterOn(const Ref<SceneObject>& object)
{
    auto* data = object ? object->Get<YondelObjectData>() : nullptr;
    return data && data->IsBattleData() ? data : nullptr;
}

bool IsValid(const Ref<YondelObjectData>& end) { return end && !end->IsDead(); }

} // namespace

void EffectTargetController::AttachSource(const Ref<SceneObject>& source)
{
    // An object that isn't a fighter clears the source, and the next OnUpdate then ends the
    // effect.
    if (source) effectSource = FighterOn(source);
}

void EffectTargetController::AttachTarget(const Ref<SceneObject>& target)
{
    effectTarget = FighterOn(target);
    // An empty value differs from both true and false, so UpdateTransform applies the visibility
    // again even if it hasn't changed.
    isRender.reset();
    UpdateTransform();
}

bool EffectTargetController::IsMyEffectSource(const SceneObject& source) const
{
    return effectSource && &effectSource->object == &source;
}

void EffectTargetController::OnDormancy()
{
    if (myEffectCtrl)
        myEffectCtrl->OnDormancy();
    else
        UIUtility::DeleteObject(&object);
}

void EffectTargetController::OnUpdate()
{
    if (IsValid(effectSource))
        UpdateTransform();
    else
        OnDormancy();
}

void EffectTargetController::UpdateTransform()
{
    const bool hasEnds = IsValid(effectSource) && IsValid(effectTarget);
    const bool visible = hasEnds && Utility::IsVisibleCharachter(effectSource->transform);
    if (std::exchange(isRender, visible) != visible) {
        SetEffectRenderers(object, visible);
        if (myEffectCtrl) myEffectCtrl->SetEffectEnable(visible, GlimraInstance::cDisableFlagTransformCtrl);
    }
    if (!hasEnds) return;
    const Vec3 from = effectSource->transform.Position(), way = effectTarget->transform.Position() - from;
    transform.SetPosition(from);
    // The effect points along +x, hence the 90 degrees taken off the yaw.
    transform.SetAngles({0, YawOf(way) - 90, 0});
    // The upper limit is applied last and wins. With the default of 1000, a distance of 1500 gives
    // 1000.
    const float length = std::min<float>(std::max<float>(glm::length(way), lengthMin), lengthMax);
    if (aimTransform) aimTransform->SetLocalPosition({length, 0, 0});
}

} // namespace yondel
