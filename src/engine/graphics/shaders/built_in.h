#pragma once
#include "engine/graphics/shader.h"

namespace engine {

/// Pass 0 copies "_MainTex", pass 1 lays it over what is there.
constexpr std::string_view copyShader = "Copy";

std::vector<Shader> BuiltInShaders();

} // namespace engine
