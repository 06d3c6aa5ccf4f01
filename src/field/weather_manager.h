#pragma once
#include "core/common.h"

namespace yondel {

/// The weather of the field and the music that goes with it.
class WeatherManager : public ManagerBase<WeatherManager> {
public:
    /// Set, it chooses weather and music anew in its next frame.
    bool forceUpdate = false;
};

} // namespace yondel
