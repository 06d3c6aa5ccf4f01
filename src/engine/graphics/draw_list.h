#pragma once
#include "engine/color.h"
#include "engine/graphics/shapes.h"

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

namespace engine {

class Material;
class Texture;

/// Four corners, counter-clockwise from the lower left: where they lie and what part of the texture they show (0, 0 is
/// its lower left, 1, 1 its upper right).
struct Quad {
    std::array<Vec2, 4> place;
    std::array<Vec2, 4> texture{Vec2{0, 0}, Vec2{1, 0}, Vec2{1, 1}, Vec2{0, 1}};

    Quad() = default;
    Quad(const Rect& place, const Rect& texture = {0, 0, 1, 1});
};
/// The colours of the four corners.
using QuadColors = std::array<Color, 4>;

/// The depth, texture, material and placement with which quads are drawn.
struct Brush {
    std::shared_ptr<const Texture> texture;   // none: plain colour
    std::shared_ptr<const Material> material; // none: the texture is drawn unchanged
    // quads of higher depth cover those of lower depth; at equal depth the later one is on top
    int depth = 0;
    Placement placement; // position, rotation and scale of new quads in the list's space
};

/// Flat quads to be drawn, in units of the owner's choice. Making a list needs no device, and any device can draw it. A
/// panel keeps its list while nothing in it changes.
class DrawList {
public:
    /// `pixelsPerUnit` says how many pixels a unit will cover: letters are made for this size.
    explicit DrawList(float pixelsPerUnit = 1) : pixelsPerUnit(pixelsPerUnit) {}
    const float pixelsPerUnit;

    void Clear();
    void Add(const Brush& brush, const Quad& quad, Color color = {});
    void Add(const Brush& brush, const Quad& quad, const QuadColors& colors);
    void Add(const Brush& brush, std::span<const Quad> quads, Color color = {});
    bool Empty() const { return quads.empty(); }
    std::size_t Size() const { return quads.size(); }

    /// Consecutive quads that have the same texture, material and depth.
    struct Run {
        std::shared_ptr<const Texture> texture;
        std::shared_ptr<const Material> material;
        int depth = 0;
        std::uint32_t first = 0, count = 0;
    };
    struct Corner {
        Vec2 place, texture;
        std::uint32_t color; // red in the lowest byte
    };
    /// The runs in the order of drawing.
    std::span<const Run> Runs() const;
    std::span<const Corner, 4> Corners(std::uint32_t quad) const { return quads[quad]; }
    /// Quads are divided into groups of this size, in the order of adding. Each group has a bounding box, so that
    /// invisible quads are skipped quickly.
    static constexpr std::uint32_t groupSize = 32;
    const Rect& GroupBounds(std::uint32_t quad) const { return groups[quad / groupSize]; }

private:
    std::vector<std::array<Corner, 4>> quads;
    std::vector<Rect> groups;
    mutable std::vector<Run> runs;
    mutable bool sorted = true;
};

/// A region outside of which nothing is drawn. Within `softness` of its edges the content fades out.
struct Clip {
    Rect region;
    Vec2 softness{0, 0};
    friend bool operator==(const Clip&, const Clip&) = default;
};

/// A draw list as it is shown: moved without being rebuilt, faded as a whole, and clipped by a region that doesn't move
/// with it.
struct Layer {
    const DrawList* list = nullptr;
    Placement placement;
    float alpha = 1;
    std::optional<Clip> clip;
    // layer and depth of the panel; the pictures of cameras are put between the panels by these
    std::pair<int, int> order;
};

} // namespace engine
