#pragma once
#include "core/common.h"

namespace yondel {

/// The player as others see them.
class UserInfoModel : public Model {
public:
    static UserInfoModel& GetInstance() { return GetModel<UserInfoModel>(); }
    std::string Name() const;
};

} // namespace yondel
