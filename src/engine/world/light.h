#pragma once
#include "engine/scene_object.h"

namespace engine {

class Material;

enum class LightKind { Sun, Point, Spot };
bool ReadName(std::string_view name, LightKind& kind);

/// Only a sun lights what the engine draws: it shines along its object's forward axis.
class Light final : public Component {
public:
    Field<LightKind> kind{"kind"};
    Field<Color> color{"color"};
    Field<float> intensity{"intensity", 1};
    Field<float> range{"range", 10};
    Field<float> spotAngle{"spotAngle", 30};
    Field<bool> shadows{"shadows"};
    Field<float> shadowStrength{"shadowStrength", 1};
    Field<std::uint32_t> layers{"layers", ~0u};

    /// The brightest enabled sun that lights one of these layers.
    static const Light* Sun(std::uint32_t layers = ~0u);
    void OnEnable() override;
    void OnDisable() override;
};

/// Trilight has separate colours for surfaces that face the sky, the horizon and the ground; the other modes use
/// `ambient` for all.
enum class AmbientMode { Skybox = 0, Trilight = 1, Flat = 3, Custom = 4 };
bool ReadName(std::string_view name, AmbientMode& mode);
enum class ReflectionMode { Skybox, Custom };
bool ReadName(std::string_view name, ReflectionMode& mode);

/// Settings of the whole picture. Weather and cutscenes blend them, save them and restore them. Shadows and resolution
/// are set in Quality.
struct RenderSettings {
    bool fog = false;
    int fogMode = 1; // numbered like the weather data: 1 linear, 2 and 3 exponential
    Color fogColor{0.5f, 0.5f, 0.5f};
    float fogDensity = 0.01f, fogStart = 0, fogEnd = 300;

    AmbientMode ambientMode = AmbientMode::Flat;
    Color ambient{0.2f, 0.2f, 0.2f}; // with Trilight, the colour from the sky
    Color ambientEquator{0.2f, 0.2f, 0.2f}, ambientGround{0.2f, 0.2f, 0.2f};
    float ambientIntensity = 1;

    // Maps set these values, but the engine's own shaders have no reflections.
    ReflectionMode reflectionMode = ReflectionMode::Skybox;
    int reflectionResolution = 128, reflectionBounces = 1;
    float reflectionIntensity = 1;

    std::shared_ptr<Material> sky;
    static RenderSettings& Current();
};

} // namespace engine
