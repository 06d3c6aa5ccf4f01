#pragma once
#include "core/game_time.h"
#include <map>

namespace yondel {

/// A cache of server replies that are reused for a short time.
template <class Key, class Value> class YoungAnswers {
public:
    void Keep(const Key& key, Value value, double seconds)
    {
        entries[key] = {std::move(value), GameTime::Now().AddSeconds(seconds)};
    }
    /// None if the reply is missing or too old, and must be requested.
    const Value* Young(const Key& key) const
    {
        const auto found = entries.find(key);
        return found != entries.end() && GameTime::Now() <= found->second.until ? &found->second.value : nullptr;
    }

private:
    struct Entry {
        Value value;
        GameTime until;
    };
    std::map<Key, Entry> entries;
};

} // namespace yondel
