#pragma once
#include "field/rendering/uv_tile_view.h"

namespace yondel {

/// Selects a named part of a texture, such as a digit.
class UVTileModel : public Component {
public:
    struct TileData : Record {
        Field<std::string> TileName{"TileName"};
        // left, top, width and height in pixels; the texture's upper edge is 0
        Field<Vec4> TextureRect{"TextureRect", Vec4(0)};
    };
    Field<std::vector<TileData>> tileData{"tileData"};
    Field<std::string> ActiveTileName{"ActiveTileName"};

    const TileData* ActiveTile() const;
    UVTileView* TargetTile();
    void SetTile(std::string_view tileName);
    void SetTile(char16_t charcode);
    void OverwriteTileList(std::vector<TileData> newTileList) { tileData = std::move(newTileList); }
    int GetActiveTileWidth() const;
};

} // namespace yondel
