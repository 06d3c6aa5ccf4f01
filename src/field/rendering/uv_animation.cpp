/*
 * Shows numbers as rows of tiles and scrolls textures over time. SetNumber first makes any tiles
 * that the text still needs, then lets each one select its character, and at last places them by
 * the widths of the selected tiles. OnUpdate works separately, on the first material of its own
 * object's renderer.
 */
#include "field/rendering/uv_animation.h"

#include "core/ui_utility.h"
#include "field/rendering/uv_tile_model.h"

#include "engine/graphics/texture.h"
#include "engine/scene.h"
#include "engine/world/renderer.h"

namespace yondel {

void UVTileNumber::SetNumber(std::string number)
{
    activeNumber = std::move(number);
    // Tiles are kept for later numbers: after "1234", the number "56" reuses two and hides two.
    while (UVTileTemplate && TileNumbers.size() < activeNumber.size()) {
        UVTileModel& tile = UVTileTemplate.Make(NumberRoot ? &NumberRoot->transform : &transform);
        tile.transform.SetLocalPosition(Vec3(0));
        tile.transform.SetLocalScale(Vec3(1));
        TileNumbers.emplace_back(&tile);
    }
    const std::size_t shown = std::min(activeNumber.size(), TileNumbers.size());
    float totalWidth = 0;
    for (std::size_t i = 0; i < TileNumbers.size(); ++i) {
        TileNumbers[i]->object.SetActive(i < shown);
        if (i >= shown) continue;
        TileNumbers[i]->SetTile(std::string_view(activeNumber).substr(i, 1));
        totalWidth += static_cast<float>(TileNumbers[i]->GetActiveTileWidth());
    }
    // Places run towards smaller x: three centred tiles of width 10 go to 15, 5 and -5.
    float x = GetXOffset(totalWidth);
    for (const auto& tile : std::span(TileNumbers).first(shown)) {
        const Vec3 place = tile->transform.LocalPosition();
        tile->transform.SetLocalPosition({x, place.y, place.z});
        x -= static_cast<float>(tile->GetActiveTileWidth());
    }
}

float UVTileNumber::GetXOffset(float numberTotalWidth) const
{
    return alignment == Alignment::Left ? 0 : alignment == Alignment::Right ? numberTotalWidth : numberTotalWidth / 2;
}

void UVscroller::OnUpdate()
{
    static const PropertyId mainTex = Property("_MainTex");
    auto* renderer = object.Get<Renderer>();
    if (IsDisableUpdate || !renderer || !renderer->Used(0)) return;
    offset += Vec2(float(USpeed), float(VSpeed)) * object.GetScene().time.delta;
    // The texture repeats after each whole unit, so dropping tens is invisible and keeps the
    // offset precise.
    offset = {std::fmod(offset.x, 10.0f), std::fmod(offset.y, 10.0f)};
    Material& material = renderer->Own(0);
    if (const auto texture = material.MainTexture()) texture->repeat = true;
    material.SetPlacing(mainTex, {material.PlacingOf(mainTex).scale, offset});
}

} // namespace yondel
