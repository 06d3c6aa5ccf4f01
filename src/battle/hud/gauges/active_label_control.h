#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// A label that lives below another object than its owner does. Whichever of the two goes first tells the other.
class UIBattleActiveLabelControl final : public YondelBehaviour {
public:
    using DisableAction = std::function<void(UIBattleActiveLabelControl&)>;

    void Attach(DisableAction disableAction, Transform* labelRoot);
    bool IsAttached() const { return bool(onDisableFromLabelControl); }
    void PositionUpdate(Vec3 worldPosition, Vec3 localOffSet);
    void RootActive(bool active) { object.SetActive(active); }
    void SpriteActive(bool active);
    /// Its owner goes, and is not called back.
    void OnDestoryFromParent();

private:
    void OnDestroy() override;

    Field<Ref<SceneObject>> SpriteRoot{"SpriteRoot"};
    DisableAction onDisableFromLabelControl;
};

} // namespace yondel
