/*
 * Turns a movement type into an icon name and a description key for Show, with one fallback for
 * Ground and unlisted values.
 */
#include "characters/cells/ui_height_type_icon.h"

namespace yondel {

void UIHeightTypeIcon::SetHeightType(HeightType heightType)
{
    if (heightType == HeightType::Flying)
        Show("fly", "DIC_CHARACTER_MENU_HEIGHT_DESCRIPTION_FLY");
    else if (heightType == HeightType::OverRiver)
        Show("ground_2", "DIC_CHARACTER_MENU_HEIGHT_DESCRIPTION_OVER_RIVER");
    else
        Show("ground", "DIC_CHARACTER_MENU_HEIGHT_DESCRIPTION_GROUND");
}

} // namespace yondel
