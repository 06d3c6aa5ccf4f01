#pragma once
#include "core/common.h"

#include <string>

namespace yondel {

/// The lines that the field shows one after the other.
class FieldNotificationModel : public Model {
public:
    static FieldNotificationModel& Get() { return GetModel<FieldNotificationModel>(); }

    void Add(const std::string& text);
    void RemoveNotificationByText(const std::string& text);
};

} // namespace yondel
