#pragma once
#include <string_view>

namespace yondel {

/// The names of the shaders for image effects and for the components of this folder, as materials use them.
namespace RenderingShader {
constexpr std::string_view bloom = "Zumbrel/Yondel/Post/Bloom", blur = "Zumbrel/Yondel/Post/Blur",
                           depthOfField = "Zumbrel/Yondel/Post/DepthOfField",
                           depthOfFieldBlur = "Zumbrel/Yondel/Post/DepthOfFieldBlur";
/// Pass 0 copies the picture, pass 1 blends it over the target by the alpha of "_BaseColor", and pass 2 blends that
/// colour itself.
constexpr std::string_view colorCopy = "Zumbrel/Yondel/Post/ColorCopy";
constexpr std::string_view mirror = "Zumbrel/Yondel/Map/Mirror", ocean = "Zumbrel/Yondel/Map/Ocean",
                           oceanNormals = "Zumbrel/Yondel/Map/OceanNormals", skydome = "Zumbrel/Yondel/Map/Skydome",
                           enigma = "Zumbrel/Yondel/Map/Enigma", rings = "Zumbrel/Yondel/Effect/Rings";
} // namespace RenderingShader

void RegisterRenderingShaders();

} // namespace yondel
