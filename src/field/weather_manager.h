#pragma once
#include "core/common.h"

namespace yondel {

/// The weather of the field and the music that goes with it.
class WeatherManager : public ManagerBase<WeatherManager> {
public:
    /// Set, it chooses weather and music anew in its next frame.
    bool forceUpdate = false;
    /// Off while the server has chosen the music.
    bool IsBGMEnable = true;
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();
};

} // namespace yondel
