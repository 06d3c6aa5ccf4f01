/*
 * Builds a new four-point mesh for a part of the texture and hands it to the object's renderer.
 * Without a texture the former mesh stays.
 */
#include "field/rendering/uv_tile_view.h"

#include "engine/graphics/texture.h"
#include "engine/world/renderer.h"

namespace yondel {

void UVTileView::UpdateQuad(const Rect& part)
{
    auto* renderer = object.Get<MeshRenderer>();
    const auto texture = renderer && renderer->Used(0) ? renderer->Used(0)->MainTexture() : nullptr;
    if (!texture) return;
    const auto place = [&](float x, float y) {
        // Texture places count from the lower edge: in a height of 256, y = 64 becomes 0.75.
        return Vec2(x, static_cast<float>(texture->height) - y) / Vec2(texture->width, texture->height);
    };
    const float width = part.Width(), half = part.Height() / 2;
    const auto quad = std::make_shared<Mesh>();
    quad->name = "GenerateQuad";
    // The origin is the middle of the edge at x = 0.
    quad->points = {{0, -half, 0}, {width, -half, 0}, {0, half, 0}, {width, half, 0}};
    quad->corners = {0, 2, 1, 2, 3, 1};
    quad->normals.assign(4, -forwardAxis);
    quad->texturePlaces = {place(part.left, part.top), place(part.right, part.top), place(part.left, part.bottom),
        place(part.right, part.bottom)};
    renderer->mesh = quad;
}

} // namespace yondel
