/*
 * Turns a list of mesh draws into indexed OpenGL calls. Draw first sends the view and the bones of
 * all draws, then binds each mesh, applies a program for each shader pass and draws the triangles.
 * A mesh's own buffers hang on the mesh as a Held, which notes by weak pointer the context it was
 * made in and is replaced when that context is another one. The view, bones and instance buffers
 * are shared by all meshes and refilled as needed.
 */
#include "engine/graphics/gl/gl_meshes.h"

#include "engine/graphics/gl/gl_programs.h"
#include "engine/log.h"

#include <GLES3/gl3.h>

#include <cstddef>

namespace engine {
namespace {

// Inputs 0 to 5 come from Vertex; 6, 7 and 8 hold four floats each for the instance.
constexpr GLuint firstInstanceInput = 6, instanceInputs = 3;

// Replaces the whole content of the buffer that is bound to `kind`, so the right one must be bound
// first.
template <class T> void Send(GLenum kind, std::span<const T> items, GLenum usage)
{
    glBufferData(kind, static_cast<GLsizeiptr>(items.size_bytes()), items.data(), usage);
}

// While a buffer is bound, OpenGL reads its pointer arguments as byte offsets into that buffer.
const void* Offset(std::size_t bytes) { return reinterpret_cast<const void*>(bytes); }

/// Sets the instance attributes for a mesh that is drawn only once.
void SetSingleInstance()
{
    // An input whose array is disabled takes this constant value. The values belong to the context
    // and not to a vertex array, so setting them once serves all meshes.
    glVertexAttrib4f(firstInstanceInput, 0, 0, 0, 1);
    glVertexAttrib4f(firstInstanceInput + 1, 1, 1, 1, 1);
    glVertexAttrib4f(firstInstanceInput + 2, 0, 0, 0, 0);
}

// Both halves are needed: bones from the draw and weights from the mesh. If either is missing, the
// mesh is drawn rigid with toWorld.
bool Skinned(const MeshDraw& draw) { return !draw.bones.empty() && !draw.mesh->weights.empty(); }
// A negative determinant means that the matrix turns the winding of triangles around. A scale of
// (-1, 1, 1) gives -1 and is mirrored; (-1, -1, 1) gives 1 and is not.
bool Mirrored(const Mat4& matrix) { return glm::determinant(glm::mat3(matrix)) < 0; }

} // namespace

struct GlMeshes::Held {
    explicit Held(std::weak_ptr<const void> context) : context(std::move(context))
    {
        glGenVertexArrays(1, &array);
        glGenBuffers(2, buffers);
        // The vertex array records the input layout and the index buffer, so Bind later needs to
        // bind just the array. Both buffers must be bound before the pointers are set, because
        // each pointer captures the GL_ARRAY_BUFFER of that moment.
        glBindVertexArray(array);
        glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
        const auto floats = [](GLuint input, GLint count, std::size_t offset) {
            glVertexAttribPointer(input, count, GL_FLOAT, GL_FALSE, sizeof(Vertex), Offset(offset));
        };
        floats(0, 3, offsetof(Vertex, point));
        floats(1, 3, offsetof(Vertex, normal));
        floats(2, 2, offsetof(Vertex, texture));
        floats(3, 4, offsetof(Vertex, color));
        // The integer form hands bone numbers to the shader as integers, without conversion to
        // float.
        glVertexAttribIPointer(4, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), Offset(offsetof(Vertex, weights.bones)));
        floats(5, 4, offsetof(Vertex, weights.shares));
        for (GLuint input = 0; input < firstInstanceInput; ++input) glEnableVertexAttribArray(input);
    }
    ~Held()
    {
        // The names died with their context. Deleting them now could hit objects of a newer
        // context that got the same numbers.
        if (context.expired()) return;
        glDeleteVertexArrays(1, &array);
        glDeleteBuffers(2, buffers);
    }
    const std::weak_ptr<const void> context;
    GLuint array = 0, buffers[2] = {};
    // 0 stands for "nothing uploaded yet"; Upload picks the buffer usage by it.
    unsigned version = 0;
    std::size_t corners = 0;
    bool sound = true;
};

GlMeshes::GlMeshes(GlPrograms& programs) : programs(programs)
{
    for (GLuint* buffer : {&viewBuffer, &bonesBuffer, &instanceBuffer}) glGenBuffers(1, buffer);
    GLint alignment = 1;
    glGetIntegerv(GL_UNIFORM_BUFFER_OFFSET_ALIGNMENT, &alignment);
    // Rounds up to whole matrices of 64 bytes: an alignment of 256 gives (256 + 63) / 64 = 4, and
    // one of 16 gives 1.
    boneAlignment = (static_cast<std::size_t>(alignment) + sizeof(Mat4) - 1) / sizeof(Mat4);
    // Gives the View block a filled buffer before the first Draw. The size of 1 keeps SendView
    // from dividing by zero.
    SendView({}, Vec2(1));
    SetSingleInstance();
}

