#pragma once
#include <string>
#include <string_view>

namespace yondel {

/// Compresses plain texts into a short printable form.
namespace Zipper {
/// Characters outside ASCII become "?". Throws when the text is too long.
std::string ZipString(std::string_view text);
/// Throws when the packed text is damaged.
std::string UnzipString(std::string_view packed);
} // namespace Zipper

} // namespace yondel
