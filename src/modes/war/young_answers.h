#pragma once
#include "core/game_time.h"
#include <map>

namespace yondel {

/// Answers of the server that are used again for a while, instead of asking anew.
template <class Key, class Value> class YoungAnswers {
public:
    void Keep(const Key& key, Value value, double seconds)
    {
        entries[key] = {std::move(value), GameTime::Now().AddSeconds(seconds)};
    }
    /// None when it has to be asked for.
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
