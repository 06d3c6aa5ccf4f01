/*
 * Looks up a tile by name in a list and has the view beside it show that part of the texture. The
 * active name is stored with it, and the width is later found through that name.
 */
#include "field/rendering/uv_tile_model.h"

#include "engine/text.h"

namespace yondel {

const UVTileModel::TileData* UVTileModel::ActiveTile() const
{
    const auto found =
        std::ranges::find_if(tileData, [&](const TileData& tile) { return tile.TileName == ActiveTileName; });
    return found == tileData.end() ? nullptr : &*found;
}
UVTileView* UVTileModel::TargetTile() { return object.Get<UVTileView>(); }
void UVTileModel::SetTile(std::string_view tileName)
{
    UVTileView* view = TargetTile();
    const auto found = std::ranges::find_if(tileData, [&](const TileData& tile) { return tile.TileName == tileName; });
    // An unknown name or a missing view leaves the former tile active, along with its width.
    if (!view || found == tileData.end()) return;
    ActiveTileName = std::string(tileName);
    const Vec4 part = found->TextureRect;
    view->UpdateQuad(Rect::At({part.x, part.y}, {part.z, part.w}));
}
void UVTileModel::SetTile(char16_t charcode)
{
    std::string name;
    AppendCharacter(name, charcode);
    SetTile(name);
}
int UVTileModel::GetActiveTileWidth() const
{
    const TileData* tile = ActiveTile();
    // Fractions are cut off: 12.8 gives 12.
    return tile ? static_cast<int>(tile->TextureRect.z) : 0;
}

} // namespace yondel
