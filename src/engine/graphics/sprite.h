#pragma once
#include "engine/asset.h"
#include "engine/graphics/draw_list.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

class Json;

/// A named part of an atlas, in pixels of its texture.
struct Sprite {
    Rect region;
    /// Widths of the edges that keep their size when the sprite is stretched.
    float left = 0, bottom = 0, right = 0, top = 0;
};

/// Sprites that share one texture. A copy with another texture shows other pictures by the same names.
struct Atlas final : Asset {
    std::map<std::string, Sprite, std::less<>> sprites;
    std::shared_ptr<Texture> texture;
    std::shared_ptr<Material> material; // when it has a main texture, that is used instead of `texture`

    /// The sprite of this name, or none.
    const Sprite* Find(std::string_view name) const;
    std::shared_ptr<Texture> Picture() const;

    /// Reads an atlas:
    /// {"texture": {"asset": "UI/icons.png"},
    ///  "sprites": {"NAME": {"at": [x, y, width, height], "border": [left, bottom, right, top]}}},
    /// x and y from the upper left, as picture editors count. Throws Error(Format).
    static std::shared_ptr<Atlas> Parse(const Json& json, std::string path, std::shared_ptr<Texture> texture);
};

/// Which way a sprite is mirrored.
enum class Flip { None, Horizontally, Vertically, Both };
enum class FillDirection { Horizontal, Vertical, Quarter, Half, Round };

// How a sprite fills a rectangle, as plain geometry. `pixel` is the size of one of its pixels in units.

Quad StretchedSprite(const Rect& place, const Sprite& sprite, const Texture& texture, Flip flip = Flip::None);
/// The border keeps its size, the rest is stretched; up to nine quads.
std::vector<Quad> SlicedSprite(const Rect& place, const Sprite& sprite, const Texture& texture, Flip flip = Flip::None,
    float pixel = 1, bool withCenter = true);
/// Repeats the sprite from the lower left; the last tiles are cut off.
std::vector<Quad> TiledSprite(const Rect& place, const Sprite& sprite, const Texture& texture, float pixel = 1);
/// Shows a share of the sprite, 0 to 1, from the left, from below, or clockwise about the lower left corner, the middle
/// of the lower edge or the centre; `inverted` begins at the other end.
std::vector<Quad> FilledSprite(const Rect& place, const Sprite& sprite, const Texture& texture, FillDirection direction,
    float amount, bool inverted = false, Flip flip = Flip::None);

/// Cuts an upright quad to a rectangle; false when nothing is left.
bool CutTo(Quad& quad, const Rect& window);

} // namespace engine
