#pragma once
#include "core/yondel_behaviour.h"

#include "engine/graphics/shapes.h"

namespace yondel {

/// Shows a part of its material's texture on a rectangle of the same size.
class UVTileView : public YondelBehaviour {
public:
    /// `textureRect` is in pixels of the texture; y is measured from its upper edge.
    void UpdateQuad(const Rect& textureRect);
};

} // namespace yondel
