#pragma once
#include "field/map/block_fog.h"
#include "menus/maps/field/map_canvas.h"

namespace engine {
class TweenAlpha;
}

namespace yondel {

/// Covers the cells of the map that the player has not explored, and lets each fade when he has.
class FogSprites {
public:
    explicit FogSprites(const MapCanvas& on) : canvas(on) {}
    /// The first child of the root is a sprite with the tween that erases it; the others are its copies. Each reaches
    /// so many pixels of the map over its neighbours.
    void FindFogSprites(Transform& root, Vec2 overlap);
    /// For another map or block: it is set up anew in the next update.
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
    std::optional<Vec3> firstCell; // by which it knows the cells that it is set up for
};

} // namespace yondel
