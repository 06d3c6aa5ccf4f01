#pragma once
#include <string_view>

namespace yondel {

/// The shaders that the materials of models and maps name.
namespace GameShader {
constexpr std::string_view chara = "Zumbrel/Yondel/Chara/Zadad_Yondel_chara";
constexpr std::string_view map = "Zumbrel/Yondel/Map/VertexColor";
constexpr std::string_view mapFade = "Zumbrel/Yondel/Map/TransparentVertexColorFade";
constexpr std::string_view transparentEffect = "Zumbrel/Yondel/Effect/Transparent";
constexpr std::string_view notDrawn = "Zumbrel/Yondel/Yondel_NotDraw";
} // namespace GameShader

/// Registers these shaders. The characters' shader is also registered with the suffix "_hair", and both with
/// "_Transparent", "_Transparent_Cut" or "_InHouse" after it.
void RegisterGameShaders();

} // namespace yondel
