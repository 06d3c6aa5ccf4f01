#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace yondel {

/// The scores of world challenges as the player has last seen them. Stored as "code,mine,world,allworld,code,...".
class SeenScores {
public:
    /// A damaged text counts as an empty one.
    explicit SeenScores(std::string_view text);
    /// Stores the score and returns the one stored before.
    std::uint64_t Exchange(std::uint32_t code, std::size_t view, std::uint64_t score);
    std::string Text() const;

private:
    static constexpr std::size_t groupSize = 4;
    std::vector<std::uint64_t> fields;
};

} // namespace yondel
