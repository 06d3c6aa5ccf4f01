#include "engine/world/light.h"

namespace engine {

RenderSettings& RenderSettings::Current()
{
    static RenderSettings& settings = *new RenderSettings;
    return settings;
}

} // namespace engine
