#pragma once
#include "core/common.h"

#include "engine/component.h"
#include "engine/field.h"

namespace yondel {

/// On a renderer of a monster: lets it glow.
class MonsterAdditiveAnimControl final : public Component {
public:
    Field<bool> pulses{"_auto"};
    Field<float> value{"_value", 1}, speed{"_speed", 1};

private:
    void OnUpdate() override;
    void Write(float strength) const;
};

/// On a monster's model: plays the clip that goes with its first one on its child "RootBox".
class MonsterCallFlashBlend final : public Component {
private:
    void OnStart() override;
};

} // namespace yondel
