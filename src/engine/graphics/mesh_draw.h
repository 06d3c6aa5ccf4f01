#pragma once
#include "engine/color.h"
#include "engine/math.h"

#include <cstdint>
#include <span>

namespace engine {

class Material;
struct Mesh;

/// The camera and the light with which meshes are drawn.
struct WorldView {
    Mat4 view{1}, projection{1};
    Vec4 viewport{0, 0, 1, 1}; // left, bottom, width and height as shares of the target
    bool invertCulling = false;
    float time = 0; // seconds

    Vec3 toSun = upAxis;
    Color sun{0, 0, 0};
    Color ambientSky, ambientEquator, ambientGround;
    int fogMode = 0; // 0 none, 1 linear, 2 and 3 exponential
    Color fogColor;
    float fogStart = 0, fogEnd = 1, fogDensity = 0;
};

/// One of many copies of a mesh in one call. Shaders read it as `instancePlace`, `instanceColor` and `instanceValues`.
/// The engine's own shaders scale and move the vertices by `instancePlace` and tint them with `instanceColor`.
struct MeshInstance {
    Vec4 place{0, 0, 0, 1}; // x, y, z, scale
    Color color;
    Vec4 values{0};
};

/// One part of a mesh with one material. What it points to must last until it is drawn.
struct MeshDraw {
    const Mesh* mesh = nullptr;
    const Material* material = nullptr;
    Mat4 toWorld{1};
    std::uint32_t part = 0;
    std::span<const Mat4> bones;             // matrices from the mesh's space into the world; they replace `toWorld`
    std::span<const MeshInstance> instances; // empty: the mesh is drawn once
};

} // namespace engine
