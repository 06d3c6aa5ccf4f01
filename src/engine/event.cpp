/*
 * Changes an event's subscribers by filling a new vector and putting it in place of the old list,
 * so that a call in progress keeps iterating over the list it holds.
 */
#include "engine/event.h"

#include <algorithm>

namespace engine {

bool EventCore::Empty() const
{
    return std::ranges::all_of(subscribers, [](const Subscriber& s) { return s.life.expired(); });
}

void EventCore::AddSubscriber(Subscriber subscriber)
{
    // Expired subscribers are left out here, so they don't pile up in an event that keeps gaining
    // new ones.
    std::vector<Subscriber> items;
    items.reserve(static_cast<std::size_t>(subscribers.end() - subscribers.begin()) + 1);
    std::ranges::copy_if(subscribers, std::back_inserter(items), [](const Subscriber& s) { return !s.life.expired(); });
    items.push_back(std::move(subscriber));
    subscribers = List(std::move(items));
}

void EventCore::RemoveSubscriber(const void* object, Function function)
{
    std::vector<Subscriber> items(subscribers.begin(), subscribers.end());
    const auto last = std::find_if(items.rbegin(), items.rend(),
        [&](const Subscriber& s) { return s.object == object && s.function == function; });
    if (last == items.rend()) return;
    // base() points one past a reverse iterator's element; stepping on with next first makes it
    // point at the element itself.
    items.erase(std::next(last).base());
    subscribers = List(std::move(items));
}

void EventCore::RemoveOwner(const Tracked& owner)
{
    const auto life = owner.Life();
    std::vector<Subscriber> items(subscribers.begin(), subscribers.end());
    // Neither ordered before the other means the same owner, which holds for expired pointers too.
    if (std::erase_if(
            items, [&](const Subscriber& s) { return !s.life.owner_before(life) && !life.owner_before(s.life); }))
        subscribers = List(std::move(items));
}

} // namespace engine
