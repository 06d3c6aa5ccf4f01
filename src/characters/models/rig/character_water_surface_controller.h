#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

class YondelObjectData;

/// Plays a splash when a character steps into water, and ripples while it wades.
class CharacterWaterSurfaceController final : public YondelBehaviour {
public:
    Ref<YondelObjectData> ObjectData;

private:
    class WaterSurfaceControl;

    void OnEnable() override;
    void OnDisable() override { control.reset(); }
    void OnUpdate() override;

    std::shared_ptr<WaterSurfaceControl> control;
};

} // namespace yondel
