#pragma once
#include "core/yondel_behaviour.h"

#include "engine/object_template.h"

namespace yondel {

/// The curtain of a warp gate: a row of effects across the gate, each above the ground. Its width is the scale along x.
class WarpEffectController final : public Component {
public:
    bool IsPassable = true;
    /// Set, it is built anew in its next frame.
    bool IsReset = false;
    bool IsInitialEffectCreation = false;

    void OnUpdate() override;

private:
    void LayOut(const ObjectTemplate& from);
    float TakeWidth();

    Field<float> relativeDistance{"m_RelativeDistance", 0.2f}, mapHitOffsetHeight{"m_MapHitOffsetHeight", 1};
    Field<int> passableEffectID{"m_PassableEffectID"}, canNotPassEffectID{"m_CanNotPassEffectID"};
    Field<std::vector<Ref<SceneObject>>> effectObjectList{"m_EffectObjectList"}; // a clone replaces its copies
    std::optional<float> parentWidth; // once the parent's scale has been cancelled
    int builds = 0;
};

} // namespace yondel
