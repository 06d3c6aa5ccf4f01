#pragma once
#include "engine/text.h"

namespace engine {

/// The names of an enumeration's members as data write them. ReadName beside the enumeration makes them known to all
/// readers:
///     constexpr EnumName<Light> lightNames[] = {{Light::Flat, "Flat"}, {Light::Skybox, "Skybox"}};
///     inline bool ReadName(std::string_view name, Light& light) { return FindName(lightNames, name, light); }
template <class T> struct EnumName {
    T member;
    std::string_view name;
};

/// Ignores upper and lower case. An unknown name leaves `member` unchanged.
template <class T, std::size_t Count> bool FindName(const EnumName<T> (&names)[Count], std::string_view name, T& member)
{
    for (const EnumName<T>& one : names) {
        if (!EqualIgnoringCase(one.name, name)) continue;
        member = one.member;
        return true;
    }
    return false;
}

/// The member's name in data; empty for a value that is no member.
template <class T, std::size_t Count> constexpr std::string_view NameOf(const EnumName<T> (&names)[Count], T member)
{
    for (const EnumName<T>& one : names)
        if (one.member == member) return one.name;
    return {};
}

} // namespace engine
