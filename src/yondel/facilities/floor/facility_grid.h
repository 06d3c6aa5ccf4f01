#pragma once
#include "core/common.h"

#include "engine/math.h"
#include "masterdata/records.h"

#include <span>

namespace yondel {

/// Columns grow towards +x, rows towards -z.
struct GridPlace {
    int x = 0, y = 0;
    bool operator==(const GridPlace&) const = default;
};

/// The blocks that a facility covers, regardless of its rotation.
struct GridSquare {
    GridPlace first;
    int side = 0;

    bool Contains(GridPlace place) const { return Overlaps({place, 1}); }
    bool Overlaps(const GridSquare& other) const;
};

/// The blocks of one floor, each one unit wide. There are as many columns as rows.
class FacilityGrid {
public:
    using Rows = Table<std::uint8_t, YondelFacilityBlockData>;
    enum class Block : std::uint8_t { Open, Plain, Closed, Missing };

    FacilityGrid() = default;
    explicit FacilityGrid(const Rows& rows);

    int Size() const { return size; }
    Block At(GridPlace place) const;
    /// All existing blocks, row by row.
    std::vector<GridPlace> Places() const;
    /// Whether all blocks of the square are open and not taken.
    bool CanInstalled(const GridSquare& square, std::span<const GridSquare> taken) const;
    std::optional<GridPlace> FirstFree(int side, std::span<const GridSquare> taken) const;

    /// Relative to the middle of the floor.
    Vec3 CenterOf(const GridSquare& square) const;
    /// The block that contains the point, or the nearest one if the point lies just beside the floor.
    std::optional<GridPlace> Near(Vec3 point) const;

private:
    int size = 0;
    std::vector<Block> blocks;
};

} // namespace yondel
