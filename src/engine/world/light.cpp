/*
 * Keeps a list of enabled lights per scene, from which the sun is chosen, and holds the settings
 * of the whole picture. Lights enter and leave the list as they are enabled and disabled.
 */
#include "engine/world/light.h"

#include "engine/enum_names.h"
#include "engine/scene.h"

namespace engine {
namespace {

// Holds plain pointers, so a light must be taken out by OnDisable before it is gone.
struct EnabledLights final : SceneService {
    explicit EnabledLights(Scene&) {}
    std::vector<const Light*> all;
};

constexpr EnumName<LightKind> kindNames[] = {
    {LightKind::Sun, "Sun"}, {LightKind::Point, "Point"}, {LightKind::Spot, "Spot"}};
constexpr EnumName<AmbientMode> ambientNames[] = {{AmbientMode::Skybox, "Skybox"}, {AmbientMode::Trilight, "Trilight"},
    {AmbientMode::Flat, "Flat"}, {AmbientMode::Custom, "Custom"}};
constexpr EnumName<ReflectionMode> reflectionNames[] = {
    {ReflectionMode::Skybox, "Skybox"}, {ReflectionMode::Custom, "Custom"}};

} // namespace

bool ReadName(std::string_view name, LightKind& kind) { return FindName(kindNames, name, kind); }
bool ReadName(std::string_view name, AmbientMode& mode) { return FindName(ambientNames, name, mode); }
bool ReadName(std::string_view name, ReflectionMode& mode) { return FindName(reflectionNames, name, mode); }

void Light::OnEnable() { object.GetScene().Service<EnabledLights>().all.push_back(this); }
void Light::OnDisable() { std::erase(object.GetScene().Service<EnabledLights>().all, this); }

const Light* Light::Sun(std::uint32_t layers)
{
    const Light* brightest = nullptr;
    for (const Light* light : Scene::Current().Service<EnabledLights>().all) {
        if (light->kind != LightKind::Sun || !(light->layers & layers)) continue;
        // At equal intensity the light enabled first stays chosen. Without a matching sun the
        // result is null.
        if (!brightest || light->intensity > brightest->intensity) brightest = light;
    }
    return brightest;
}

RenderSettings& RenderSettings::Current()
{
    // Created at the first call and never destroyed, so it remains usable while other statics are
    // torn down.
    static RenderSettings& settings = *new RenderSettings;
    return settings;
}

} // namespace engine
