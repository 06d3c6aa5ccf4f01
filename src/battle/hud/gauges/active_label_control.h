#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// A label whose parent is another object than its owner. Whichever of the two is destroyed first informs the other.
class UIBattleActiveLabelControl final : public YondelBehaviour {
public:
    using DisableAction = std::function<void(UIBattleActiveLabelControl&)>;

    void Attach(DisableAction disableAction, Transform* labelRoot);
    bool IsAttached() const { return bool(onDisableFromLabelControl); }
    void PositionUpdate(Vec3 worldPosition, Vec3 localOffSet);
    void RootActive(bool active) { object.SetActive(active); }
    void SpriteActive(bool active);
    /// Called when the owner is destroyed; the owner gets no callback.
    void OnDestoryFromParent();

private:
    void OnDestroy() override;

    Field<Ref<SceneObject>> SpriteRoot{"SpriteRoot"};
    DisableAction onDisableFromLabelControl;
};

} // namespace yondel
