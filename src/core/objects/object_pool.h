#pragma once
#include "core/common.h"

#include <cstdint>
#include <deque>
#include <map>

namespace engine {
class SceneObject;
class Transform;
} // namespace engine

namespace yondel {

/// Keeps models of monsters and characters, switched off, for later use. Objects with the same id are interchangeable.
/// The field and the battle each have a pool of their own.
class ObjectPoolManager {
public:
    // an object is still accepted when exactly this many are pooled
    static constexpr std::uint32_t MAX_POOLED_OBJECTS = 15;
    static constexpr std::uint32_t POOLED_OBJECT_TIMEOUT = 60; // seconds

    void InitializeManager(SceneObject& parent);
    void FinalizeManager();
    /// Destroys all pooled objects and removes the pools.
    void ClearPool();
    void CreatePool(std::uint64_t id) { pools[id]; }
    bool IsPoolCreated(std::uint64_t id) const { return pools.contains(id); }
    /// The object that was pooled last, switched on at the scene's origin; none when the pool is empty. Throws without
    /// a pool for this id.
    SceneObject* Spawn(std::uint64_t id);
    /// False when the pool is full or there is none for this id: the caller then destroys the object.
    bool TryRecycle(std::uint64_t id, SceneObject& object);
    /// Destroys objects that have been pooled for too long.
    void OnUpdate();

private:
    struct Waiting {
        Ref<SceneObject> object;
        double since;
    };
    std::map<std::uint64_t, std::deque<Waiting>> pools; // the oldest first
    Ref<Transform> root;
};

namespace Pooling {
/// A queue of items for reuse, the oldest first.
template <class T> class ObjectPool {
public:
    int Count() const { return static_cast<int>(objects.size()); }
    /// Throws when the pool is empty.
    T Get()
    {
        if (objects.empty()) throw Error(ErrorKind::OutOfRange, "the pool is empty");
        T item = std::move(objects.front());
        objects.pop_front();
        return item;
    }
    void Put(T item) { objects.push_back(std::move(item)); }
    auto begin() const { return objects.begin(); }
    auto end() const { return objects.end(); }

private:
    std::deque<T> objects;
};
} // namespace Pooling

} // namespace yondel
