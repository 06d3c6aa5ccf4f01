#pragma once
#include "engine/asset.h"
#include "engine/color.h"
#include "engine/math.h"

#include <array>
#include <cstdint>
#include <string_view>
#include <vector>

namespace engine {

/// Triangles to draw or to collide with. After changing a mesh that has been used, call Changed().
struct Mesh : Asset {
    static constexpr std::size_t mostBones = 256;

    struct BoneWeights {
        std::array<std::uint8_t, 4> bones{}; // indices into `bindPoses` and into the renderer's list of bones
        Vec4 shares{1, 0, 0, 0};
    };
    /// The triangles that are drawn with one material: a range of `corners`.
    struct Part {
        std::uint32_t first = 0, count = 0;
    };
    struct BlendShape {
        std::string name;
        std::vector<Vec3> moves; // each vertex's offset at full weight
    };

    std::string name;
    std::vector<Vec3> points;
    // indices into `points`: three for each triangle, clockwise as seen from its front
    std::vector<std::uint32_t> corners;
    // Each of these lists is empty or has one entry for each vertex.
    std::vector<Color> colors;
    std::vector<Vec3> normals;
    std::vector<Vec2> texturePlaces; // texture coordinates; 0, 0 is the lower left
    std::vector<BoneWeights> weights;

    std::vector<Part> parts;     // empty: the whole mesh is one part
    std::vector<Mat4> bindPoses; // matrices from the mesh's space into each bone's space
    std::vector<BlendShape> blendShapes;

    void Changed() { ++version; }
    /// A number that increases with every change.
    unsigned Version() const { return version; }
    /// Empties the mesh and keeps its memory, for a mesh that is made anew in each frame.
    void Clear();
    /// Makes smooth normals from the triangles.
    void MakeNormals();

    const BoundingBox& Bounds() const;
    std::size_t PartCount() const { return parts.empty() ? 1 : parts.size(); }
    Part PartAt(std::size_t index) const;
    /// The index of the blend shape; -1 when there is none of that name.
    int FindBlendShape(std::string_view shape) const;
    /// What is wrong with the mesh, such as a triangle with an index beyond the last vertex; empty when it is valid.
    std::string_view Fault() const;

    // These meshes are centred on the origin and one unit across.
    static const std::shared_ptr<Mesh>& Quad(); // upright, seen from -z
    static const std::shared_ptr<Mesh>& Cube();
    static const std::shared_ptr<Mesh>& Sphere();

    /// The data that a device stores for this mesh. Copies of the mesh start without it.
    struct OnDevice {
        OnDevice() = default;
        OnDevice(const OnDevice&) {}
        OnDevice& operator=(const OnDevice&)
        {
            held.reset();
            return *this;
        }
        std::shared_ptr<void> held;
    };
    mutable OnDevice onDevice;

private:
    unsigned version = 1;
    mutable unsigned boundsVersion = 0;
    mutable BoundingBox bounds;
};

} // namespace engine
