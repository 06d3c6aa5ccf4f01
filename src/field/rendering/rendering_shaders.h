#pragma once
#include <string_view>

namespace yondel {

/// The shaders of the image effects and of what lies in this folder, by the names that materials use.
namespace RenderingShader {
constexpr std::string_view bloom = "Zumbrel/Yondel/Post/Bloom", blur = "Zumbrel/Yondel/Post/Blur",
                           depthOfField = "Zumbrel/Yondel/Post/DepthOfField",
                           depthOfFieldBlur = "Zumbrel/Yondel/Post/DepthOfFieldBlur";
/// Pass 0 copies, 1 lays the picture over the target by the alpha of "_BaseColor", 2 lays that colour itself over it.
constexpr std::string_view colorCopy = "Zumbrel/Yondel/Post/ColorCopy";
constexpr std::string_view mirror = "Zumbrel/Yondel/Map/Mirror", ocean = "Zumbrel/Yondel/Map/Ocean",
                           oceanNormals = "Zumbrel/Yondel/Map/OceanNormals", skydome = "Zumbrel/Yondel/Map/Skydome",
                           enigma = "Zumbrel/Yondel/Map/Enigma", rings = "Zumbrel/Yondel/Effect/Rings";
} // namespace RenderingShader

void RegisterRenderingShaders();

} // namespace yondel
