/*
 * Keeps models under a key of three numbers and hands out clones, so the stored model stays
 * unchanged. The list runs from the least to the most recently used: Register and Get put an entry
 * at the end, and ClearOldCache destroys from the front.
 */
#include "field/presentation/character_object_cache.h"

#include "engine/scene.h"

namespace yondel {

std::vector<CharacterObjectCache::CacheInfo>::const_iterator CharacterObjectCache::Find(std::array<uint, 3> key) const
{
    // Entries whose object has been destroyed don't count, so their key can be registered again.
    return std::ranges::find_if(
        cacheObjects, [&](const CacheInfo& info) { return info.key == key && info.gameObject; });
}

bool CharacterObjectCache::IsCached(uint type, uint category, uint variation) const
{
    return Find({type, category, variation}) != cacheObjects.end();
}

bool CharacterObjectCache::Register(uint type, uint category, uint variation, SceneObject& object)
{
    if (IsCached(type, category, variation)) return false;
    cacheObjects.push_back({{type, category, variation}, &object});
    return true;
}

SceneObject* CharacterObjectCache::Get(uint type, uint category, uint variation)
{
    const auto found = Find({type, category, variation});
    if (found == cacheObjects.end()) return nullptr;
    // Copied first, because erasing makes `found` invalid.
    const CacheInfo info = *found;
    cacheObjects.erase(found);
    cacheObjects.push_back(info);
    return &info.gameObject->GetScene().Clone(*info.gameObject);
}

void CharacterObjectCache::ClearOldCache(int count)
{
    for (; count > 0 && !cacheObjects.empty(); --count) {
        // An entry whose object is already gone still uses up one of `count`.
        if (SceneObject* model = cacheObjects.front().gameObject.Get()) model->GetScene().Destroy(model);
        cacheObjects.erase(cacheObjects.begin());
    }
}

} // namespace yondel
