#pragma once
#include "engine/event.h"
#include "engine/log.h"

#include <functional>
#include <utility>
#include <vector>

namespace yondel {

/// Collects the events that a message causes and raises them once the message has been processed completely. So a
/// listener that fails loses neither the message's data nor the events after it.
class Notices {
public:
    template <class... A, class... V> void Add(const engine::Event<A...>& event, V... values)
    {
        if (event.Empty()) return;
        calls.push_back([&event, ... values = std::move(values)] { event(values...); });
    }
    void Tell() const
    {
        for (const auto& call : calls) engine::Guard("a notice", call);
    }

private:
    std::vector<std::function<void()>> calls;
};

} // namespace yondel
