#pragma once
#include <cstdint>
#include <functional>
#include <string_view>
#include <vector>

namespace yondel {

/// The lists of items that developers can give themselves at once.
struct GrantLists {
    using Codes = std::vector<std::uint64_t>;

    static Codes StackedItems();
    static Codes Equipment();
    static Codes YondelPartsAndBodies();
    static Codes GetYondelFacilityItemCodes(bool isMaxLevel);
    /// Facilities that players can't get.
    static Codes GetGotItemCodes();
    static Codes DebugItems();
    static Codes GetRuneCodes();
    /// Characters of this rarity whose code begins with `codeBegins` and whose default equipment exists.
    static Codes GetAllCharacters(std::string_view codeBegins, std::uint32_t rarity);

    /// Gives `count` of each item; `then` gets the number of different items.
    static void Grant(const Codes& codes, std::uint32_t count, std::function<void(std::size_t)> then);
};

} // namespace yondel
