/*
 * Keeps the tints of a model's materials in step with the fields of its control. Each update turns
 * the fields into shader values, compares them with those written last and writes only the groups
 * that differ. SetupRenderers collects the materials and has to run again when they are exchanged,
 * or the tints would go to the old ones. A registry of the controls allows a search by object
 * name.
 */
#include "characters/models/materials/chara_material_control.h"

#include "engine/graphics/material.h"
#include "engine/scene_object.h"
#include "engine/world/renderer.h"

namespace yondel {

namespace {

std::vector<CharaMaterialControl*>& Registry()
{
    // Allocated once and never deleted, so controls that are destroyed while the program ends can
    // still remove themselves.
    static auto& controls = *new std::vector<CharaMaterialControl*>;
    return controls;
}

bool IsOfType(Renderer& renderer, CharaMaterialControl::RendererTargetType type)
{
    using enum CharaMaterialControl::RendererTargetType;
    if (type == SkinnedMesh) return dynamic_cast<SkinnedMeshRenderer*>(&renderer);
    return type == All || dynamic_cast<MeshRenderer*>(&renderer);
}

} // namespace

const std::vector<CharaMaterialControl*>& CharaMaterialControl::CharaMaterialControlList() { return Registry(); }

// If several objects share the name, the control that was registered first is returned.
CharaMaterialControl* CharaMaterialControl::Find(std::string_view name)
{
    const auto found =
        std::ranges::find_if(Registry(), [&](const auto* control) { return control->object.name == name; });
    return found == Registry().end() ? nullptr : *found;
}

CharaMaterialControl* CharaMaterialControl::Find(const SceneObject& owner) { return owner.Get<CharaMaterialControl>(); }

void CharaMaterialControl::OnCreate() { Registry().push_back(this); }

void CharaMaterialControl::OnDestroy() { std::erase(Registry(), this); }

void CharaMaterialControl::OnUpdate()
{
    // Tries again in each frame until a fitting renderer exists, for example while the model is
    // still loading.
    if (materials.empty()) SetupRenderers();
    ApplyCharacterMaterials();
}

void CharaMaterialControl::SetupRenderers()
{
    static const PropertyId forceLight = Property("_ForceLightIntensity");
    renderers.clear();
    materials.clear();
    for (Renderer* renderer : object.Below<Renderer>(true)) {
        if (!IsOfType(*renderer, rendererTargetType)) continue;
        renderers.emplace_back(renderer);
        // Both lists grow together, so materials[i] belongs to renderers[i]. Empty materials stay
        // in the list, which is why each use checks them.
        for (const auto& material : materials.emplace_back(renderer->OwnAll()))
            if (material) material->Set(forceLight, 0.0f);
    }
    // Applies the current tints to parts that were added later.
    Write(written, {});
}

// The alpha is set after the multiplication, so the intensity scales only the colour. For rim
// light and edge, the alpha carries a value of its own: with edgeIntensity 2 and edgeRate 0.5, the
// edge colour is doubled and its alpha is 0.5.
CharaMaterialControl::Tints CharaMaterialControl::Wanted() const
{
    return {.rimLight = (rimLight * rimLightIntensity).WithAlpha(rimLightCurve),
        .modulate = (modulate * modulateIntensity).WithAlpha(1),
        .additional = (additional * additionalIntensity).WithAlpha(1),
        .edge = (edge * edgeIntensity).WithAlpha(edgeRate),
        .opacity = opacity,
        .gray = isGray ? 1.0f : 0.0f};
}

void CharaMaterialControl::ApplyCharacterMaterials()
{
    const Tints wanted = Wanted();
    // The exchange stores the new values and hands the old ones to Write, which needs both to find
    // the differences.
    if (wanted != written) Write(wanted, std::exchange(written, wanted));
}

// If only the opacity goes from 1 to 0.5, only _Opacity is written. SetupRenderers passes default
// tints as `before`, so fresh materials get every group that differs from the defaults.
void CharaMaterialControl::Write(const Tints& tints, const Tints& before)
{
    static const PropertyId grayID = Property("_Gray"), rimLightID = Property("_RimLight"),
                            modulateID = Property("_Modulate"), additionalID = Property("_Additional"),
                            edgeColorID = Property("_EdgeColor"), opacityID = Property("_Opacity");
    const auto write = [&](PropertyId id, auto Tints::* group) {
        if (tints.*group == before.*group) return;
        for (const auto& ofRenderer : materials)
            for (const auto& material : ofRenderer)
                if (material) material->Set(id, tints.*group);
    };
    write(grayID, &Tints::gray);
    write(rimLightID, &Tints::rimLight);
    write(modulateID, &Tints::modulate);
    write(additionalID, &Tints::additional);
    write(edgeColorID, &Tints::edge);
    write(opacityID, &Tints::opacity);
}

// rimLightCurve and isGray are not copied and keep this control's values. The result is written at
// once, without waiting for the next update.
void CharaMaterialControl::OnUpdateParameter(CharaMaterialControl& control)
{
    rimLight = control.rimLight;
    rimLightIntensity = control.rimLightIntensity;
    modulate = control.modulate;
    modulateIntensity = control.modulateIntensity;
    additional = control.additional;
    additionalIntensity = control.additionalIntensity;
    edge = control.edge;
    edgeIntensity = control.edgeIntensity;
    edgeRate = control.edgeRate;
    opacity = control.opacity;
    ApplyCharacterMaterials();
}

// Reaches the renderers found by the last SetupRenderers; before the first one, only the flag is
// stored.
void CharaMaterialControl::SetVisible(bool isVisible)
{
    visible = isVisible;
    for (const auto& renderer : renderers)
        if (renderer) renderer->SetEnabled(isVisible);
}

} // namespace yondel
