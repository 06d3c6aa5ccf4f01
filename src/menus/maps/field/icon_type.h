#pragma once

namespace yondel {

/// The kinds of markers on the field map, as icon_kinds.def has them.
enum class MapIconType {
#define ICON(name, ...) name,
#include "menus/maps/field/icon_kinds.def"
#undef ICON
};

} // namespace yondel
