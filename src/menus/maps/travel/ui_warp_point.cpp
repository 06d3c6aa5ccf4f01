/*
 * Writes a marker's name and marks the selection through the colour of the label's effect, blue or
 * black.
 */
#include "menus/maps/travel/ui_warp_point.h"

#include "ui/widgets.h"

namespace yondel {

void UIWarpPoint::SetUp(std::string_view pointName) { nameLabel->SetText(std::string(pointName)); }

void UIWarpPoint::SetSelectedWarpPoint(bool isSelected)
{
    nameLabel->SetEffectColor(isSelected ? Color::OfBytes(0, 110, 255) : Color::OfBytes(0, 0, 0));
}

} // namespace yondel
