#pragma once
#include "core/common.h"

#include "engine/scene_object.h"

#include <array>

namespace yondel {

/// Finished models of monsters, gimmicks and NPCs. It owns them, and hands out clones.
class CharacterObjectCache {
    using uint = std::uint32_t;

public:
    /// False, and the object is not taken, when there is one for this key.
    bool Register(uint type, uint category, uint variation, SceneObject& object);
    bool IsCached(uint type, uint category, uint variation) const;
    /// A new clone, or none.
    SceneObject* Get(uint type, uint category, uint variation);
    void ClearCache() { ClearOldCache(static_cast<int>(cacheObjects.size())); }
    /// So many of those that were asked for longest ago.
    void ClearOldCache(int count);

private:
    struct CacheInfo {
        std::array<uint, 3> key;
        Ref<SceneObject> gameObject;
    };
    std::vector<CacheInfo>::const_iterator Find(std::array<uint, 3> key) const;
    std::vector<CacheInfo> cacheObjects; // the last used last
};

} // namespace yondel
