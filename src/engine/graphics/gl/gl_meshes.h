#pragma once
#include "engine/graphics/mesh.h"
#include "engine/graphics/mesh_draw.h"

namespace engine {

class GlPrograms;

/// Draws meshes into the frame that is bound, and keeps their buffers for one OpenGL context.
class GlMeshes {
public:
    explicit GlMeshes(GlPrograms& programs);
    ~GlMeshes();

    void Draw(const WorldView& view, Vec2 targetSize, std::span<const MeshDraw> draws);

private:
    struct Held;
    struct Vertex {
        Vec3 point, normal;
        Vec2 texture;
        Color color;
        Mesh::BoneWeights weights;
    };
    /// Binds the mesh's buffers, after uploading changed vertices. False for an invalid mesh.
    bool Bind(const Mesh& mesh);
    void Upload(const Mesh& mesh, Held& held);
    void SendView(const WorldView& view, Vec2 targetSize);
    void SendBones(std::span<const MeshDraw> draws);
    void DrawTriangles(const MeshDraw& draw);

    GlPrograms& programs;
    const std::shared_ptr<const void> alive = std::make_shared<char>();
    unsigned viewBuffer = 0, bonesBuffer = 0, instanceBuffer = 0;
    std::size_t boneAlignment = 1; // alignment of a block of bones, counted in matrices
    std::vector<Vertex> vertices;
    std::vector<Mat4> bones;
    std::vector<std::size_t> firstBones; // for each draw, the index of its first bone
};

} // namespace engine
