/*
 * Stores a floor's blocks row by row in one vector and answers where a facility fits and where
 * blocks lie in space. Places outside the floor read as Missing, so the search and fit checks need
 * no bounds checks of their own.
 */
#include "yondel/facilities/floor/facility_grid.h"

#include <algorithm>

namespace yondel {

bool GridSquare::Overlaps(const GridSquare& other) const
{
    // Touching edges don't overlap: spans 0 to 2 and 2 to 4 give 2 < 2, which is false.
    const auto meet = [&](int mine, int theirs) {
        return std::max(mine, theirs) < std::min(mine + side, theirs + other.side);
    };
    return meet(first.x, other.first.x) && meet(first.y, other.first.y);
}

FacilityGrid::FacilityGrid(const Rows& rows)
    : size(static_cast<int>(rows.size())), blocks(rows.size() * rows.size(), Block::Missing)
{
    for (const auto& [y, row] : rows) {
        // The row count sets the size. With keys 0, 1 and 5 the size is 3, row 5 is dropped and
        // row 2 stays Missing.
        if (y >= size) continue;
        for (std::size_t x = 0; x < std::min<std::size_t>(row.x.size(), rows.size()); ++x)
            blocks[y * rows.size() + x] = std::min(Block(row.x[x]), Block::Closed);
    }
}

FacilityGrid::Block FacilityGrid::At(GridPlace place) const
{
    if (!GridSquare{{}, size}.Contains(place)) return Block::Missing;
    return blocks[static_cast<std::size_t>(place.y * size + place.x)];
}

std::vector<GridPlace> FacilityGrid::Places() const
{
    std::vector<GridPlace> places;
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x)
            if (At({x, y}) != Block::Missing) places.push_back({x, y});
    return places;
}

bool FacilityGrid::CanInstalled(const GridSquare& square, std::span<const GridSquare> taken) const
{
    for (int y = 0; y < square.side; ++y)
        for (int x = 0; x < square.side; ++x)
            if (At({square.first.x + x, square.first.y + y}) != Block::Open) return false;
    // A side of 0 skips the loops above, so it is refused here.
    return square.side > 0 &&
           std::ranges::none_of(taken, [&](const GridSquare& other) { return other.Overlaps(square); });
}

std::optional<GridPlace> FacilityGrid::FirstFree(int side, std::span<const GridSquare> taken) const
{
    for (const GridPlace place : Places())
        if (CanInstalled({place, side}, taken)) return place;
    return std::nullopt;
}

Vec3 FacilityGrid::CenterOf(const GridSquare& square) const
{
    // For size 6, a square of side 2 at (0, 0) gets (2 - 6) / 2 = -2, so its centre is (-2, 0, 2).
    const float toMiddle = static_cast<float>(square.side - size) / 2;
    return {static_cast<float>(square.first.x) + toMiddle, 0, -static_cast<float>(square.first.y) - toMiddle};
}

std::optional<GridPlace> FacilityGrid::Near(Vec3 point) const
{
    constexpr float BlockColliderSize = 0.6f; // more than half a block, so that touches just beside the floor count
    std::optional<GridPlace> nearest;
    // The larger of the x and z distances counts, and height is ignored. On a tie the earlier
    // block in row order wins.
    for (float least = BlockColliderSize; const GridPlace place : Places()) {
        const Vec3 way = glm::abs(point - CenterOf({place, 1}));
        const float distance = std::max(way.x, way.z);
        if (distance >= least) continue;
        least = distance;
        nearest = place;
    }
    return nearest;
}

} // namespace yondel
