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

/// Models of monsters and characters that wait, switched off, to be shown again. Any object of one id can stand in for
/// any other of it. Field and battle each own one.
class ObjectPoolManager {
public:
    static constexpr std::uint32_t MAX_POOLED_OBJECTS = 15;    // with so many waiting, one more is still taken
    static constexpr std::uint32_t POOLED_OBJECT_TIMEOUT = 60; // seconds

    void InitializeManager(SceneObject& parent);
    void FinalizeManager();
    /// Destroys all that waits and forgets the ids.
    void ClearPool();
    void CreatePool(std::uint64_t id) { pools[id]; }
    bool IsPoolCreated(std::uint64_t id) const { return pools.contains(id); }
    /// The object that came last, switched on at the scene's origin; none when no one waits. The id must have a pool.
    SceneObject* Spawn(std::uint64_t id);
    /// False when there is no room or no pool: the caller then destroys the object.
    bool TryRecycle(std::uint64_t id, SceneObject& object);
    /// Destroys what has waited too long.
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
/// Items to use again, the oldest first.
template <class T> class ObjectPool {
public:
    int Count() const { return static_cast<int>(objects.size()); }
    /// There must be one.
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
