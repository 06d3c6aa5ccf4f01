#pragma once
#include "masterdata/types.h"

#include "engine/text.h"

#include <string>
#include <string_view>

namespace yondel {

using masterdata::Table;

/// The texts shown to the player, by key ("DIC_..."). They come from the master data and, until that is loaded, from a
/// smaller table in the client. Texts that no server provides are in the client's "ClientTexts", which is always
/// searched last.
struct StringTableHelper {
    static void LoadDefaultStringTable();
    /// For a missing key, returns a text that names the key, or an empty one when `errorIndication` is off or the
    /// master data isn't loaded yet.
    static std::string Get(std::string_view key, bool errorIndication = true);
    /// Like Get, with the placeholders filled in: StringTableHelper::Format("DIC_GUILD_POINT_GET", points).
    template <class... A> static std::string Format(std::string_view key, const A&... arguments)
    {
        return engine::Format(Get(key), arguments...);
    }
    static const Table<std::string_view, std::string_view>& GetStringDic();
};

/// The text of a key. With values, its placeholders are filled in: TextOf("DIC_GUILD_POINT_GET", points).
template <class... A> std::string TextOf(std::string_view key, const A&... values)
{
    if constexpr (sizeof...(A) == 0)
        return StringTableHelper::Get(key);
    else
        return StringTableHelper::Format(key, values...);
}

/// Looks up the text of one key each time it is read.
class StringDataCache {
public:
    explicit StringDataCache(std::string key) : key(std::move(key)) {}
    const std::string& Key() const { return key; }
    std::string Text() const { return StringTableHelper::Get(key); }
    void Clear() {} // no text is cached

private:
    std::string key;
};

} // namespace yondel
