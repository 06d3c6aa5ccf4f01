#pragma once
#include "masterdata/types.h"

#include "engine/text.h"

#include <string>
#include <string_view>

namespace yondel {

using masterdata::Table;

/// The texts that the player reads, by key ("DIC_..."): those of the master data, and before that is loaded a smaller
/// table that comes with the client. What no server has a text for is in a third, "ClientTexts", which always counts.
struct StringTableHelper {
    static void LoadDefaultStringTable();
    /// A missing key answers a text that names it, or an empty one when `errorIndication` is off or only the smaller
    /// table is there.
    static std::string Get(std::string_view key, bool errorIndication = true);
    /// The same with its places filled in: StringTableHelper::Format("DIC_GUILD_POINT_GET", points).
    template <class... A> static std::string Format(std::string_view key, const A&... arguments)
    {
        return engine::Format(Get(key), arguments...);
    }
    static const Table<std::string_view, std::string_view>& GetStringDic();
};

/// The text of a key, with its places filled in when there are values: TextOf("DIC_GUILD_POINT_GET", points).
template <class... A> std::string TextOf(std::string_view key, const A&... values)
{
    if constexpr (sizeof...(A) == 0)
        return StringTableHelper::Get(key);
    else
        return StringTableHelper::Format(key, values...);
}

/// The text of one key as it is now.
class StringDataCache {
public:
    explicit StringDataCache(std::string key) : key(std::move(key)) {}
    const std::string& Key() const { return key; }
    std::string Text() const { return StringTableHelper::Get(key); }
    void Clear() {} // nothing is kept that could be out of date

private:
    std::string key;
};

} // namespace yondel
