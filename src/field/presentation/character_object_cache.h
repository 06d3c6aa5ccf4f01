#pragma once
#include "core/common.h"

#include "engine/scene_object.h"

#include <array>

namespace yondel {

/// Owns finished models of monsters, gimmicks and NPCs, and returns clones of them.
class CharacterObjectCache {
    using uint = std::uint32_t;

public:
    /// Returns false if there is a model with this key. The caller then still owns the object.
    bool Register(uint type, uint category, uint variation, SceneObject& object);
    bool IsCached(uint type, uint category, uint variation) const;
    /// Returns a new clone, or null.
    SceneObject* Get(uint type, uint category, uint variation);
    void ClearCache() { ClearOldCache(static_cast<int>(cacheObjects.size())); }
    /// Destroys the `count` models that were last requested the longest time ago.
    void ClearOldCache(int count);

private:
    struct CacheInfo {
        std::array<uint, 3> key;
        Ref<SceneObject> gameObject;
    };
    std::vector<CacheInfo>::const_iterator Find(std::array<uint, 3> key) const;
    std::vector<CacheInfo> cacheObjects; // the most recently used model is last
};

} // namespace yondel
