#pragma once
#include "testworld/world_piece.h"

#include <functional>
#include <map>
#include <string>

namespace yondel {

/// The servers say again what they have told last, as if the client had asked twice or the answers were late. Nobody
/// should notice.
class Echo : public WorldPiece {
public:
    explicit Echo(TestWorld& world);
    void Repeat();

    /// All that the player sees or has set in the windows: texts, marks, what is typed and chosen, how far he has
    /// scrolled.
    using Seen = std::map<std::string, std::string>;
    static Seen Look(Scene& scene);
    /// What the last look shows otherwise than the two before, which agree on it; empty when it is the same.
    static std::string Compare(const Seen& first, const Seen& second, const Seen& last);

private:
    std::map<std::uint64_t, std::function<void()>> answers; // the last to each request
};

} // namespace yondel
