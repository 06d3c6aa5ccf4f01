#pragma once
#include <string>

namespace yondel {

/// The text key for a value that the servers name in lower case.
inline std::string KeyNamed(std::string prefix, std::string_view name)
{
    for (const char c : name) prefix += c >= 'a' && c <= 'z' ? char(c - 'a' + 'A') : c;
    return prefix;
}

} // namespace yondel
