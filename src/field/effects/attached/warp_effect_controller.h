#pragma once
#include "core/yondel_behaviour.h"

#include "engine/object_template.h"

namespace yondel {

/// The effect of a warp gate: a row of effects across the gate, each placed above the ground. The scale along x is the
/// gate's width.
class WarpEffectController final : public Component {
public:
    bool IsPassable = true;
    /// Set this to rebuild the row in the next frame.
    bool IsReset = false;
    bool IsInitialEffectCreation = false;

    void OnUpdate() override;

private:
    void LayOut(const ObjectTemplate& from);
    float TakeWidth();

    Field<float> relativeDistance{"m_RelativeDistance", 0.2f}, mapHitOffsetHeight{"m_MapHitOffsetHeight", 1};
    Field<int> passableEffectID{"m_PassableEffectID"}, canNotPassEffectID{"m_CanNotPassEffectID"};
    // a Field, so that a clone has its own copies of the effects in its list
    Field<std::vector<Ref<SceneObject>>> effectObjectList{"m_EffectObjectList"};
    std::optional<float> parentWidth; // set once the parent's scale has been cancelled
    int builds = 0;
};

} // namespace yondel
