/*
 * Keeps for each category the windows that ask for hiding, and calls the reaction when a category
 * goes from no requests to some or back. Register and Unregister only edit the lists; OnUpdate
 * compares each count with `told`, the count it saw last, so a release and a new request between
 * two updates cancel out.
 */
#include "ui/window/temporarily_hide.h"

#include "ui/window/window_base.h"

#include <algorithm>

namespace yondel {

void TemporarilyHideInfo::Register(WindowBase& user, int category)
{
    auto& users = categories[category].users;
    if (std::ranges::find(order, category) == order.end()) order.push_back(category);
    if (std::ranges::find(users, &user, &Ref<WindowBase>::Get) == users.end()) users.emplace_back(&user);
}

void TemporarilyHideInfo::Unregister(WindowBase& user, int category)
{
    if (std::ranges::find(order, category) == order.end()) order.push_back(category);
    std::erase_if(categories[category].users, [&](const auto& registered) { return registered == &user; });
}

int TemporarilyHideInfo::Count(int category)
{
    auto& users = categories[category].users;
    std::erase_if(users, [](const auto& user) { return !user; });
    return static_cast<int>(users.size());
}

void TemporarilyHideInfo::RefreshAll()
{
    for (std::size_t i = 0; i < order.size(); ++i) {
        // Storing the count first keeps the next OnUpdate from reporting the same change again.
        categories[order[i]].told = Count(order[i]);
        Refresh(order[i]);
    }
}

void TemporarilyHideInfo::OnUpdate()
{
    for (std::size_t i = 0; i < order.size(); ++i) {
        const int category = order[i], count = Count(category);
        const int before = std::exchange(categories[category].told, count);
        if ((before == 0) != (count == 0)) reaction(category, count);
    }
}

} // namespace yondel
