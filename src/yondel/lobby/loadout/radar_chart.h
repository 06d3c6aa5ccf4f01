#pragma once
#include "core/common.h"

#include "engine/ui/ui_widget.h"

namespace yondel {

/// Shows five values as a filled shape over a web. The first axis points upwards, the others follow clockwise.
class UIYondelBattleRadarChart final : public UIWidget {
public:
    static constexpr int params_count = 5;
    using Values = std::array<float, params_count>; // from 0 to 1
    void Setup(const Values& newValues);

private:
    void Draw(DrawList& list, const Brush& brush, const engine::Color& tint) const override;
    /// The points on the axes at these shares of the chart's radius.
    std::array<Vec2, params_count> Corners(const Values& shares) const;

    Values values{};
};

} // namespace yondel
