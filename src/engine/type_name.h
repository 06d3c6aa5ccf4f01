#pragma once
#include <string_view>

namespace engine {

/// The name of a class as it is written, without its namespaces: "MailModel".
template <class T> constexpr std::string_view TypeName()
{
    std::string_view name = __PRETTY_FUNCTION__; // "... TypeName() [T = yondel::MailModel]"
    name.remove_suffix(1);
    name.remove_prefix(name.find(" = ") + 3);
    const auto scope = name.substr(0, name.find('<')).rfind("::");
    return scope == std::string_view::npos ? name : name.substr(scope + 2);
}

} // namespace engine
