/*
 * Advances a scene's effects and particle systems and collects the quads of the visible effects in
 * one mesh, which is drawn in a single call. Components enter the lists through Admit, and
 * DropEnded takes them out once they are finished or destroyed. Advance moves both lists before it
 * raises the events that came due, while Render reads the effects alone. Effect files are kept in
 * a small cache ordered by use.
 */
#include "engine/effects/effect_runtime.h"

#include "engine/camera.h"
#include "engine/data_asset.h"
#include "engine/effect_limits.h"
#include "engine/effects/effect_instance.h"
#include "engine/effects/particle_mesh.h"
#include "engine/effects/particle_system.h"
#include "engine/graphics/drawing.h"
#include "engine/graphics/graphics.h"
#include "engine/log.h"
#include "engine/ui/ui_rect.h"
#include "engine/world/light.h"

#include <algorithm>

namespace engine {

EffectRuntime::EffectRuntime(Scene& scene) : scene(scene)
{
    // The parameter hides the member of the same name and isn't captured, so the member needs
    // `this->`.
    scene.AddStep(FrameStep::Animation, [this] { Advance(this->scene.time.delta); });
}
EffectRuntime::~EffectRuntime() = default;

std::shared_ptr<const EffectFile> EffectRuntime::File(const std::string& name)
{
    if (const auto kept = std::ranges::find(files, name, &decltype(files)::value_type::first); kept != files.end()) {
        // Moving a hit to the back leaves the least recently used file in front, where the
        // eviction below takes it. With room for two, asking for a, b, a and then c drops b.
        std::rotate(kept, kept + 1, files.end());
        return files.back().second;
    }
    std::shared_ptr<const EffectFile> file;
    Guard("effect " + name, [&] {
        const auto text = fileSource ? fileSource(name) : nullptr;
        if (!text) throw Error(ErrorKind::MissingKey, "there is no such file");
        DataAsset data(Json::Parse(text->text, name));
        data.path = name;
        file = data.As<EffectFile>();
    });
    // A failed load isn't cached, so the next request asks the source again.
    if (!file) return nullptr;
    files.emplace_back(name, file);
    if (std::ssize(files) > effectLimits.maxFiles) files.erase(files.begin());
    return file;
}

bool EffectRuntime::Admit(EffectInstance& effect)
{
    if (effect.listed) return true;
    // Ended effects keep their place until DropEnded runs, so a full list is cleared out before an
    // effect is refused.
    if (std::ssize(effects) >= effectLimits.maxInstances) DropEnded();
    if (std::ssize(effects) >= effectLimits.maxInstances) return false;
    effects.emplace_back(&effect);
    return effect.listed = true;
}

void EffectRuntime::Admit(ParticleSystem& system)
{
    if (!std::exchange(system.listed, true)) systems.emplace_back(&system);
}

void EffectRuntime::DropEnded()
{
    // The predicate also writes `listed`. Without clearing it, Admit would take a removed entry
    // for a listed one, and it would not move when played again.
    std::erase_if(effects, [](const auto& effect) { return !effect || !(effect->listed = effect->playing); });
    std::erase_if(systems, [](const auto& system) { return !system || !(system->listed = system->Alive()); });
}

void EffectRuntime::Advance(float seconds)
{
    // A disabled component gets no OnDisable when its object is deactivated, so it is called here.
    const auto advance = [&](auto& one) {
        if (one.object.Active())
            one.Advance(seconds, world);
        else
            one.OnDisable();
    };
    // This has to come first, since the loops below dereference the entries without a check for
    // destroyed components.
    DropEnded();
    for (const auto& effect : effects) advance(*effect);
    for (const auto& system : systems) advance(*system);
    for (const auto& [effect, event] : dueEvents) {
        if (effect) Guard("effect event", [&] { EffectInstance::happened({*effect, *event}); });
    }
    dueEvents.clear();
}

void EffectRuntime::Render(const Camera& camera, std::span<const int> drawLayers, const Light* light)
{
    const RenderSettings& settings = RenderSettings::Current();
    Color lighting = settings.ambient * (settings.ambientIntensity * ambientScale);
    if (light) lighting = lighting + light->color * (light->intensity * lightScale);
    // The alpha is set to 1 because AddParticles multiplies a lit tint by this colour, and light
    // must not change the opacity.
    ParticleView own{.light = lighting.WithAlpha(1), .distanceFade = camera.orthographic ? 0 : distanceFade},
        billboard = own;
    const Camera* pushed = BillboardCamera();
    own.Face(camera.transform);
    billboard.Face((pushed ? *pushed : camera).transform);

    mesh.Clear();
    for (const auto& effect : effects) {
        if (!effect || !effect->ActiveAndEnabled() || std::ranges::count(drawLayers, int(effect->drawLayer)) == 0)
            continue;
        if (effect->isInInterface && IsHidden(effect->object)) continue;
        const std::uint32_t layer = Bit(effect->Layer());
        if (camera.layers & layer) effect->AddTo(mesh, pushed && (pushed->layers & layer) ? billboard : own);
    }
    if (mesh.points.empty()) return;
    Drawing& drawing = scene.Service<Drawing>();
    const MeshDraw draw = ParticleDraw(mesh);
    drawing.Device().DrawMeshes(*drawing.Device().CurrentTarget(), drawing.ViewOf(camera), {&draw, 1});
}

bool EffectRuntime::AnyOn(std::uint32_t layers) const
{
    return std::ranges::any_of(effects, [&](const auto& one) { return one && (layers & Bit(one->Layer())); }) ||
           std::ranges::any_of(systems, [&](const auto& one) { return one && (layers & Bit(one->object.layer)); });
}

float EffectRuntime::WantedRadialBlur() const
{
    float strongest = 0;
    for (const auto& effect : effects) {
        if (!effect || !effect->ActiveAndEnabled() || effect->phases.empty()) continue;
        // The blur fades linearly over the phase of trigger 0: a file that asks for 0.8 gets 0.6
        // after a quarter of it.
        if (const auto& phase = effect->phases.front(); phase.trigger == 0)
            strongest = std::max(strongest, effect->file->radialBlur * (1 - phase.time / phase.length));
    }
    return strongest;
}

void EffectRuntime::PushBillboardCamera(Camera& camera) { billboardCameras.emplace_back(&camera); }

void EffectRuntime::PopBillboardCamera(const Camera& camera)
{
    // The whole list is searched, so cameras may be popped in any order.
    std::erase_if(billboardCameras, [&](const Ref<Camera>& pushed) { return !pushed || pushed == &camera; });
}

Camera* EffectRuntime::BillboardCamera() const
{
    const auto last = std::find_if(
        billboardCameras.rbegin(), billboardCameras.rend(), [](const auto& camera) { return bool(camera); });
    return last == billboardCameras.rend() ? nullptr : last->Get();
}

} // namespace engine
