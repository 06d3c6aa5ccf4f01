#pragma once
#include <cstdint>
#include <string_view>

namespace yondel {

/// Every window of the client.
enum class WindowIndex : std::int32_t {
#define WINDOW(name, path) name,
#include "resources/window_index.def"
#undef WINDOW
    sizeof_Window
};
constexpr int windowCount = static_cast<int>(WindowIndex::sizeof_Window);
constexpr bool IsWindow(WindowIndex index) { return index >= WindowIndex{} && index < WindowIndex::sizeof_Window; }
/// The window's name; empty when `index` isn't a window.
std::string_view NameOf(WindowIndex index);

/// Widgets and effects that are created by id.
enum class ResourceID : std::int32_t {
    None,
#define RESOURCE(name, path) name,
#include "resources/resource_id.def"
#undef RESOURCE
};

} // namespace yondel
