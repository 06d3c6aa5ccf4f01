#pragma once
#include <algorithm>
#include <cstdint>
#include <optional>
#include <vector>

namespace yondel {

/// One cell of a grid in which each species has a row with its heading, followed by its entries. Empty cells fill up
/// the rows.
template <class T> struct SpeciesPlace {
    std::optional<std::int32_t> heading{};
    std::optional<T> entry{};
};

/// The species keep the order of their first entries. `keepsGap` leaves at least one empty cell after each species, if
/// need be in a row of its own.
template <class T, class SpeciesOf> std::vector<SpeciesPlace<T>> SpeciesGrid(
    const std::vector<T>& entries, SpeciesOf speciesOf, int columnCount, bool keepsGap)
{
    const auto columns = static_cast<std::size_t>(std::max(columnCount, 1));
    std::vector<std::int32_t> allSpecies;
    for (const T& entry : entries)
        if (std::ranges::count(allSpecies, speciesOf(entry)) == 0) allSpecies.push_back(speciesOf(entry));

    std::vector<SpeciesPlace<T>> places;
    const auto endRow = [&] { places.resize((places.size() + columns - 1) / columns * columns); };
    for (const std::int32_t species : allSpecies) {
        places.push_back({.heading = species});
        endRow();
        for (const T& entry : entries)
            if (speciesOf(entry) == species) places.push_back({.entry = entry});
        if (keepsGap) places.emplace_back();
        endRow();
    }
    return places;
}

} // namespace yondel
