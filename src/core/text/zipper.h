#pragma once
#include <string>
#include <string_view>

namespace yondel {

/// Plain texts packed into a short printable form.
namespace Zipper {
/// Only ASCII: anything else throws.
std::string ZipString(std::string_view text);
/// Throws when the text was damaged.
std::string UnzipString(std::string_view packed);
} // namespace Zipper

} // namespace yondel
