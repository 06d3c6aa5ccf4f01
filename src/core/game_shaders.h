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

/// Registers them. That of the characters also exists with "_hair", each followed by "_Transparent", "_Transparent_Cut"
/// or "_InHouse".
void RegisterGameShaders();

} // namespace yondel
