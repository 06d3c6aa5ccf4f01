#pragma once
#include "field/map/block_fog.h"
#include "menus/maps/field/map_canvas.h"

namespace engine {
class TweenAlpha;
}

namespace yondel {

/// Covers the cells of the map that the player has not explored, and fades each out once it is explored.
class FogSprites {
public:
    explicit FogSprites(const MapCanvas& on) : canvas(on) {}
    /// Takes the sprites below the root, each with the tween that erases it, and copies the first one for the remaining
    /// cells. Each sprite extends `overlap` pixels of the map over its neighbours.
    void FindFogSprites(Transform& root, Vec2 overlap);
    /// Call for another map or block: the next Update sets up the fog anew.
    void Reset();
    void Update(const BlockFog::MapFogs& fogs);

private:
    struct FogSpriteInfo {
        Ref<UISprite> fogSprite;
        Ref<TweenAlpha> fogEraseTween;
        Rect onMap;
        bool isOnTexture = false, isErasing = false;
    };
    void SetupFog(const BlockFog::MapFogs& fogs);
    static void Cover(FogSpriteInfo& cell);
    void LayOut();

    const MapCanvas& canvas;
    std::array<FogSpriteInfo, std::tuple_size_v<BlockFog::MapFogs>> cells;
    Vec2 fogSpriteSizeHarfOffset{0};
    Vec3 lastUpdateScale{0};
    std::optional<Vec3> firstCell; // identifies the block that the cells are set up for
};

} // namespace yondel
