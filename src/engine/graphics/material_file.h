#pragma once
#include "engine/graphics/material.h"

namespace engine {

class Json;

/// Reads a material:
///     { "shader": "Chara", "queue": 3000, "keywords": ["GLOW"],
///       "values": { "_MainTex": {"asset": "x.png"}, "_Rate": 0.5, "_Area": [0, 0, 1, 1] },
///       "placing": { "_MainTex": [scale x, scale y, offset x, offset y] }, "repeat": ["_MainTex"] }
/// `others` has the textures that it names. Throws Error(Format).
std::shared_ptr<Material> ReadMaterial(const Json& json, const std::string& path, const Asset::Others& others);

} // namespace engine
