#pragma once
#include "core/common.h"

#include "engine/color.h"
#include "engine/component.h"

namespace engine {
class Material;
class Renderer;
} // namespace engine

namespace yondel {

/// The kind of light that falls on a model.
enum class CharaMaterialControlType { Field, UI_YondelFacility, UI };

/// On a model: the tints of all its materials. Other code sets the fields; changes are written to the materials once
/// per frame.
class CharaMaterialControl final : public Component {
public:
    enum class RendererTargetType { All, SkinnedMesh, Mesh };

    Field<CharaMaterialControlType> charaMaterialControlType{"charaMaterialControlType"};
    Field<RendererTargetType> rendererTargetType{"rendererTargetType"};
    Field<Color> rimLight{"rimLight", {0, 0, 0, 1}}, modulate{"modulate"}, additional{"additional", {0, 0, 0, 1}};
    Field<Color> edge{"edge"};
    Field<float> rimLightIntensity{"rimLightIntensity", 1}, rimLightCurve{"rimLightCurve", 1};
    Field<float> modulateIntensity{"modulateIntensity", 1}, additionalIntensity{"additionalIntensity", 1};
    Field<float> edgeIntensity{"edgeIntensity", 1}, edgeRate{"edgeRate"};
    Field<float> opacity{"opacity", 1};
    Field<bool> isGray{"isGray"};

    /// Set by SetupRenderers. `materials` has each renderer's own copies, some of which may be none.
    std::vector<Ref<Renderer>> renderers;
    std::vector<std::vector<std::shared_ptr<Material>>> materials;
    bool IsRenderersValid() const { return !renderers.empty(); }

    /// Call this when parts or materials of the model have changed.
    void SetupRenderers();
    /// Writes the changes now instead of in the next frame.
    void ApplyCharacterMaterials();
    void UpdateParameter() { ApplyCharacterMaterials(); }
    /// Copies the colours and the opacity of another model. The parts of a yondel use this.
    void OnUpdateParameter(CharaMaterialControl& control);

    bool Visible() const { return visible; }
    void SetVisible(bool isVisible);

    /// All controls that have been active, oldest first.
    static const std::vector<CharaMaterialControl*>& CharaMaterialControlList();
    static CharaMaterialControl* Find(std::string_view name);
    static CharaMaterialControl* Find(const SceneObject& owner);

private:
    /// The values that the shader takes. The defaults are those of a material that nothing was written to.
    struct Tints {
        Color rimLight{0, 0, 0, 1}, modulate, additional{0, 0, 0, 1}, edge{1, 1, 1, 0};
        float opacity = 1, gray = 0;
        friend bool operator==(const Tints&, const Tints&) = default;
    };

    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override;
    Tints Wanted() const;
    void Write(const Tints& tints, const Tints& before);

    Tints written;
    bool visible = true;
};

} // namespace yondel
