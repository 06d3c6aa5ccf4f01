/*
 * Parks unused scene objects below a root object of its own and hands them out again by id.
 * TryRecycle appends to the end of a pool and Spawn takes from there, while OnUpdate removes
 * outdated objects from the front. InitializeManager has to come first, as it creates the root.
 * Other code may destroy or activate a parked object at any time, so its state is checked before
 * it is used.
 */
#include "core/objects/object_pool.h"

#include "engine/scene.h"

namespace yondel {

void ObjectPoolManager::InitializeManager(SceneObject& parent)
{
    pools.clear();
    root = &parent.GetScene().Create("ObjectPoolManager", &parent.transform).transform;
}

void ObjectPoolManager::FinalizeManager()
{
    ClearPool();
    if (root) root->object.GetScene().Destroy(&root->object);
}

void ObjectPoolManager::ClearPool()
{
    // The pools are taken out of the member first, so it is already empty while the objects are
    // destroyed.
    for (const auto& [id, pool] : std::exchange(pools, {}))
        for (const Waiting& waiting : pool)
            if (waiting.object) waiting.object->GetScene().Destroy(waiting.object.Get());
}

SceneObject* ObjectPoolManager::Spawn(std::uint64_t id)
{
    const auto found = pools.find(id);
    if (found == pools.end()) throw Error(ErrorKind::MissingKey, "no pool " + std::to_string(id));
    while (!found->second.empty()) {
        const Ref<SceneObject> object = found->second.back().object;
        found->second.pop_back();
        if (!object) continue; // other code has destroyed it
        // Without a parent, the local values set next are the place in the world. Activation comes
        // last, so handlers find the object in its final place.
        object->transform.SetParent(nullptr);
        object->transform.SetLocalPosition(Vec3(0));
        object->transform.SetLocalRotation(noTurn);
        object->SetActive(true);
        return object.Get();
    }
    return nullptr;
}

bool ObjectPoolManager::TryRecycle(std::uint64_t id, SceneObject& object)
{
    const auto found = pools.find(id);
    std::size_t count = 0;
    // The limit applies to all pools together, not to each id.
    for (const auto& [other, pool] : pools) count += pool.size();
    if (found == pools.end() || count > MAX_POOLED_OBJECTS) return false;
    found->second.push_back({&object, object.GetScene().time.now});
    object.transform.SetParent(root.Get());
    object.SetActive(false);
    return true;
}

void ObjectPoolManager::OnUpdate()
{
    if (!root) return;
    Scene& scene = root->object.GetScene();
    for (auto& [id, pool] : pools) {
        while (!pool.empty()) {
            // A copy of the entry, since the object is still needed after the entry has been
            // popped.
            const auto [object, since] = pool.front();
            const bool reactivated = object && object->ActiveSelf(); // other code has activated the object and uses it
            // The oldest is in front, so the first object still within its time ends the search.
            // One pooled at 10 stays up to and including 70.
            if (object && !reactivated && scene.time.now <= since + POOLED_OBJECT_TIMEOUT) break;
            pool.pop_front();
            if (reactivated) break;
            scene.Destroy(object.Get());
        }
    }
}

} // namespace yondel
