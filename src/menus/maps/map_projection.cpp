/*
 * Works out, when the map is known, which rectangle of the picture the field covers, so that the
 * header's conversions need no more than a share of one rectangle applied to another.
 */
#include "menus/maps/map_projection.h"

namespace yondel {

MapProjection::MapProjection(const MapInfo& map, int pictureWidth, int pictureHeight)
    : field(Rect::At({map.realOriginX, map.realOriginZ}, {map.realWidth, map.realHeight})),
      picture(pictureWidth, pictureHeight)
{
    const float pixelsPerMetre = map.realMaxSize > 0 ? picture.y / map.realMaxSize : 0;
    // With a picture 512 pixels high and a realMaxSize of 1024, a metre is 0.5 pixels, and a field
    // 301 metres wide takes 150 pixels, as the fraction is cut off.
    const Vec2 size = glm::trunc(pixelsPerMetre * Vec2(map.realWidth, map.realHeight));
    const Vec2 fromCentre = glm::trunc(pixelsPerMetre * Vec2(map.realOriginX, map.realOriginZ) -
                                       pixelsPerMetre * Vec2(map.realCenterX, map.realCenterZ));
    // A field that comes out smaller than one pixel in either direction, as with a realMaxSize of
    // 0, takes up the whole picture instead.
    fitted = size.x >= 1 && size.y >= 1 ? Rect::At(fromCentre + glm::trunc(picture / 2.0f), size)
                                        : Rect::At(Vec2(0), picture);
}

bool MapProjection::InMap(Vec2 pixel) const
{
    // The left and bottom edges belong to the map, the right and top edges don't.
    return fitted.left <= pixel.x && pixel.x < fitted.right && fitted.bottom <= pixel.y && pixel.y < fitted.top;
}

} // namespace yondel
