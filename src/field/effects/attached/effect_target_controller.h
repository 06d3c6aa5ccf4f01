#pragma once
#include "core/yondel_behaviour.h"
#include "field/effects/effect_request.h"

namespace yondel {

/// Stretches its effect, which is modelled along +x, from one fighter to another. The effect is hidden while the source
/// is invisible, or the target is missing or dead, and ends when the source dies or is gone.
class EffectTargetController final : public Component {
public:
    Ref<EffectController> myEffectCtrl;

    /// Null keeps the current source.
    void AttachSource(const Ref<SceneObject>& source);
    void AttachTarget(const Ref<SceneObject>& target);
    bool IsMyEffectSource(const SceneObject& source) const;
    void OnDormancy();

    void OnUpdate() override;

private:
    void UpdateTransform();

    Field<Ref<Transform>> aimTransform{"aimTransform"}; // the end of the effect at the target
    Field<float> lengthMin{"lengthMin"}, lengthMax{"lengthMax", 1000};
    Ref<YondelObjectData> effectSource, effectTarget;
    std::optional<bool> isRender; // the visibility that was applied last
};

} // namespace yondel
