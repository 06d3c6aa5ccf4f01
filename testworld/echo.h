#pragma once
#include "testworld/world_piece.h"

#include <functional>
#include <map>
#include <string>

namespace engine {
class Scene;
}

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
    /// Lists what differs in the last look. Values that already changed between the first two looks are ignored.
    static std::string Compare(const Seen& first, const Seen& second, const Seen& last);

private:
    std::map<std::uint64_t, std::function<void()>> answers; // the last answer to each request
};

} // namespace yondel
