/*
 * Collects timed lines in one renderer per scene and draws them as thin bands that face the
 * camera. Draw adds a line with its end time, OnUpdate drops the expired ones, and AddDraws
 * rebuilds the mesh from the rest for each camera.
 */
#include "tools/maps/debug_lines.h"

#include "engine/camera.h"
#include "engine/graphics/material.h"
#include "engine/graphics/shader.h"
#include "engine/scene.h"
#include "engine/scene_object.h"

namespace yondel {

void DebugLines::Draw(Vec3 from, Vec3 to, Color color, float seconds)
{
    Scene& scene = Scene::Current();
    static Ref<DebugLines> all;
    // A new renderer is needed when the old one was destroyed or belongs to another scene.
    if (!all || &all->object.GetScene() != &scene) all = &scene.Create("DebugLines").Add<DebugLines>();
    all->lines.push_back({from, to, color, scene.time.now + seconds});
}

void DebugLines::OnCreate()
{
    const auto material = std::make_shared<Material>(ShaderName::sprite);
    material->Set(Property("_Color"), Color{});
    SetOwn({material});
}

void DebugLines::OnUpdate()
{
    std::erase_if(lines, [now = object.GetScene().time.now](const Line& line) { return line.end <= now; });
}

BoundingBox DebugLines::Bounds() const
{
    if (lines.empty()) return Renderer::Bounds();
    // Starts at a line's end, since a box started at zero would also take in the origin.
    BoundingBox box{lines[0].from, lines[0].from};
    for (const Line& line : lines) box = box.With(line.from).With(line.to);
    return box;
}

void DebugLines::AddDraws(DrawQueue& queue, const Camera& camera)
{
    if (lines.empty()) return;
    constexpr float width = 0.05f;
    bands.Clear();
    for (const Line& line : lines) {
        // At right angles to both the line and the view, so the band shows its full width from any
        // side.
        const Vec3 across =
            Normalized(glm::cross(line.to - line.from, camera.transform.Position() - line.from)) * (width / 2);
        const auto first = static_cast<std::uint32_t>(bands.points.size());
        bands.points.insert(
            bands.points.end(), {line.from - across, line.from + across, line.to - across, line.to + across});
        bands.colors.insert(bands.colors.end(), 4, line.color);
        // Two triangles share the middle edge. With first = 4 they are 4, 5, 6 and 5, 7, 6.
        bands.corners.insert(bands.corners.end(), {first, first + 1, first + 2, first + 1, first + 3, first + 2});
    }
    AddParts(queue, bands, Mat4(1), bands.Bounds().Center());
}

} // namespace yondel
