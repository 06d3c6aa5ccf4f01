#pragma once
#include "core/common.h"

#include "engine/event.h"

#include <deque>
#include <optional>
#include <string>

namespace yondel {

/// The lines that the field shows one after the other.
class FieldNotificationModel : public Model {
public:
    static FieldNotificationModel& Get() { return GetModel<FieldNotificationModel>(); }

    void Add(const std::string& text);
    /// Call before Add if the same line may already be waiting.
    void RemoveNotificationByText(const std::string& text);
    std::optional<std::string> Pop();
    const std::deque<std::string>& NotificationList() const { return lines; }
    Event<> OnNotificationUpdate;

private:
    std::deque<std::string> lines;
};

} // namespace yondel
