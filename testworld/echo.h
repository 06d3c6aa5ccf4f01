#pragma once
#include "testworld/world_piece.h"

#include <functional>
#include <map>
#include <string>

namespace yondel {

/// Makes the servers repeat their latest answers, as if the client had asked twice or the answers were late. The player
/// should notice nothing.
class Echo : public WorldPiece {
public:
    explicit Echo(TestWorld& world);
    void Repeat();

    /// All that the player sees or has set in the windows: texts, marks, typed text, choices and scroll positions.
    using Seen = std::map<std::string, std::string>;
    static Seen Look(Scene& scene);
    /// Lists the differences of the last look from the first two, for what is the same in both of these. Empty without
    /// any.
    static std::string Compare(const Seen& first, const Seen& second, const Seen& last);

private:
    std::map<std::uint64_t, std::function<void()>> answers; // the last answer to each request
};

} // namespace yondel
