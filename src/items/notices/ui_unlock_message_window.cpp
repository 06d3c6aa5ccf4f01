/*
 * Fills the unlock window with the caller's name and message and the facility's own description;
 * the icon is optional and skipped when unset.
 */
#include "items/notices/ui_unlock_message_window.h"

#include "ui/widgets.h"

namespace yondel {

void UIUnlockMessageWindow::Set(const YondelFacilityData& itemData, const std::string& name, const std::string& text)
{
    if (icon) icon->Setup(itemData);
    UIUtility::SetLabelText(nameLabel, name);
    UIUtility::SetLabelText(messageLabel, text);
    UIUtility::SetLabelText(itemDetailLabel, std::string(itemData.description));
}

} // namespace yondel
