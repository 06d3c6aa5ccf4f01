#pragma once
#include "core/common.h"

#include "engine/ui/ui_widget.h"

namespace yondel {

/// Five qualities as a filled shape over a web: one axis for each, the first one upwards, the others clockwise.
class UIYondelBattleRadarChart final : public UIWidget {
public:
    static constexpr int params_count = 5;
    using Values = std::array<float, params_count>; // from 0 to 1
    void Setup(const Values& newValues);

private:
    void Draw(DrawList& list, const Brush& brush, const engine::Color& tint) const override;
    /// The corner on each axis, with these shares of the chart's radius.
    std::array<Vec2, params_count> Corners(const Values& shares) const;

    Values values{};
};

} // namespace yondel
