#pragma once

namespace yondel {

/// The one scene in which the player plays.
class FieldScene {
public:
    /// In an area, or entering one: neither in a battle nor elsewhere.
    static bool IsInArea();
};

} // namespace yondel
