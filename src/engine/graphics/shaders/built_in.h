#pragma once
#include "engine/graphics/shader.h"

namespace engine {

/// Pass 0 copies "_MainTex", pass 1 blends it over the target.
constexpr std::string_view copyShader = "Copy";

std::vector<Shader> BuiltInShaders();

} // namespace engine
