#include "engine/event.h"

#include <algorithm>

namespace engine {

bool EventCore::Empty() const
{
    return !subscribers || std::ranges::all_of(*subscribers, [](const Subscriber& s) { return s.life.expired(); });
}

void EventCore::AddSubscriber(Subscriber subscriber)
{
    auto list = std::make_shared<std::vector<Subscriber>>();
    if (subscribers) {
        list->reserve(subscribers->size() + 1);
        std::ranges::copy_if(*subscribers, std::back_inserter(*list), [](const Subscriber& s) { return !s.life.expired(); });
    }
    list->push_back(std::move(subscriber));
    subscribers = std::move(list);
}

void EventCore::RemoveSubscriber(const void* object, Function function)
{
    if (!subscribers) return;
    auto list = std::make_shared<std::vector<Subscriber>>(*subscribers);
    const auto last = std::find_if(list->rbegin(), list->rend(),
        [&](const Subscriber& s) { return s.object == object && s.function == function; });
    if (last == list->rend()) return;
    list->erase(std::next(last).base());
    subscribers = std::move(list);
}

void EventCore::RemoveOwner(const Tracked& owner)
{
    if (!subscribers) return;
    const auto life = owner.Life();
    auto list = std::make_shared<std::vector<Subscriber>>(*subscribers);
    std::erase_if(*list, [&](const Subscriber& s) { return !s.life.owner_before(life) && !life.owner_before(s.life); });
    subscribers = std::move(list);
}

} // namespace engine
