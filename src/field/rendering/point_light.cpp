/*
 * Puts the light of a map's lamps into the materials of the objects they light. Initialize
 * collects the lamps and targets and turns each target's indices into references, and until it has
 * run OnUpdate finds both lists empty. Each update first advances the flicker of the lamps and
 * then writes the materials, so that targets show this frame's intensity. The light of a cutscene
 * goes another way, through global material properties.
 */
#include "field/rendering/point_light.h"

#include "engine/scene.h"
#include "engine/world/renderer.h"

namespace yondel {
namespace {
/// Lamps that are off during the day are hidden by a scale of 0.
bool IsShown(const Component& lamp) { return lamp.transform.WorldScale() != Vec3(0); }
} // namespace

void PointLight::OnInitialize()
{
    static float randomAngleStart = 0;
    // The static start is shared by all lamps: the first one takes 0, the second 75, the third
    // 150.
    RandomAngle = std::exchange(randomAngleStart, DeltaAngle(0, randomAngleStart + 75));
}

void PointLight::Flicker(float seconds)
{
    RandomAngle = DeltaAngle(0, RandomAngle + Random * seconds);
    // Maps the sine from -1..1 to 0..1, so the intensity stays between its bounds: with the
    // defaults, 0 degrees gives 3.25 and 90 degrees gives 3.3.
    Intensity = Lerp<float>(MinIntensity, MaxIntensity, std::sin(glm::radians(RandomAngle)) * 0.5f + 0.5f);
}

void PointLightTarget::OnInitialize(const PointLightManager& manager)
{
    PointLights.clear();
    for (const int index : PointLightIndex) {
        // A skipped index takes up no slot; the next valid one moves forward.
        if (index >= 0 && index < std::ssize(manager.PointLights) && manager.PointLights[index])
            PointLights.push_back(manager.PointLights[index]);
    }
    Materials.clear();
    for (MeshRenderer* renderer : object.Below<MeshRenderer>(true))
        std::ranges::copy(renderer->OwnAll(), std::back_inserter(Materials));
    // WriteLights uses the materials without a null check.
    std::erase(Materials, nullptr);
}

void PointLightTarget::WriteLights() const
{
    static const PropertyId places[] = {Property("_PointLight1_XYZ_R"), Property("_PointLight2_XYZ_R"),
        Property("_PointLight3_XYZ_R")},
                            colors[] = {Property("_PointLight1_RGB"), Property("_PointLight2_RGB"),
                                Property("_PointLight3_RGB")};
    const auto write = [&](std::size_t slot, Vec4 place, Vec4 color) {
        for (const auto& material : Materials) {
            material->Set(places[slot], place);
            material->Set(colors[slot], color);
        }
    };
    for (std::size_t slot = 0; slot < 2; ++slot) {
        // Slots without a lamp, or whose lamp is gone or hidden, are written as zeros, so that the
        // material doesn't keep an earlier light. Lamps after the second are ignored.
        const PointLight* light = slot < PointLights.size() ? PointLights[slot].Get() : nullptr;
        const bool shines = light && IsShown(*light);
        write(slot, shines ? light->GetPosition() : Vec4(0), shines ? light->GetColor() : Vec4(0));
    }
    write(2, PointLightManager::CharaPointLight_XYZ_R, PointLightManager::CharaPointLight_RGB_x);
}

void PointLightManager::Initialize()
{
    const auto lights = object.Below<PointLight>(true);
    // Starts at the parent, so that siblings of the manager's object and what is below them are
    // found too.
    const auto targets = (transform.Parent() ? transform.Parent()->object : object).Below<PointLightTarget>(true);
    PointLights.assign(lights.begin(), lights.end());
    PointLightTargets.assign(targets.begin(), targets.end());
    for (PointLight* light : lights) light->OnInitialize();
    // Comes after PointLights is filled, because the targets look up their indices in it.
    for (PointLightTarget* target : targets) target->OnInitialize(*this);
}

void PointLightManager::OnUpdate()
{
    for (const auto& light : PointLights)
        if (light) light->Flicker(object.GetScene().time.delta);
    for (const auto& target : PointLightTargets)
        if (target) target->WriteLights();
}

void CutsceneFakePointLight::Publish(float distance) const
{
    static const PropertyId place = Property("_CutsceneFakePointLightPosition"),
                            color = Property("_CutsceneFakePointLightColor");
    // A hidden lamp, like a disabled one, is published with a distance of 0, while its colour is
    // still written.
    Material::Global().Set(place, Vec4(transform.Position(), IsShown(*this) ? distance : 0));
    Material::Global().Set(color, engine::Color(Color));
}

} // namespace yondel
