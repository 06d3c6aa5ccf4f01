#pragma once
#include "field/rendering/image_effects/post_effects_base.h"

// Image effects whose shaders are part of the content that uses them.
namespace yondel {

/// Draws lines at edges in depth, normals or brightness.
class EdgeDetection final : public PostEffectsBase {
public:
    /// The numbers of the shader's passes.
    enum class EdgeDetectMode {
        TriangleDepthNormals,
        RobertsCrossDepthNormals,
        SobelDepth,
        SobelDepthThin,
        TriangleLuminance
    };
    Field<EdgeDetectMode> mode{"mode", EdgeDetectMode::SobelDepthThin};
    Field<float> sensitivityDepth{"sensitivityDepth", 1}, sensitivityNormals{"sensitivityNormals", 1},
        lumThreshold{"lumThreshold", 0.2f}, edgeExp{"edgeExp", 1}, sampleDist{"sampleDist", 1}, edgesOnly{"edgesOnly"};
    Field<Color> edgesOnlyBgColor{"edgesOnlyBgColor"};
    Field<std::string> edgeDetectShader{"edgeDetectShader"};

    /// Only copies the picture if the device can't run the effect.
    void OnRenderImageImpl(const Texture& source, Texture& destination);

private:
    Material material;
};

/// Draws a mask over the picture.
class Vignetting final : public PostEffectsBase {
public:
    enum class eType { Add, Sub, Mul };
    Field<eType> vignetteType{"m_VignetteType"};
    Field<std::vector<std::shared_ptr<Material>>> vignetteMaterial{"m_VignetteMaterial"}; // indexed by vignetteType
    Field<std::shared_ptr<Texture>> vignetteTexture{"m_VignetteTexture"};
    Field<float> strength{"m_Strength", 0.5f};

    /// Only copies the picture if there is no material for the type.
    void OnRenderImageImpl(const std::shared_ptr<Texture>& source, Texture& destination);
};

} // namespace yondel
