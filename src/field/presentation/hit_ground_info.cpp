/*
 * Finds out what the ground under a character consists of. A hit gives a triangle, the triangle a
 * vertex colour, and the colour, or else the map, a table row. Set drops old results when the
 * transform or triangle changes; colour and row are then looked up on the first request and kept.
 */
#include "field/presentation/hit_ground_info.h"

#include "field/map/block_manager.h"
#include "masterdata/lookup.h"

#include "engine/physics/physics.h"

namespace yondel {
namespace {
constexpr GroundColor black{0, 0, 0, 255};
}

std::optional<GroundColor> MapGroundAttributeSetting::GetHitColor(const Collider* hitCollider, int triangleIndex) const
{
    const auto* meshCollider = dynamic_cast<const MeshCollider*>(hitCollider);
    if (!meshCollider || !meshCollider->mesh) return std::nullopt;
    const Mesh& mesh = *meshCollider->mesh;
    // A triangle has three corner indices, so triangle 1 starts at index 3.
    const auto corner = static_cast<std::size_t>(triangleIndex) * 3;
    if (triangleIndex < 0 || corner >= mesh.corners.size() || mesh.corners[corner] >= mesh.colors.size()) return black;
    const Color color = mesh.colors[mesh.corners[corner]];
    // Adding 0.5 before truncating rounds to the nearest byte: 0.5 becomes 128.
    const auto byte = [](float channel) { return TruncateTo<std::uint8_t>(channel * 255 + 0.5f); };
    return GroundColor{byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

void HitGroundInfo::Set(const Hit& hit)
{
    Transform* hitTransform = hit.collider ? &hit.collider->transform : nullptr;
    // Compares with the previous hit, so it has to come before the assignments below.
    if (transform != hitTransform || triangleIndex != hit.triangle) {
        color.reset();
        info = nullptr;
        groundSetting = hitTransform ? hitTransform->object.Get<MapGroundAttributeSetting>() : nullptr;
    }
    transform = hitTransform;
    collider = hit.collider;
    point = hit.point;
    triangleIndex = hit.triangle;
}

std::optional<GroundColor> HitGroundInfo::hitColor()
{
    if (!transform) return std::nullopt;
    if (!color) color = groundSetting ? groundSetting->GetHitColor(collider.Get(), triangleIndex) : black;
    return color;
}

Row<MapGroundAttributeInfo> HitGroundInfo::groundAttributeTableInfo()
{
    const auto& blocks = BlockManager::GetInstance();
    // The call to hitColor also fills `color`, which the next line dereferences.
    if (!hitColor() || !blocks) return nullptr;
    if (!info) info = GetMapGroundAttributeInfo(blocks->NowBlockMapID, (*color)[0], (*color)[1], (*color)[2]);
    return info;
}

bool HitGroundInfo::IsWaterArea() { return OrEmpty(groundAttributeTableInfo()).waterSurfaceEffect != 0; }

Row<MapGroundAttributeInfo> HitGroundInfo::GetMapGroundAttributeInfo(
    std::uint32_t mapCode, std::uint8_t r, std::uint8_t g, std::uint8_t b)
{
    // Black means that the ground has no colour of its own. A table row for 0, 0, 0 is therefore
    // never used, and the map decides.
    if (r != 0 || g != 0 || b != 0) {
        using Marked = MapGroundAttributeTableData;
        const auto marked =
            First(Master().MapGroundAttributeTable, Is(&Marked::r, r), Is(&Marked::g, g), Is(&Marked::b, b));
        if (marked && marked->info) return marked->info;
    }
    auto ofMap = Find(Master().MapGroundTable, mapCode);
    if (!ofMap) ofMap = Find(Master().MapGroundTable, DefaultMapGrandCode);
    return &OrEmpty(OrEmpty(ofMap).info);
}

} // namespace yondel