GlMeshes::~GlMeshes()
{
    for (GLuint* buffer : {&viewBuffer, &bonesBuffer, &instanceBuffer}) glDeleteBuffers(1, buffer);
}

void GlMeshes::Upload(const Mesh& mesh, Held& held)
{
    // The first upload counts as static. A mesh that is uploaded again has changed, so it is
    // treated as one that keeps changing.
    const GLenum usage = std::exchange(held.version, mesh.Version()) == 0 ? GL_STATIC_DRAW : GL_STREAM_DRAW;
    held.corners = mesh.corners.size();
    const std::string_view fault = mesh.Fault();
    // Logs when a mesh turns from sound to faulty, not again while it stays faulty. The version is
    // already stored, so a faulty mesh is not examined again until it changes.
    if (!fault.empty() && held.sound)
        Log(LogKind::Error, "mesh " + mesh.path + " " + mesh.name + ": " + std::string(fault));
    held.sound = fault.empty();
    if (!held.sound) return;
    vertices.resize(mesh.points.size());
    for (std::size_t i = 0; i < vertices.size(); ++i) {
        // A list that the mesh leaves empty yields the default for each vertex; one that is not
        // empty is read at each index of `points`.
        const auto of = [i]<class T>(
                            const std::vector<T>& list, T otherwise) { return list.empty() ? otherwise : list[i]; };
        vertices[i] = {mesh.points[i], of(mesh.normals, upAxis), of(mesh.texturePlaces, Vec2(0)), of(mesh.colors, {}),
            of(mesh.weights, {})};
    }
    // The index buffer needs no bind here, since it came with the vertex array that Bind has just
    // bound.
    glBindBuffer(GL_ARRAY_BUFFER, held.buffers[0]);
    Send<Vertex>(GL_ARRAY_BUFFER, vertices, usage);
    Send<std::uint32_t>(GL_ELEMENT_ARRAY_BUFFER, mesh.corners, usage);
}

bool GlMeshes::Bind(const Mesh& mesh)
{
    auto* held = static_cast<Held*>(mesh.onDevice.held.get());
    // An expired context locks to null, which never equals `alive`, so buffers from an earlier
    // context are replaced here.
    if (!held || held->context.lock() != alive) {
        mesh.onDevice.held = std::make_shared<Held>(alive);
        held = static_cast<Held*>(mesh.onDevice.held.get());
    }
    glBindVertexArray(held->array);
    if (held->version != mesh.Version() || held->corners != mesh.corners.size()) Upload(mesh, *held);
    return held->sound;
}

void GlMeshes::SendView(const WorldView& view, Vec2 targetSize)
{
    // Each member is a matrix or four floats, which leaves no gaps under std140 rules. Order and
    // types must match the shader's View block.
    const struct Block {
        Mat4 view, projection, viewProjection;
        Vec4 eyeAndTime, toSun;
        Color sun, ambientSky, ambientEquator, ambientGround, fogColor;
        // The last column of the inverse view matrix is the eye's place in the world. A target of
        // 800 x 400 ends the block as (0.00125, 0.0025, 800, 400).
        Vec4 fogShape, targetSize;
    } block{view.view, view.projection, view.projection * view.view, Vec4(Vec3(glm::inverse(view.view)[3]), view.time),
        Vec4(view.toSun, 0), view.sun, view.ambientSky, view.ambientEquator, view.ambientGround, view.fogColor,
        Vec4(view.fogMode, view.fogStart, view.fogEnd, view.fogDensity), Vec4(1.0f / targetSize, targetSize)};
    // This call also binds the buffer to the general GL_UNIFORM_BUFFER target, which Send then
    // fills.
    glBindBufferBase(GL_UNIFORM_BUFFER, GlPrograms::viewBlock, viewBuffer);
    Send<Block>(GL_UNIFORM_BUFFER, {&block, 1}, GL_STREAM_DRAW);
}

