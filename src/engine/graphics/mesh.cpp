/*
 * Builds the ready-made quad, cube and sphere, and derives normals, bounds and faults from a
 * mesh's lists. The lists are public, so the version number is what ties them to the stored box:
 * Clear and MakeNormals raise it themselves, and other code that edits the points must call
 * Changed, or Bounds returns the old box.
 */
#include "engine/graphics/mesh.h"

#include <algorithm>

namespace engine {
namespace {

/// Adds a square that faces along the normal, `lift` away from the origin.
void AddFace(Mesh& mesh, Vec3 normal, Vec3 up, float lift)
{
    // For the quad, with a normal of -z and y as up, this gives +x, the viewer's right. It needs
    // `up` to be perpendicular to the normal, since parallel vectors give zero.
    const Vec3 right = glm::cross(normal, up);
    const auto first = static_cast<std::uint32_t>(mesh.points.size());
    for (const Vec2 at : {Vec2(0, 0), Vec2(0, 1), Vec2(1, 1), Vec2(1, 0)}) {
        mesh.points.push_back(normal * lift + right * (at.x - 0.5f) + up * (at.y - 0.5f));
        mesh.normals.push_back(normal);
        mesh.texturePlaces.push_back(at);
    }
    // The corners go lower left, upper left, upper right, then lower left, upper right, lower
    // right, both clockwise from the front. Adding `first` lets several faces share one mesh.
    for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3}) mesh.corners.push_back(first + corner);
}

void AddBall(Mesh& mesh)
{
    // The grid has 13 by 25 points. The last column lies on the first one but has 1 instead of 0
    // as its texture coordinate, so the texture closes around the ball.
    constexpr std::uint32_t rings = 12, segments = 24;
    for (std::uint32_t ring = 0; ring <= rings; ++ring) {
        for (std::uint32_t segment = 0; segment <= segments; ++segment) {
            const Vec2 at(static_cast<float>(segment) / segments, static_cast<float>(ring) / rings);
            // The first angle runs from 90 at ring 0 through 0 at ring 6 to -90 at ring 12, while
            // the second makes one full turn.
            const Vec3 normal = Turn({90 - at.y * 180, -at.x * 360, 0}) * forwardAxis;
            mesh.points.push_back(normal * 0.5f);
            mesh.normals.push_back(normal);
            mesh.texturePlaces.push_back(at);
            // The last ring and the last column only close the cells before them, so no cell
            // starts there.
            if (ring == rings || segment == segments) continue;
            // Ring 1, segment 2 gives here = 1 * 25 + 2 = 27 and above = 52, hence the triangles
            // 27, 52, 53 and 27, 53, 28.
            const std::uint32_t here = ring * (segments + 1) + segment, above = here + segments + 1;
            mesh.corners.insert(mesh.corners.end(), {here, above, above + 1, here, above + 1, here + 1});
        }
    }
}

std::shared_ptr<Mesh> Made(const char* name, void (*fill)(Mesh&))
{
    auto mesh = std::make_shared<Mesh>();
    mesh->name = name;
    fill(*mesh);
    return mesh;
}

} // namespace

void Mesh::Clear()
{
    [](auto&... lists) { (lists.clear(), ...); }(
        points, corners, colors, normals, texturePlaces, weights, parts, bindPoses, blendShapes);
    Changed();
}

void Mesh::MakeNormals()
{
    normals.assign(points.size(), Vec3(0));
    // One or two corners left over after the last full triangle are ignored: of seven corners, six
    // are used.
    for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
        const std::uint32_t a = corners[i], b = corners[i + 1], c = corners[i + 2];
        // A triangle with an index past the points adds nothing, so this can run on a mesh that
        // Fault would reject.
        if (std::max({a, b, c}) >= points.size()) continue;
        // The cross product is as long as twice the triangle's area, so large triangles count for
        // more in a shared point's normal. Clockwise corners make it point to the front.
        const Vec3 normal = glm::cross(points[b] - points[a], points[c] - points[a]);
        for (const std::uint32_t point : {a, b, c}) normals[point] += normal;
    }
    for (Vec3& normal : normals) normal = Normalized(normal);
    Changed();
}

const BoundingBox& Mesh::Bounds() const
{
    // The versions start at 1 and 0, so the first call computes the box.
    if (boundsVersion == version) return bounds;
    // The version is not noted for an empty mesh, so the next call looks at the points again.
    if (points.empty()) return bounds = {};
    boundsVersion = version;
    bounds = {points.front(), points.front()};
    for (const Vec3& point : points) bounds = bounds.With(point);
    return bounds;
}

Mesh::Part Mesh::PartAt(std::size_t index) const
{
    if (parts.empty()) return {0, static_cast<std::uint32_t>(corners.size())};
    // An index past the end gives the last part: with two parts, index 5 gives part 1.
    return parts[std::min(index, parts.size() - 1)];
}

int Mesh::FindBlendShape(std::string_view shape) const
{
    const auto found = std::ranges::find(blendShapes, shape, &BlendShape::name);
    return found == blendShapes.end() ? -1 : static_cast<int>(found - blendShapes.begin());
}

std::string_view Mesh::Fault() const
{
    using std::ranges::any_of;
    const auto fits = [&](const auto&... lists) { return ((lists.empty() || lists.size() == points.size()) && ...); };
    if (!fits(colors, normals, texturePlaces, weights)) return "a list has not one entry for each point";
    if (any_of(blendShapes, [&](const BlendShape& shape) { return shape.moves.size() != points.size(); }))
        return "a blend shape has not one move for each point";
    if (any_of(corners, [&](std::uint32_t corner) { return corner >= points.size(); }))
        return "a triangle names no point";
    // Widening before the addition keeps a sum of two 32-bit numbers from wrapping to a small one
    // where size_t has 64 bits.
    if (any_of(parts, [&](const Part& part) { return std::size_t{part.first} + part.count > corners.size(); }))
        return "a part reaches past the last triangle";
    if (bindPoses.size() > mostBones) return "it has too many bones";
    const auto namesNoBone = [&](const BoneWeights& point) {
        // All four indices are checked, also those with a share of 0. Without bind poses, even
        // index 0 is a fault.
        return std::ranges::max(point.bones) >= bindPoses.size();
    };
    return any_of(weights, namesNoBone) ? "a point names a missing bone" : "";
}

const std::shared_ptr<Mesh>& Mesh::Quad()
{
    // Made once, on the first call, and then shared, so a change to it would show wherever the
    // quad is used.
    static const auto quad = Made("Quad", [](Mesh& mesh) { AddFace(mesh, -forwardAxis, upAxis, 0); });
    return quad;
}

const std::shared_ptr<Mesh>& Mesh::Cube()
{
    static const auto cube = Made("Cube", [](Mesh& mesh) {
        for (const float side : {-1.0f, 1.0f}) {
            AddFace(mesh, rightAxis * side, upAxis, 0.5f);
            AddFace(mesh, forwardAxis * side, upAxis, 0.5f);
            // The top and bottom need another `up`, because upAxis is parallel to their normals.
            AddFace(mesh, upAxis * side, forwardAxis, 0.5f);
        }
    });
    return cube;
}

const std::shared_ptr<Mesh>& Mesh::Sphere()
{
    static const auto sphere = Made("Sphere", AddBall);
    return sphere;
}

} // namespace engine
