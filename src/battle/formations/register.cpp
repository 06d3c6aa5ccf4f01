#include "battle/formations/register.h"

#include "battle/formations/ui_battle_power_notification.h"
#include "battle/formations/views/ui_team_formation_tab.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterFormationWindows()
{
    using Index = WindowIndex;
    RegisterFor<UIBattlePowerNotificationWindow, UIBattlePowerNotification, UIBattlePowerNotificationView>(
        Index::BattlePowerNotification);
    RegisterComponent<UITeamFormationTab>();
}

} // namespace yondel
