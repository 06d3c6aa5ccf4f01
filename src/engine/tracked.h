#pragma once
#include "engine/error.h"

#include <cstddef>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

namespace engine {

/// Base of every object that a Ref can refer to: scene objects, components, models, windows.
class Tracked {
public:
    Tracked() = default;
    Tracked(const Tracked&) {}
    Tracked& operator=(const Tracked&) { return *this; }
    /// Expires when this object is destroyed, or after EndLife.
    std::weak_ptr<const void> Life() const
    {
        if (!life && !ended) life = std::make_shared<char>();
        return life;
    }

protected:
    ~Tracked() = default;
    void EndLife()
    {
        ended = true;
        life.reset();
    }

private:
    mutable std::shared_ptr<const void> life;
    bool ended = false;
};

/// Weak handle: reads as none as soon as its object is destroyed. The only way to keep an object over a frame.
template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object(object)
    {
        if (object) life = object->Life();
    }
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get()))
    {
    }
    T* Get() const { return life.expired() ? nullptr : object; }
    T* operator->() const { return &**this; }
    T& operator*() const
    {
        if (T* alive = Get()) return *alive;
        throw Error(ErrorKind::None, "use of an object that is none");
    }
    explicit operator bool() const { return Get() != nullptr; }
    /// Whether this was ever set, also when the object has been destroyed since.
    bool WasSet() const { return object != nullptr; }
    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }

private:
    T* object = nullptr;
    std::weak_ptr<const void> life;
};

/// Wraps a callback handed to a load, a dialog or a request: it does nothing once its owner is gone.
template <class F> auto WhileAlive(const Tracked& owner, F callback)
{
    return [life = owner.Life(), callback = std::move(callback)]<class... A>(A&&... arguments) mutable {
        if (!life.expired()) callback(std::forward<A>(arguments)...);
    };
}

} // namespace engine
