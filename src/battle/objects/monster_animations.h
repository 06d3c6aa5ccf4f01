#pragma once
#include "core/common.h"

#include "engine/component.h"
#include "engine/field.h"

namespace yondel {

/// Makes a monster's renderer glow.
class MonsterAdditiveAnimControl final : public Component {
public:
    Field<bool> pulses{"_auto"};
    Field<float> value{"_value", 1}, speed{"_speed", 1};

private:
    void OnUpdate() override;
    void Write(float strength) const;
};

/// For a monster's model: plays a second clip on its child "RootBox", together with the model's first clip.
class MonsterCallFlashBlend final : public Component {
private:
    void OnStart() override;
};

} // namespace yondel
