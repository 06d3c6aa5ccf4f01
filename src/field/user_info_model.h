#pragma once
#include "core/common.h"

namespace yondel {

/// The player as others see them.
class UserInfoModel : public Model {
public:
    static UserInfoModel& GetInstance() { return GetModel<UserInfoModel>(); }
    std::string Name() const;
    /// Once per frame while connected: tells the server now and then that the player is there.
    void OnUpdateSendUserActiveState();
};

} // namespace yondel
