#pragma once
#include "protocol/structs.h"

#include <vector>

namespace yondel {

/// Counted items that the player has put into cells to meet one need, and how many of each are to be used.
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
    /// Of the cells that aren't empty.
    std::vector<std::uint64_t> Codes() const;
    bool HasAny() const { return !Codes().empty(); }
    bool Contains(std::uint64_t code) const;
    std::optional<std::size_t> FirstEmpty() const;
    /// What is used, for a request.
    Items Used() const;

    /// As many as the player has, or as the other cells leave.
    std::uint32_t Limit(std::size_t cell) const;
    void Use(std::size_t cell, std::uint32_t count) { cells.at(cell).used = std::min(count, Limit(cell)); }
    /// With as many as are missing, up to `count`.
    void Put(std::size_t cell, std::uint64_t code, std::uint32_t count = UINT32_MAX);
    /// Into the empty cells, while there are any; those of which the player has most come first.
    void AddMostOwned(std::vector<std::uint64_t> codes, bool onlyWhileMissing);
    /// After a change of the inventory.
    void Recount();
    /// Takes what is too much from the cells in turn.
    void Trim();
    /// Meets the need from all cells in turn. Then the most used come first, and those that give nothing are gone.
    void Spread();
    /// The empty cells come last.
    void CloseGaps();
};

/// Moves `amount` pieces from the stock to `taken`, the first ones first. False when it hasn't so many.
bool TakeInOrder(MaterialPicks::Items& stock, std::uint32_t amount, MaterialPicks::Items& taken);
/// Whether the player has all these now.
bool OwnsAll(const MaterialPicks::Items& items);

} // namespace yondel
