#pragma once
#include "engine/scene_object.h"

namespace engine {

enum class LightKind { Sun, Point, Spot };

class Light final : public Component {
public:
    Field<LightKind> kind{"kind"};
    Field<Color> color{"color"};
    Field<float> intensity{"intensity", 1};
    Field<float> range{"range", 10};
    Field<float> spotAngle{"spotAngle", 30};
    Field<bool> shadows{"shadows"};
    Field<std::uint32_t> layers{"layers", ~0u};
};

/// What holds for the whole picture. Weather and cutscenes blend it, save it and put it back. How richly it is drawn
/// (shadows, resolution) is the Quality.
struct RenderSettings {
    bool fog = false;
    int fogMode = 1; // as the weather data says: 1 linear, 2 and 3 exponential
    Color fogColor{0.5f, 0.5f, 0.5f};
    float fogDensity = 0.01f, fogStart = 0, fogEnd = 300;
    Color ambient{0.2f, 0.2f, 0.2f};
    std::shared_ptr<class Material> sky;
    float farthest = 500; // nothing is drawn beyond
    static RenderSettings& Current();
};

} // namespace engine
