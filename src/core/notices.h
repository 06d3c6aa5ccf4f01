#pragma once
#include "engine/event.h"
#include "engine/log.h"

#include <functional>
#include <utility>
#include <vector>

namespace yondel {

/// What listeners are to be told about a message. They are told once it has been taken over whole, so that one that
/// fails loses neither what the message brought nor the notices after it.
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
