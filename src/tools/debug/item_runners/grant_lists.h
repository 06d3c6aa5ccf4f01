#pragma once
#include <cstdint>
#include <functional>
#include <string_view>
#include <vector>

namespace yondel {

/// What developers give themselves in one go.
struct GrantLists {
    using Codes = std::vector<std::uint64_t>;

    static Codes StackedItems();
    static Codes Equipment();
    static Codes YondelPartsAndBodies();
    static Codes GetYondelFacilityItemCodes(bool isMaxLevel);
    /// Facilities that no player can have.
    static Codes GetGotItemCodes();
    static Codes DebugItems();
    static Codes GetRuneCodes();
    /// Those of a kind, by the beginning of their code, who can be equipped.
    static Codes GetAllCharacters(std::string_view codeBegins, std::uint32_t rarity);

    /// So many of each; `then` gets how many kinds there were.
    static void Grant(const Codes& codes, std::uint32_t count, std::function<void(std::size_t)> then);
};

} // namespace yondel
