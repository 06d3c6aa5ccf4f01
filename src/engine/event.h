#pragma once
#include "engine/tracked.h"

#include <vector>

namespace engine {

/// The part of an event that needs no template: a list of subscribers, replaced as a whole when it changes. So raising
/// an event calls those who were subscribed at that moment.
class EventCore {
public:
    bool Empty() const;
    void Clear() { subscribers = {}; }

protected:
    using Function = void (*)();
    struct Subscriber {
        void* object = nullptr;
        Function function = nullptr;
        std::weak_ptr<const void> life;
        std::shared_ptr<void> closure;
    };
    /// Shared by all calls that iterate over it. Its counter is not atomic, since that would cost more than all the
    /// rest of raising an event: events belong to the main thread.
    class List {
    public:
        List() = default;
        explicit List(std::vector<Subscriber> items) : shared(new Shared{std::move(items)}) {}
        List(const List& other) : shared(other.shared)
        {
            if (shared) ++shared->users;
        }
        List& operator=(List other)
        {
            std::swap(shared, other.shared);
            return *this;
        }
        ~List()
        {
            if (shared && --shared->users == 0) delete shared;
        }
        const Subscriber* begin() const { return shared ? shared->items.data() : nullptr; }
        const Subscriber* end() const { return shared ? shared->items.data() + shared->items.size() : nullptr; }

    private:
        struct Shared {
            const std::vector<Subscriber> items;
            int users = 1;
        };
        Shared* shared = nullptr;
    };
    void AddSubscriber(Subscriber subscriber);
    void RemoveSubscriber(const void* object, Function function);
    void RemoveOwner(const Tracked& owner);
    List subscribers;
};

/// Notifies subscribers. One that has been destroyed is skipped and dropped.
///     chatInput->onSubmit.Add<&UIChatWindow::OnSubmitInput>(*this);
template <class... A> class Event : public EventCore {
public:
    /// The method takes the event's arguments, or none. Added twice, it is called twice.
    template <auto Method, class T> void Add(T& object)
    {
        AddSubscriber({&object, Erase(&CallMethod<Method, T>), object.Life(), nullptr});
    }
    /// Removes the subscription of this method that was added last; without one it does nothing.
    template <auto Method, class T> void Remove(T& object) { RemoveSubscriber(&object, Erase(&CallMethod<Method, T>)); }

    /// The closure stays subscribed as long as its owner lives, or until RemoveAll.
    void Add(const Tracked& owner, std::function<void(A...)> closure)
    {
        auto held = std::make_shared<std::function<void(A...)>>(std::move(closure));
        void* object = held.get();
        AddSubscriber({object, Erase(&CallClosure), owner.Life(), std::move(held)});
    }
    /// Removes every subscription of this owner, methods and closures.
    void RemoveAll(const Tracked& owner) { RemoveOwner(owner); }
    /// Replaces all subscribers by this closure.
    void SetOnly(const Tracked& owner, std::function<void(A...)> closure)
    {
        Clear();
        Add(owner, std::move(closure));
    }

    void operator()(A... arguments) const
    {
        const List list = subscribers;
        for (const Subscriber& subscriber : list) {
            if (!subscriber.life.expired()) [[likely]]
                reinterpret_cast<void (*)(void*, A...)>(subscriber.function)(subscriber.object, arguments...);
        }
    }

private:
    template <class F> static Function Erase(F function) { return reinterpret_cast<Function>(function); }
    template <auto Method, class T> static void CallMethod(void* object, A... arguments)
    {
        if constexpr (std::is_invocable_v<decltype(Method), T&, A...>)
            (static_cast<T*>(object)->*Method)(arguments...);
        else
            (static_cast<T*>(object)->*Method)();
    }
    static void CallClosure(void* closure, A... arguments)
    {
        (*static_cast<std::function<void(A...)>*>(closure))(arguments...);
    }
};

} // namespace engine
