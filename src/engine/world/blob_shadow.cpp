/*
 * Draws a round shadow as a flat mesh laid on the ground under the object. Each call looks for the
 * ground, tilts the disc to its normal and picks one of the shared materials by the height of the
 * feet above it. Mesh and materials are built at first use and never freed.
 */
#include "engine/world/blob_shadow.h"

#include "engine/graphics/shader.h"
#include "engine/physics/physics.h"
#include "engine/world/draw_queue.h"

namespace engine {
namespace {

constexpr float longestDrop = 6; // height, in radii, at which the shadow has faded

/// A disc of radius 1, flat on the ground.
const Mesh& Spot()
{
    static const Mesh& spot = []() -> const Mesh& {
        constexpr std::uint32_t sides = 16;
        constexpr std::pair<float, float> rings[] = {{0, 1}, {0.5f, 0.85f}, {0.8f, 0.3f}, {1, 0}}; // radius, darkness
        Mesh& mesh = *new Mesh;
        for (const auto& [radius, darkness] : rings) {
            const auto first = static_cast<std::uint32_t>(mesh.points.size());
            for (std::uint32_t side = 0; side < sides; ++side) {
                mesh.points.push_back(DirectionOfYaw(360.0f * static_cast<float>(side) / sides) * radius);
                mesh.colors.push_back({0.02f, 0.06f, 0.12f, darkness});
                // The last side wraps round to the first point of its ring.
                const std::uint32_t here = first + side, next = first + (side + 1) % sides;
                // Two triangles join each side to the ring within; the innermost ring has none.
                // For side 0 of the second ring they are 16, 17, 1 and 16, 1, 0.
                if (first > 0)
                    mesh.corners.insert(
                        mesh.corners.end(), {here, next, next - sides, here, next - sides, here - sides});
            }
        }
        return mesh;
    }();
    return spot;
}

/// All shadows share a few materials, from transparent at 0 to the darkest at 1.
const Material& Shade(float strength)
{
    constexpr int steps = 16;
    static const auto& shades = *[] {
        auto* made = new std::array<Material, steps + 1>;
        for (int step = 0; step <= steps; ++step) {
            Material& shade = (*made)[step];
            shade.shader = ShaderName::sprite;
            shade.queue = RenderQueue::firstBlended;
            shade.Set(Property("_Color"), Color{}.WithAlpha(0.4f * static_cast<float>(step) / steps));
        }
        return made;
    }();
    // Rounds to the nearest step: 0.5 gives 8, an opacity of 0.2. The clamp keeps the index inside
    // the array.
    return shades[std::clamp(TruncateTo<int>(strength * steps + 0.5f), 0, steps)];
}

} // namespace

BoundingBox BlobShadow::Bounds() const
{
    return BoundingBox::Around(transform.Position(), Vec3(2, 0, 2) * WorldRadius());
}

void BlobShadow::AddDraws(DrawQueue& queue, const Camera&)
{
    const float size = WorldRadius();
    const Vec3 feet = transform.Position();
    const auto hit = ground ? PhysicsOf(object.GetScene()).Ground(feet, ground, size) : std::nullopt;
    const Vec3 normal = hit ? hit->normal : upAxis, place = hit ? hit->point : feet;
    // The disc has radius 1, so scaling the rotation by `size` gives the shadow its world radius.
    Mat4 toWorld(glm::mat3_cast(FromToRotation(upAxis, normal)) * size);
    toWorld[3] = Vec4(place + normal * (0.02f + 0.03f * size), 1); // lifted above small bumps of the ground
    // At radius 0.5 the strength falls from 1 on the ground to 0.5 at height 1.5 and 0 at 3.
    queue.Add({&Spot(), &Shade(InverseLerp(size * longestDrop, 0, feet.y - place.y)), toWorld}, place);
}

} // namespace engine
