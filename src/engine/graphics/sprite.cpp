/*
 * Reads atlases from JSON and turns a sprite and a target rectangle into quads that pair places
 * with shares of the texture. Parse flips the y axis once, so the geometry works with y upwards.
 * TextureRegion turns pixels into shares, with mirroring expressed as swapped edges, and the
 * stretched, sliced, tiled and filled variants build on it. Tiling and straight fills trim their
 * quads with CutTo, while the rotating fills take an outline from Swept and split it into a fan of
 * triangles.
 */
#include "engine/graphics/sprite.h"

#include "engine/error.h"
#include "engine/graphics/material.h"
#include "engine/graphics/texture.h"
#include "engine/json.h"

#include <cmath>

namespace engine {
namespace {

/// A sprite's part of the texture, as shares, mirrored as asked.
Rect TextureRegion(const Sprite& sprite, const Texture& texture, Flip flip)
{
    Rect region{sprite.region.left / texture.width, sprite.region.bottom / texture.height,
        sprite.region.right / texture.width, sprite.region.top / texture.height};
    // After a swap Width() or Height() is negative and Empty() is true, but At() still works: it
    // interpolates from one edge to the other, whichever is larger.
    if (flip == Flip::Horizontally || flip == Flip::Both) std::swap(region.left, region.right);
    if (flip == Flip::Vertically || flip == Flip::Both) std::swap(region.bottom, region.top);
    return region;
}

/// Where a line from `center` in this direction leaves the unit square.
Vec2 EdgeOfSquare(Vec2 center, float radians)
{
    const Vec2 direction{std::cos(radians), std::sin(radians)};
    // Longer than the square's diagonal, about 1.41, so the edges met below decide the length.
    float length = 2;
    for (int axis = 0; axis < 2; ++axis) {
        // Rounding can leave the cosine of a quarter turn just below zero. From a centre at 0, 0
        // that would give a length of 0 and collapse the ray into the centre.
        if (std::fabs(direction[axis]) < 1e-5f) continue; // parallel to these edges
        length = std::min(length, ((direction[axis] > 0 ? 1 : 0) - center[axis]) / direction[axis]);
    }
    return center + direction * length;
}

/// The corners of the part of the unit square that a clock hand sweeps over: first the centre, then along the edge.
std::vector<Vec2> Swept(FillDirection direction, float amount, bool inverted)
{
    constexpr float turn = 6.28318531f;
    const Vec2 center = direction == FillDirection::Round  ? Vec2{0.5f, 0.5f}
                        : direction == FillDirection::Half ? Vec2{0.5f, 0}
                                                           : Vec2{0, 0};
    // Angles count counterclockwise from the right. The hand starts pointing left for Half,
    // otherwise up, and turns clockwise because its way is subtracted from `start`.
    const float start = direction == FillDirection::Half ? turn / 2 : turn / 4;
    const float whole = direction == FillDirection::Round  ? turn
                        : direction == FillDirection::Half ? turn / 2
                                                           : turn / 4;
    const float from = inverted ? whole * (1 - amount) : 0;
    const float to = inverted ? whole : whole * amount;

    std::vector<std::pair<float, Vec2>> corners;
    for (const Vec2 corner : {Vec2{0, 0}, Vec2{1, 0}, Vec2{1, 1}, Vec2{0, 1}}) {
        if (corner == center) continue;
        // The clockwise angle from the start to this corner; adding a turn first keeps fmod from
        // returning a negative one. For Round, the corner 1, 1 lies at 1/4 - 1/8 = 1/8 of a turn.
        const float way = std::fmod(start - std::atan2(corner.y - center.y, corner.x - center.x) + turn, turn);
        if (way > from && way < to) corners.push_back({way, corner});
    }
    // The corners were visited counterclockwise, but the outline needs them in the order in which
    // the hand passes them.
    std::ranges::sort(corners, {}, &std::pair<float, Vec2>::first);
    // Round with an amount of 0.5 gives the centre, (0.5, 1), (1, 1), (1, 0) and (0.5, 0).
    std::vector<Vec2> shape{center, EdgeOfSquare(center, start - from)};
    for (const auto& [way, corner] : corners) shape.push_back(corner);
    shape.push_back(EdgeOfSquare(center, start - to));
    return shape;
}

} // namespace

// The pointer refers into `sprites`, so it is valid only as long as that entry exists.
const Sprite* Atlas::Find(std::string_view name) const
{
    const auto found = sprites.find(name);
    return found == sprites.end() ? nullptr : &found->second;
}

std::shared_ptr<Texture> Atlas::Picture() const
{
    const auto own = material ? material->MainTexture() : nullptr;
    return own ? own : texture;
}

std::shared_ptr<Atlas> Atlas::Parse(const Json& json, std::string path, std::shared_ptr<Texture> texture)
{
    if (!texture) throw Error(ErrorKind::Format, path + ": an atlas needs its texture");
    auto atlas = std::make_shared<Atlas>();
    atlas->texture = std::move(texture);
    const auto height = static_cast<float>(atlas->texture->height);
    const Rect whole{0, 0, static_cast<float>(atlas->texture->width), height};
    for (const auto& [name, entry] : json["sprites"].Members()) {
        // Holds x, y, width and height, then the left, bottom, right and top border; numbers left
        // out at the end of a list become 0.
        float numbers[8] = {};
        float* next = numbers;
        for (const char* list : {"at", "border"}) {
            const auto& items = entry[list].Items();
            for (std::size_t i = 0; i < 4; ++i) *next++ = i < items.size() ? static_cast<float>(items[i].Number()) : 0;
        }
        // In a texture 16 pixels high, y = 0 with a height of 1 becomes bottom = 16 - 0 - 1 = 15.
        Sprite sprite{Rect::At({numbers[0], height - numbers[1] - numbers[3]}, {numbers[2], numbers[3]}), numbers[4],
            numbers[5], numbers[6], numbers[7]};
        // A sprite inside the texture is unchanged by the overlap; one without width or height is
        // refused too.
        if (sprite.region.Empty() || sprite.region.Overlap(whole) != sprite.region)
            throw Error(ErrorKind::Format, path + ": the sprite " + name + " lies outside of the texture");
        atlas->sprites.emplace(name, sprite);
    }
    // Moved only now, because the errors above still need the path.
    atlas->path = std::move(path);
    return atlas;
}

Quad StretchedSprite(const Rect& place, const Sprite& sprite, const Texture& texture, Flip flip)
{
    return {place, TextureRegion(sprite, texture, flip)};
}

std::vector<Quad> SlicedSprite(
    const Rect& place, const Sprite& sprite, const Texture& texture, Flip flip, float pixel, bool withCenter)
{
    const Rect region = TextureRegion(sprite, texture, flip);
    const bool mirrorX = flip == Flip::Horizontally || flip == Flip::Both;
    const bool mirrorY = flip == Flip::Vertically || flip == Flip::Both;
    // Mirroring brings the right border to the left side, so the widths swap along with the
    // texture's edges.
    const float first[2] = {mirrorX ? sprite.right : sprite.left, mirrorY ? sprite.top : sprite.bottom};
    const float last[2] = {mirrorX ? sprite.left : sprite.right, mirrorY ? sprite.bottom : sprite.top};
    const float pixels[2] = {sprite.region.Width(), sprite.region.Height()};
    const float from[2] = {place.left, place.bottom}, to[2] = {place.right, place.top};
    const float textureFrom[2] = {region.left, region.bottom}, textureTo[2] = {region.right, region.top};

    // The edges of the nine slices on each axis, in the rectangle and in the texture.
    float lines[2][4], textureLines[2][4];
    for (int axis = 0; axis < 2; ++axis) {
        // Where there is no room for both borders, they shrink.
        const float room = to[axis] - from[axis], borders = (first[axis] + last[axis]) * pixel;
        // With borders of 8 + 8 pixels, a pixel size of 2 and a room of 10, the scale is 2 * 10 /
        // 32 = 0.625: each border gets 5 units and the middle none.
        const float scale = borders > room ? pixel * std::max(room, 0.0f) / borders : pixel;
        lines[axis][0] = from[axis];
        lines[axis][1] = from[axis] + first[axis] * scale;
        lines[axis][2] = to[axis] - last[axis] * scale;
        lines[axis][3] = to[axis];
        // The share of the texture per pixel, negative when mirrored. It ignores `scale`, so a
        // shrunken border still shows its whole picture.
        const float step = (textureTo[axis] - textureFrom[axis]) / pixels[axis];
        textureLines[axis][0] = textureFrom[axis];
        textureLines[axis][1] = textureFrom[axis] + first[axis] * step;
        textureLines[axis][2] = textureTo[axis] - last[axis] * step;
        textureLines[axis][3] = textureTo[axis];
    }
    std::vector<Quad> quads;
    for (int y = 0; y < 3; ++y) {
        for (int x = 0; x < 3; ++x) {
            const Rect field{lines[0][x], lines[1][y], lines[0][x + 1], lines[1][y + 1]};
            // Borders of zero width and a middle without room leave empty fields, so a sprite
            // without borders yields a single quad.
            if (field.Empty() || (x == 1 && y == 1 && !withCenter)) continue;
            quads.push_back(
                {field, {textureLines[0][x], textureLines[1][y], textureLines[0][x + 1], textureLines[1][y + 1]}});
        }
    }
    return quads;
}

std::vector<Quad> TiledSprite(const Rect& place, const Sprite& sprite, const Texture& texture, float pixel)
{
    const Rect region = TextureRegion(sprite, texture, Flip::None);
    const Vec2 tile = sprite.region.Size() * pixel;
    // More than 4096 tiles, or tiles without a size, are drawn as one quad.
    if (!(tile.x > 0 && tile.y > 0) || place.Width() / tile.x * (place.Height() / tile.y) > 4096)
        return {{place, region}};
    std::vector<Quad> quads;
    for (float y = place.bottom; y < place.top; y += tile.y) {
        for (float x = place.left; x < place.right; x += tile.x) {
            Quad quad(Rect::At({x, y}, tile), region);
            if (CutTo(quad, place)) quads.push_back(quad);
        }
    }
    return quads;
}

std::vector<Quad> FilledSprite(const Rect& place, const Sprite& sprite, const Texture& texture, FillDirection direction,
    float amount, bool inverted, Flip flip)
{
    // Written as a negation so that NaN also shows nothing.
    if (!(amount > 0)) return {};
    Quad whole = StretchedSprite(place, sprite, texture, flip);
    if (amount >= 1) return {whole};
    if (direction == FillDirection::Horizontal || direction == FillDirection::Vertical) {
        const bool across = direction == FillDirection::Horizontal;
        // A quarter, inverted, covers the shares 0.75 to 1. The flip mirrors the picture, not the
        // direction of filling.
        const float from = inverted ? 1 - amount : 0, to = inverted ? 1 : amount;
        const Vec2 lower = place.At(across ? Vec2{from, 0} : Vec2{0, from});
        const Vec2 upper = place.At(across ? Vec2{to, 1} : Vec2{1, to});
        if (!CutTo(whole, {lower.x, lower.y, upper.x, upper.y})) return {};
        return {whole};
    }
    const Rect region = TextureRegion(sprite, texture, flip);
    const std::vector<Vec2> shape = Swept(direction, amount, inverted);
    std::vector<Quad> quads;
    // Each neighbouring pair of outline points forms a triangle with the centre; five points give
    // three.
    for (std::size_t i = 1; i + 1 < shape.size(); ++i) {
        Quad triangle;
        // A quad needs four corners, so the last one is repeated.
        const Vec2 corners[4] = {shape[0], shape[i], shape[i + 1], shape[i + 1]};
        for (int corner = 0; corner < 4; ++corner) {
            triangle.place[corner] = place.At(corners[corner]);
            triangle.texture[corner] = region.At(corners[corner]);
        }
        quads.push_back(triangle);
    }
    return quads;
}

bool CutTo(Quad& quad, const Rect& window)
{
    // Corners 0 and 2 are taken as lower left and upper right, which holds only for upright quads,
    // not for the triangles above.
    const Rect place{quad.place[0].x, quad.place[0].y, quad.place[2].x, quad.place[2].y};
    const Rect rest = place.Overlap(window);
    // Leaving here, with the quad untouched, also keeps the divisions below from meeting a width
    // or height of zero.
    if (rest.Empty()) return false;
    if (rest == place) return true;
    const Rect region{quad.texture[0].x, quad.texture[0].y, quad.texture[2].x, quad.texture[2].y};
    // The same shares are cut from the texture: a tile from 64 to 96 that ends at 80 keeps the
    // first half of its region.
    const Vec2 lower =
        region.At({(rest.left - place.left) / place.Width(), (rest.bottom - place.bottom) / place.Height()});
    const Vec2 upper =
        region.At({(rest.right - place.left) / place.Width(), (rest.top - place.bottom) / place.Height()});
    quad = {rest, {lower.x, lower.y, upper.x, upper.y}};
    return true;
}

} // namespace engine
