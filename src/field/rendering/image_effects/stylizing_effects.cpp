/*
 * Two effects that each turn their settings into material values and draw the picture once.
 * EdgeDetection checks its shader by name, while Vignetting picks a ready material from a list.
 * Both fall back to a plain copy, so the destination still gets a picture.
 */
#include "field/rendering/image_effects/stylizing_effects.h"

namespace yondel {

void EdgeDetection::OnRenderImageImpl(const Texture& source, Texture& destination)
{
    if (!CheckShaderAndCreateMaterial(edgeDetectShader, material)) return Device().Blit(&source, &destination);
    const float normals = sensitivityNormals;
    material.Set(Property("_Sensitivity"), Vec4(float(sensitivityDepth), normals, 1, normals));
    material.Set(Property("_BgFade"), float(edgesOnly));
    material.Set(Property("_SampleDistance"), float(sampleDist));
    material.Set(Property("_BgColor"), Color(edgesOnlyBgColor));
    material.Set(Property("_Exponent"), float(edgeExp));
    material.Set(Property("_Threshold"), float(lumThreshold));
    // The mode is the pass number, so SobelDepthThin runs pass 3.
    Device().Blit(&source, &destination, &material, static_cast<int>(EdgeDetectMode(mode)));
}

void Vignetting::OnRenderImageImpl(const std::shared_ptr<Texture>& source, Texture& destination)
{
    // A negative type becomes a huge index here, so the size check below rejects it too.
    const auto type = static_cast<std::size_t>(eType(vignetteType));
    if (type >= vignetteMaterial.size() || !vignetteMaterial[type]) return Device().Blit(source.get(), &destination);
    Material& material = *vignetteMaterial[type];
    // The shader gets the picture as a material texture instead of as the blit's source, which is
    // why a shared pointer is passed in.
    material.Set(Property("_BaseTex"), source);
    material.Set(Property("_MaskTex"), std::shared_ptr<Texture>(vignetteTexture));
    material.Set(Property("_Strength"), float(strength));
    Device().Blit(nullptr, &destination, &material);
}

} // namespace yondel
