#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include <string>

namespace engine {
class Transform;
}

namespace yondel {

/// Something that lives in the field: a character, a yondel, a thing.
class YondelObjectData : public Tracked {
public:
    std::uint32_t ObjectID = 0;
    std::string Name;
    IconData Icon;
    /// So far above its place the interface writes about it.
    float UIHeight() const;
    /// Its body's place, or its own.
    Ref<Transform> CollisionRootTransform() const;
    /// Kept for later, and not seen.
    bool IsInPool() const;
};

} // namespace yondel
