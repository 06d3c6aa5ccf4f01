#pragma once
#include "core/common.h"

#include <optional>

namespace yondel {

class AccountModel : public Model {
public:
    static AccountModel& Get() { return GetModel<AccountModel>(); }
    /// The world that was chosen last on this device.
    std::optional<std::uint32_t> SelectedWorldId() const;
    /// Stops a login that is under way, and whatever it waits for.
    void LoginCancel();
};

} // namespace yondel