/// Sends the bones of all draws in one buffer; the parts of one mesh share theirs.
void GlMeshes::SendBones(std::span<const MeshDraw> draws)
{
    bones.clear();
    firstBones.assign(draws.size(), 0);
    for (std::size_t i = 0; i < draws.size(); ++i) {
        if (!Skinned(draws[i])) continue;
        // Just the draw directly before is compared, so parts share their bones when they follow
        // each other in the list.
        if (i > 0 && Skinned(draws[i - 1]) && draws[i - 1].bones.data() == draws[i].bones.data()) {
            firstBones[i] = firstBones[i - 1];
            continue;
        }
        // A bound range must start at an aligned offset. With an alignment of 4 matrices, 30 bones
        // are padded to (30 + 3) / 4 * 4 = 32 before the next set.
        bones.resize((bones.size() + boneAlignment - 1) / boneAlignment * boneAlignment);
        firstBones[i] = bones.size();
        bones.insert(bones.end(), draws[i].bones.begin(), draws[i].bones.end());
    }
    if (bones.empty()) return;
    bones.resize(bones.size() + Mesh::mostBones); // the block bound for the last mesh must lie inside the buffer, too
    glBindBuffer(GL_UNIFORM_BUFFER, bonesBuffer);
    Send<Mat4>(GL_UNIFORM_BUFFER, bones, GL_STREAM_DRAW);
}

void GlMeshes::DrawTriangles(const MeshDraw& draw)
{
    const Mesh::Part part = draw.mesh->PartAt(draw.part);
    // A part that reaches past the end of the corners is skipped, as it would read outside the
    // index buffer.
    if (std::size_t{part.first} + part.count > draw.mesh->corners.size()) return;
    const auto count = static_cast<GLsizei>(part.count);
    const void* first = Offset(part.first * sizeof(std::uint32_t));
    if (draw.instances.empty()) return glDrawElements(GL_TRIANGLES, count, GL_UNSIGNED_INT, first);

    glBindBuffer(GL_ARRAY_BUFFER, instanceBuffer);
    Send(GL_ARRAY_BUFFER, draw.instances, GL_STREAM_DRAW);
    for (GLuint i = 0; i < instanceInputs; ++i) {
        glEnableVertexAttribArray(firstInstanceInput + i);
        glVertexAttribPointer(
            firstInstanceInput + i, 4, GL_FLOAT, GL_FALSE, sizeof(MeshInstance), Offset(i * sizeof(Vec4)));
        // Advances the input once per instance instead of once per vertex.
        glVertexAttribDivisor(firstInstanceInput + i, 1);
    }
    glDrawElementsInstanced(GL_TRIANGLES, count, GL_UNSIGNED_INT, first, static_cast<GLsizei>(draw.instances.size()));
    // The enabled arrays are stored in this mesh's vertex array. Left on, they would make a later
    // single draw of the mesh read the instance buffer instead of the constants.
    for (GLuint i = 0; i < instanceInputs; ++i) glDisableVertexAttribArray(firstInstanceInput + i);
    SetSingleInstance();
}

void GlMeshes::Draw(const WorldView& view, Vec2 targetSize, std::span<const MeshDraw> draws)
{
    SendView(view, targetSize);
    SendBones(draws);
    const GlPrograms::Program* program = nullptr;
    std::tuple<const Material*, const ShaderPass*, bool> applied{};
    for (std::size_t i = 0; i < draws.size(); ++i) {
        const MeshDraw& draw = draws[i];
        if (!Bind(*draw.mesh)) continue;
        const bool skinned = Skinned(draw);
        // Front faces are clockwise for a plain matrix, and counterclockwise if either the matrix
        // mirrors or the view inverts culling. When both do, they cancel out and clockwise is
        // right again. For a skinned mesh the first bone stands for all of them.
        glFrontFace(Mirrored(skinned ? draw.bones.front() : draw.toWorld) == view.invertCulling ? GL_CW : GL_CCW);
        if (skinned) {
            glBindBufferRange(GL_UNIFORM_BUFFER, GlPrograms::bonesBlock, bonesBuffer,
                static_cast<GLintptr>(firstBones[i] * sizeof(Mat4)), Mesh::mostBones * sizeof(Mat4));
        }
        const Shader& shader = Shader::Of(*draw.material);
        for (const ShaderPass& pass : shader.passes) {
            // The exchange stores the new key and compares the old one, so a run of draws with the
            // same material, pass and skinning applies its program once. A null program is
            // remembered in the same way, and its draws are skipped.
            if (const std::tuple wanted(draw.material, &pass, skinned); std::exchange(applied, wanted) != wanted)
                program = programs.Apply(
                    shader, pass, *draw.material, skinned ? GlPrograms::Use::Skinned : GlPrograms::Use::Rigid);
            if (!program) continue;
            glUniformMatrix4fv(program->toWorld, 1, GL_FALSE, &draw.toWorld[0].x);
            DrawTriangles(draw);
        }
    }
}

} // namespace engine
