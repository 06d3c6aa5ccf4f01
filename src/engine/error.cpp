#include "engine/error.h"

#include <cstdlib>
#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <memory>

namespace engine {

Error::Error(ErrorKind kind, const std::string& text) : std::runtime_error(text), kind(kind)
{
#ifndef NDEBUG
    backtrace(callers.data(), static_cast<int>(callers.size()));
#endif
}

std::string Error::Place() const
{
    constexpr int shown = 10;
    std::string place;
    int count = 0;
    for (void* caller : callers) {
        Dl_info function;
        if (!caller || count == shown || !dladdr(caller, &function) || !function.dli_sname) continue;
        const std::unique_ptr<char, decltype(&std::free)> name(
            abi::__cxa_demangle(function.dli_sname, nullptr, nullptr, nullptr), &std::free);
        const std::string text = name ? name.get() : function.dli_sname;
        // Leaves out stack frames of the standard library and of Error itself, which say nothing about the error's
        // origin.
        if (text.find("std::") < text.find('(') || text.starts_with("engine::Error::")) continue;
        place += (count++ ? " < " : "") + text.substr(0, text.find('('));
    }
    return place;
}

} // namespace engine
