#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// For those who make effects: lights a scene without a weather manager as a map is lit at some hour.
class _DummyFxWeather final : public Component {
public:
    Field<std::uint32_t> MapCode{"MapCode", 2001001}, Hour{"Hour", 12};

    /// The first key frame after the hour; nothing when there is none.
    void Apply();

private:
    void OnCreate() override;

    Handler<&_DummyFxWeather::Apply> apply{"Apply"};
};

} // namespace yondel
