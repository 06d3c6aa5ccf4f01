#pragma once
#include <string>

namespace yondel {

/// A hero that the player owns.
class CharacterInventoryInfo {
public:
    std::string Name() const;
};

} // namespace yondel
