/*
 * Keeps a list of cells with chosen items and sees that the counts used fit both the player's
 * stock and the need. Put stores an item with its stock and then goes through Use and Limit, which
 * cap the count. Recount takes over a changed inventory, Trim gives back a surplus and Spread
 * shares the need out anew. The methods identify cells by index, but Trim, Spread and CloseGaps
 * reorder them, so an index from before such a call may point to another item.
 */
#include "items/spending/material_picks.h"

#include "items/inventory/item_inventory_model.h"

#include <algorithm>

namespace yondel {

namespace {

// Code 0 marks an empty cell, so the inventory isn't asked about it.
std::uint32_t Owned(std::uint64_t code) { return code == 0 ? 0 : ItemInventoryModel::Get().GetPossessionCount(code); }

} // namespace

std::uint32_t MaterialPicks::Total() const
{
    std::uint32_t total = 0;
    for (const Pick& pick : cells) total += pick.used;
    return total;
}

std::vector<std::uint64_t> MaterialPicks::Codes() const
{
    std::vector<std::uint64_t> codes;
    for (const Pick& pick : cells)
        if (pick.code != 0) codes.push_back(pick.code);
    return codes;
}

bool MaterialPicks::Contains(std::uint64_t code) const { return std::ranges::count(cells, code, &Pick::code) != 0; }

std::optional<std::size_t> MaterialPicks::FirstEmpty() const
{
    const auto empty = std::ranges::find(cells, 0u, &Pick::code);
    return empty == cells.end() ? std::nullopt : std::optional<std::size_t>(empty - cells.begin());
}

MaterialPicks::Items MaterialPicks::Used() const
{
    Items items;
    for (const Pick& pick : cells)
        if (pick.used != 0) items.push_back({pick.code, pick.used});
    return items;
}

std::uint32_t MaterialPicks::Limit(std::size_t cell) const
{
    const std::uint32_t others = Total() - cells.at(cell).used;
    // The cell's own count is left out of `others`, so it can be set again up to the same limit.
    // With a need of 10 and 14 used elsewhere, the inner min gives 0 instead of a wrapped
    // difference.
    return std::min(cells[cell].owned, need - std::min(need, others));
}

void MaterialPicks::Put(std::size_t cell, std::uint64_t code, std::uint32_t count)
{
    // The stock must be stored before Use, because Limit reads it.
    cells.at(cell) = {code, Owned(code)};
    Use(cell, count);
}

void MaterialPicks::AddMostOwned(std::vector<std::uint64_t> codes, bool onlyWhileMissing)
{
    // The sort is stable, so items owned in equal numbers keep the caller's order.
    std::ranges::stable_sort(codes, std::greater(), Owned);
    for (const std::uint64_t code : codes) {
        const auto empty = FirstEmpty();
        // Checked anew for each code, since each Put takes a cell and can lower what is missing.
        if (!empty || (onlyWhileMissing && Missing() == 0)) return;
        if (!Contains(code)) Put(*empty, code);
    }
}

void MaterialPicks::Recount()
{
    for (Pick& pick : cells) {
        pick.owned = Owned(pick.code);
        // Only lowers the count. A larger stock doesn't raise it, and a surplus over the need is
        // left to Trim.
        pick.used = std::min(pick.used, pick.owned);
    }
}

void MaterialPicks::Trim()
{
    // Without a need there is nothing to measure a surplus against, so the counts stay.
    if (need == 0 || Total() <= need) return;
    CloseGaps();
    // The excess is never more than the total used, so the loop ends although it skips cells at 0.
    // With a need of 10, counts of 8, 6 and 1 become 6, 4 and 0. The last cell keeps its item.
    for (std::size_t turn = 0, excess = Total() - need; excess > 0; ++turn) {
        std::uint32_t& used = cells[turn % cells.size()].used;
        if (used == 0) continue;
        --used;
        --excess;
    }
}

void MaterialPicks::Spread()
{
    // The smallest stock comes first in each turn, so small stocks get the odd pieces.
    std::ranges::stable_sort(cells, {}, &Pick::owned);
    std::uint64_t stock = 0;
    for (Pick& pick : cells) {
        pick.used = 0;
        stock += pick.owned;
    }
    // Capped by the stock, as the loop would otherwise never end. A need of 10 with stocks of 2, 5
    // and 9 gives 2, 4 and 4.
    for (std::uint64_t turn = 0, left = std::min<std::uint64_t>(need, stock); left > 0; ++turn) {
        Pick& pick = cells[turn % cells.size()];
        if (pick.used == pick.owned) continue;
        ++pick.used;
        --left;
    }
    // Must come before the cells are emptied below, so that the empty ones end up last.
    std::ranges::stable_sort(cells, std::greater(), &Pick::used);
    std::ranges::replace(cells, 0u, Pick(), &Pick::used);
}

void MaterialPicks::CloseGaps()
{
    std::ranges::stable_partition(cells, [](const Pick& pick) { return pick.code != 0; });
}

bool TakeInOrder(MaterialPicks::Items& stock, std::uint32_t amount, MaterialPicks::Items& taken)
{
    for (auto& [code, count] : stock) {
        // An item that is used up stays in `stock` with count 0 and adds nothing to `taken` later.
        // If the stock is too small, what there was has still been moved.
        const std::uint32_t share = std::min(count, amount);
        if (share != 0) taken.push_back({code, share});
        count -= share;
        amount -= share;
    }
    return amount == 0;
}

bool OwnsAll(const MaterialPicks::Items& items)
{
    return std::ranges::all_of(items, [](const auto& item) { return Owned(item.itemcode) >= item.count; });
}

} // namespace yondel
