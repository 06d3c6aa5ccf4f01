/*
 * Keeps the lines first in, first out: Add appends and Pop takes the oldest, or nothing when
 * empty. Adding and removing raise OnNotificationUpdate, removing even without a match; Pop
 * doesn't.
 */
#include "menus/notices/field_notification_model.h"

namespace yondel {

void FieldNotificationModel::Add(const std::string& text)
{
    lines.push_back(text);
    OnNotificationUpdate();
}

void FieldNotificationModel::RemoveNotificationByText(const std::string& text)
{
    std::erase(lines, text);
    OnNotificationUpdate();
}

std::optional<std::string> FieldNotificationModel::Pop()
{
    if (lines.empty()) return std::nullopt;
    std::string first = std::move(lines.front());
    lines.pop_front();
    return first;
}

} // namespace yondel
