/*
 * Ties an icon to a map target and hides it again on Clear or when disabled.
 */
#include "story/chapters/ui_field_map_story_start_icon.h"

#include "ui/widgets.h"

namespace yondel {

void UIFieldMapStoryStartIcon::Setup(Transform& target, std::uint32_t iconCode, std::uint32_t iconType)
{
    object.SetActive(true);
    icon->Set(IconData{.type = iconType, .code = iconCode != 0 ? iconCode : UIIconSettings::cEmptyIconCode});
    isEmpty = false;
    targetTrasform = &target;
}

void UIFieldMapStoryStartIcon::Clear()
{
    // Marked empty first, so a Clear from OnDisable during the deactivation below returns here.
    if (std::exchange(isEmpty, true)) return;
    if (icon) icon->Clear();
    object.SetActive(false);
}

} // namespace yondel
