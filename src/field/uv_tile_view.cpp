/*
 * Defines UpdateQuad, which ignores its rectangle and consists of NOT_BUILT_YET.
 */
#include "field/uv_tile_view.h"

#include "engine/log.h"

namespace yondel {

void UVTileView::UpdateQuad(const Rect&) { NOT_BUILT_YET(); }

} // namespace yondel
