#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// For effect artists: gives a scene without a weather manager the light of a map at a certain hour.
class _DummyFxWeather final : public Component {
public:
    Field<std::uint32_t> MapCode{"MapCode", 2001001}, Hour{"Hour", 12};

    /// Applies the first key frame after the hour, if there is one.
    void Apply();

private:
    void OnCreate() override;

    Handler<&_DummyFxWeather::Apply> apply{"Apply"};
};

} // namespace yondel
