#pragma once
#include "core/common.h"

#include "engine/ui/ui_scroll_view.h"

namespace yondel {

/// A map can be dragged until its edge is a quarter of the view from the middle, so that all of it can be looked at.
class UIMapScrollView final : public UIScrollView {
public:
    void OnCreate() override;
    /// Applies the limit at once, after the content has changed.
    void ExpandRestrictWithinBounds();
    Vec2 CalculateConstrainOffset(Vec2 min, Vec2 max) const;
    /// Brings a point of the content to the middle.
    void CenterOn(Vec2 point);
};

} // namespace yondel
