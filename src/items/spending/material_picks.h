#pragma once
#include "protocol/structs.h"

#include <vector>

namespace yondel {

/// Items that the player has put into cells to meet a need, and how many of each are to be used.
class MaterialPicks {
public:
    struct Pick {
        std::uint64_t code = 0; // 0 in an empty cell
        std::uint32_t owned = 0, used = 0;
    };
    using Items = std::vector<protocol::stack_item_struct>;

    std::vector<Pick> cells;
    std::uint32_t need = 0;

    std::uint32_t Total() const;
    std::uint32_t Missing() const { return need - std::min(need, Total()); }
    bool IsEnough() const { return need != 0 && Missing() == 0; }
    /// The item codes of the cells that aren't empty.
    std::vector<std::uint64_t> Codes() const;
    bool HasAny() const { return !Codes().empty(); }
    bool Contains(std::uint64_t code) const;
    std::optional<std::size_t> FirstEmpty() const;
    /// The items to be used, as requests list them.
    Items Used() const;

    /// How many the cell can use: as many as the player has, but no more than are needed in addition to the other
    /// cells.
    std::uint32_t Limit(std::size_t cell) const;
    void Use(std::size_t cell, std::uint32_t count) { cells.at(cell).used = std::min(count, Limit(cell)); }
    /// Puts an item into a cell and uses as many as are missing, up to `count`.
    void Put(std::size_t cell, std::uint64_t code, std::uint32_t count = UINT32_MAX);
    /// Fills the empty cells, beginning with the items of which the player has most.
    void AddMostOwned(std::vector<std::uint64_t> codes, bool onlyWhileMissing);
    /// Call this after a change of the inventory.
    void Recount();
    /// If the cells use more than needed, puts the surplus back, one piece from each cell in turn.
    void Trim();
    /// Takes pieces from all cells in turn until the need is met. Then sorts the cells by the count used and empties
    /// those that use none.
    void Spread();
    /// Moves the empty cells to the end.
    void CloseGaps();
};

/// Moves `amount` pieces from `stock` to `taken`, beginning with the first item. Returns false if there aren't enough.
bool TakeInOrder(MaterialPicks::Items& stock, std::uint32_t amount, MaterialPicks::Items& taken);
/// Whether the player has all these now.
bool OwnsAll(const MaterialPicks::Items& items);

} // namespace yondel
