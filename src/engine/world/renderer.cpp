/*
 * Chooses materials and hands meshes to a draw queue for rigid, skinned and line renderers. A slot
 * has a shared material and possibly an own copy, which wins. Enabled renderers are listed per
 * scene, and each remembers its place in that list. AddDraws brings the geometry up to date, by
 * posing bones, blending shapes or building a band, and passes it to AddParts, which queues one
 * draw per material slot.
 */
#include "engine/world/renderer.h"

#include "engine/camera.h"
#include "engine/scene.h"
#include "engine/world/draw_queue.h"

#include <algorithm>

namespace engine {
namespace {

struct EnabledRenderers final : SceneService {
    explicit EnabledRenderers(Scene&) {}
    std::vector<Renderer*> all;
};

} // namespace

// Copies on the first call, so a later call returns the same material. The copy doesn't follow
// later changes of the shared one. `own` grows just as far as needed and may be shorter than
// `shared`, so its readers check its size.
Material& Renderer::Own(std::size_t slot)
{
    if (slot >= shared.size() || !shared[slot])
        throw Error(ErrorKind::OutOfRange, object.name + " has no material " + std::to_string(slot));
    own.resize(std::max(own.size(), slot + 1));
    if (!own[slot]) own[slot] = std::make_shared<Material>(*shared[slot]);
    return *own[slot];
}

Renderer::Materials Renderer::OwnAll()
{
    for (std::size_t slot = 0; slot < shared.size(); ++slot) {
        if (shared[slot]) Own(slot);
    }
    return AllUsed();
}

std::shared_ptr<Material> Renderer::Used(std::size_t slot) const
{
    if (slot < own.size() && own[slot]) return own[slot];
    return slot < shared.size() ? shared[slot] : nullptr;
}

Renderer::Materials Renderer::AllUsed() const
{
    Materials used(shared.size());
    for (std::size_t slot = 0; slot < used.size(); ++slot) used[slot] = Used(slot);
    return used;
}

// Both lists hold the same pointers, so Own finds its slot filled and makes no copy.
void Renderer::SetOwn(Materials materials) { shared = own = std::move(materials); }

void Renderer::SetShared(Materials materials)
{
    shared = std::move(materials);
    DropOwn();
}

bool Renderer::Visible() const { return ActiveAndEnabled() && Camera::AnySees(Bounds(), object.layer); }

std::span<Renderer* const> Renderer::All() { return Scene::Current().Service<EnabledRenderers>().all; }

void Renderer::OnEnable()
{
    auto& all = object.GetScene().Service<EnabledRenderers>().all;
    listedAt = all.size();
    all.push_back(this);
}

void Renderer::OnDisable()
{
    auto& all = object.GetScene().Service<EnabledRenderers>().all;
    // A renderer that isn't listed, for example one disabled twice, is left alone. Otherwise the
    // last entry fills the gap: with three listed, removing the first moves the third to place 0,
    // and its listedAt must follow or it couldn't be removed later.
    if (listedAt >= all.size() || all[listedAt] != this) return;
    all[listedAt] = all.back();
    all[listedAt]->listedAt = listedAt;
    all.pop_back();
}

void Renderer::AddParts(
    DrawQueue& queue, const Mesh& mesh, const Mat4& toWorld, Vec3 middle, std::span<const Mat4> bones) const
{
    for (std::uint32_t slot = 0; slot < shared.size(); ++slot) {
        const Material* material = (slot < own.size() && own[slot] ? own[slot] : shared[slot]).get();
        queue.Add({&mesh, material, toWorld, slot, bones}, middle, sortingOrder);
    }
}

BoundingBox MeshRenderer::Bounds() const
{
    return mesh ? mesh->Bounds().Transformed(transform.ToWorld()) : Renderer::Bounds();
}

void MeshRenderer::AddDraws(DrawQueue& queue, const Camera&)
{
    if (mesh) AddParts(queue, *mesh, transform.ToWorld(), transform.WorldPoint(mesh->Bounds().Center()));
}

float SkinnedMeshRenderer::BlendShapeWeight(int index) const
{
    return index >= 0 && index < std::ssize(shapeWeights) ? shapeWeights[index] : 0;
}

void SkinnedMeshRenderer::SetBlendShapeWeight(int index, float weight)
{
    if (!mesh || index < 0 || index >= std::ssize(mesh->blendShapes)) return;
    shapeWeights.resize(mesh->blendShapes.size());
    shapeWeights[index] = weight;
}

// A bind pose takes the mesh into the space of its bone, so the box needs the bone and the bind
// pose of the same index. If rootBone isn't in the list, the first bone serves; without bones it
// is the object's own transform.
BoundingBox SkinnedMeshRenderer::RestBounds() const
{
    if (!mesh) return Renderer::Bounds();
    const std::size_t count = std::min(bones.size(), mesh->bindPoses.size());
    std::size_t root = 0;
    while (root < count && bones[root] != rootBone) ++root;
    if (root == count) root = 0;
    const Transform* bone = root < count ? bones[root].Get() : nullptr;
    return mesh->Bounds().Transformed(bone ? bone->ToWorld() * mesh->bindPoses[root] : transform.ToWorld());
}

BoundingBox SkinnedMeshRenderer::Bounds() const
{
    const BoundingBox rest = RestBounds();
    if (bones.empty()) return rest;
    // A small part, such as a face, swings as far as the limb that carries it.
    const float reach = rootBone ? glm::distance(rootBone->Position(), rest.Center()) : 0;
    return rest.Widened(std::max({glm::length(rest.Size()) * 0.25f, reach, leastSize / 2}));
}

// Needs a mesh. Returns it as it is if all weights are 0, the kept copy if mesh, version and
// weights are the same as before, and otherwise computes the copy again.
const Mesh& SkinnedMeshRenderer::Shaped()
{
    if (std::ranges::all_of(shapeWeights, [](float weight) { return weight == 0; })) return *mesh;
    if (shapedFrom != mesh || shapedVersion != mesh->Version()) {
        shaped = std::make_unique<Mesh>(*mesh);
        shaped->blendShapes.clear();
        shapedFrom = mesh;
        shapedVersion = mesh->Version();
    } else if (shapedWeights == shapeWeights) {
        return *shaped;
    }
    shapedWeights = shapeWeights;
    // Starts again from the resting points, or the moves would add up with each change of weights.
    // A weight of 50 adds half of a move.
    shaped->points = mesh->points;
    for (std::size_t shape = 0; shape < std::min(shapeWeights.size(), mesh->blendShapes.size()); ++shape) {
        const std::vector<Vec3>& moves = mesh->blendShapes[shape].moves;
        const float share = shapeWeights[shape] / 100;
        if (share == 0 || moves.size() != shaped->points.size()) continue;
        for (std::size_t i = 0; i < moves.size(); ++i) shaped->points[i] += moves[i] * share;
    }
    shaped->Changed();
    return *shaped;
}

void SkinnedMeshRenderer::AddDraws(DrawQueue& queue, const Camera&)
{
    if (!mesh) return;
    pose.resize(bones.empty() ? 0 : mesh->bindPoses.size());
    for (std::size_t i = 0; i < pose.size(); ++i) {
        const Transform* bone = i < bones.size() ? bones[i].Get() : nullptr;
        pose[i] = bone ? bone->ToWorld() * mesh->bindPoses[i] : transform.ToWorld();
    }
    AddParts(queue, Shaped(), transform.ToWorld(), RestBounds().Center(), pose);
}

// The remainder lets a closed line ask for the point after its last one. `points` must not be
// empty.
Vec3 LineRenderer::WorldPoint(std::size_t index) const
{
    const Vec3 point = points[index % points.size()];
    return inWorld ? point : transform.WorldPoint(point);
}

BoundingBox LineRenderer::Bounds() const
{
    if (points.empty()) return Renderer::Bounds();
    BoundingBox box{WorldPoint(0), WorldPoint(0)};
    for (std::size_t i = 1; i < points.size(); ++i) box = box.With(WorldPoint(i));
    return box.Widened(std::max<float>(startWidth, endWidth) / 2);
}

void LineRenderer::AddDraws(DrawQueue& queue, const Camera& camera)
{
    if (points.size() < 2) return;
    // A closed line visits its first point twice: three points give four pairs of vertices and
    // three quads, so that texture and colour run from 0 to 1 without a jump back.
    const std::size_t last = loop ? points.size() : points.size() - 1;
    band.Clear();
    for (std::uint32_t i = 0; i <= last; ++i) {
        // At the ends of an open line the point itself stands in for the missing neighbour, so the
        // direction there is that of the one segment.
        const Vec3 point = WorldPoint(i), before = WorldPoint(i > 0 ? i - 1 : loop ? last - 1 : 0);
        const Vec3 after = WorldPoint(i < last || loop ? i + 1 : i);
        const Vec3 toEye =
            Normalized(camera.orthographic ? -camera.transform.Forward() : camera.transform.Position() - point);
        const float along = static_cast<float>(i) / static_cast<float>(last);
        const Vec3 across = Normalized(glm::cross(after - before, toEye)) * Lerp<float>(startWidth, endWidth, along);
        for (const float side : {0.0f, 1.0f}) {
            band.points.push_back(point + across * (side - 0.5f));
            band.normals.push_back(toEye);
            band.texturePlaces.emplace_back(along, side);
            band.colors.push_back(startColor * (1 - along) + endColor * along);
        }
        // Joins this pair with the next one; for i = 0 the triangles are 0, 1, 2 and 1, 3, 2.
        if (i < last)
            band.corners.insert(band.corners.end(), {2 * i, 2 * i + 1, 2 * i + 2, 2 * i + 1, 2 * i + 3, 2 * i + 2});
    }
    AddParts(queue, band, Mat4(1), band.Bounds().Center());
}

} // namespace engine
