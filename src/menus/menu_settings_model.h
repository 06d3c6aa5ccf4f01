#pragma once
#include "core/common.h"

namespace yondel {

/// Which menus are open to the player.
class MenuSettingsModel : public Model {
public:
    static MenuSettingsModel& Get() { return GetModel<MenuSettingsModel>(); }
    void OnSetupReceiverCommon();
    void OnRemoveReceiverCommon();
};

} // namespace yondel
