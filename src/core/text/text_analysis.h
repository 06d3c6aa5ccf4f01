#pragma once
#include "core/common.h"

#include "engine/numbers.h"

#include <functional>

namespace yondel {

/// Replaces commands in texts, as in "Take </item_name$5> now". A command is a word that begins with "/"; its argument
/// follows a "$".
namespace TextAnalysis {

/// Values from the caller that some of the commands use.
struct OptionalArgs {
    std::uint32_t uintValue = 0;
    bool boolValue = false;
};
using CommandHandler = std::function<std::string(std::string_view word, const OptionalArgs& args)>;

/// Returns the text with its commands replaced. The handler returns words that it doesn't know unchanged.
std::string Analysis(std::string_view text, const OptionalArgs& args, const CommandHandler& handler);
/// Players can't choose a name for which this is true.
bool IsContainAnalysisCommandChars(std::string_view text);

/// The text after the first "$", up to a second one; none without a "$".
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

/// Adds a colour code such as "[FF0000]", which labels understand.
std::string CreateAddWord(std::string_view word, std::string_view color, bool addSpace);
/// Adds a space on each side of the word.
std::string CreateAddWord(std::string_view word);
/// The name of an item in the colour in which texts show it.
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
