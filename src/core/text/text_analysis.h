#pragma once
#include "core/common.h"

#include "engine/numbers.h"

#include <functional>

namespace yondel {

/// Commands inside texts, as in "Take </item_name$5> now": a word that begins with "/", and its argument after a "$".
namespace TextAnalysis {

/// What the caller of a text knows about it; only some commands look at it.
struct OptionalArgs {
    std::uint32_t uintValue = 0;
    bool boolValue = false;
};
using CommandHandler = std::function<std::string(std::string_view word, const OptionalArgs& args)>;

/// The text with its commands replaced; a handler gives back the words that it doesn't know.
std::string Analysis(std::string_view text, const OptionalArgs& args, const CommandHandler& handler);
/// Such a name can't be taken by a player.
bool IsContainAnalysisCommandChars(std::string_view text);

/// What stands between the first and the second "$".
std::optional<std::string_view> GetArgs(std::string_view word);
template <class T> T ParseArgs(std::string_view word, T defaultValue)
{
    return Parse<T>(GetArgs(word).value_or("")).value_or(defaultValue);
}
inline std::int32_t ParseArgs_int(std::string_view word, std::int32_t defaultValue)
{
    return ParseArgs(word, defaultValue);
}
inline std::uint32_t ParseArgs_uint(std::string_view word, std::uint32_t defaultValue)
{
    return ParseArgs(word, defaultValue);
}
inline std::uint64_t ParseArgs_ulong(std::string_view word, std::uint64_t defaultValue)
{
    return ParseArgs(word, defaultValue);
}
inline std::optional<std::uint32_t> ParseArgs_uint_nullable(
    std::string_view word, std::optional<std::uint32_t> defaultValue)
{
    const auto value = Parse<std::uint32_t>(GetArgs(word).value_or(""));
    return value ? value : defaultValue;
}
std::string ParseArgs_string(std::string_view word, std::string_view defaultValue);

/// A word in a colour such as "[FF0000]", which the labels understand.
std::string CreateAddWord(std::string_view word, std::string_view color, bool addSpace);
/// With a space on each side.
std::string CreateAddWord(std::string_view word);
/// The name of an item as texts show it.
std::string StringToAnalysisItemName(std::string_view itemName, bool addSpace);
inline std::string StringToAnalysisItemName_AddSpace(std::string_view itemName)
{
    return StringToAnalysisItemName(itemName, true);
}

template <class Item> std::string ItemDataToAnalysisItemName(const Item& item, bool addSpace)
{
    return StringToAnalysisItemName(item.Name, addSpace);
}

} // namespace TextAnalysis
} // namespace yondel
