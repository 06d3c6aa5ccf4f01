#include "battle/formations/register.h"

#include "battle/formations/editor/ui_character_cell_team_formation.h"
#include "battle/formations/editor/ui_team_deck_select_window.h"
#include "battle/formations/editor/ui_team_formation.h"
#include "battle/formations/editor/ui_team_formation_button_panel.h"
#include "battle/formations/editor/ui_team_formation_character_list.h"
#include "battle/formations/editor/ui_team_formation_select_window.h"
#include "battle/formations/editor/ui_teamformation_leader_select_window.h"
#include "battle/formations/questions/ui_battle_select_team_window.h"
#include "battle/formations/regulation/ui_regulation_info_window.h"
#include "battle/formations/regulation/ui_regulation_team_formation.h"
#include "battle/formations/ui_battle_power_notification.h"
#include "battle/formations/versus/confirmation_parts.h"
#include "battle/formations/versus/ui_arena_battle_confirmation_window.h"
#include "battle/formations/versus/ui_arena_battle_history_window.h"
#include "battle/formations/versus/ui_user_information_team_window.h"
#include "battle/formations/versus/ui_war_battle_confirmation_window.h"
#include "battle/formations/versus/ui_war_battle_start.h"
#include "battle/formations/views/ui_team_deck_view_cell.h"
#include "battle/formations/views/ui_team_formation_tab.h"
#include "battle/formations/views/ui_team_formation_view_window.h"
#include "characters/cells/ui_height_type_icon.h"
#include "characters/panels/ui_character_info_window.h"
#include "characters/stats/ability_info.h"
#include "colosseum/teams/ui_colosseum_team_formation_cell.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/skills/ui_skill_info.h"
#include "menus/campaigns/ui_campaign_band.h"
#include "modes/arena/arena_widgets.h"
#include "modes/war/ui_war_field_effect_list_cell.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterFormationWindows()
{
    using Index = WindowIndex;
    RegisterFor<UIBattlePowerNotificationWindow, UIBattlePowerNotification, UIBattlePowerNotificationView>(
        Index::BattlePowerNotification);
    RegisterFor<UITeamFormationViewWindow, UITeamFormationViewCell, UISimpleTeamFormationView, UITeamDeckViewCell,
        UITeamFormationList, UITeamFormationCell, UITeamFormationPageButton, UITeamFormationTab>(
        Index::TeamFormationViewWindow);

    RegisterFor<UITeamDeckSelectWindow, UITeamDeckSelectCell, UITeamFormation, UITeamFormationCharacterList,
        UICharacterCellTeamFormation, UITeamFormationButtonPanel, UITeamFormationGuide>(Index::TeamDeckSelectWindow);
    RegisterFor<UITeamformationLeaderSelectWindow, UITeamformationLeaderSelectCell>(
        Index::TeamformationLeaderSelectWindow);
    RegisterFor<UITeamFormationSelectWindow, UITeamFormationSelectCell>(Index::TeamFormationSelectWindow);
    RegisterFor<UITeamFormationUpgradeWindow, UITeamFormationDetailCell>(Index::TeamFormationUpgradeWindow);
    RegisterFor<UIRegulationInfoWindow, UIRegulationWaveContainer, UIRegulationTeamFormation,
        UIRegulationTeamFormationIcon, UIStoryLogRegulationCell>(Index::RegulationInfoWindow);

    RegisterFor<UIBattleNormalSelectTeamWindow, UIBattleSelectTeamButton>(Index::BattleNormalSelectTeamWindow);
    RegisterFor<UIFieldPartyBattleJoinWindow>(Index::FieldPartyBattleJoinWindow);

    RegisterFor<UIArenaBattleConfirmationWindow, UIWarBattleConfirmationBuffCell>(Index::ArenaBattleConfirmationWindow);
    RegisterFor<UIArenaBattleHistoryWindow, UIArenaBattleHistoryContainer, UIArenaBattleHistorySide>(
        Index::ArenaBattleHistoryWindow);
    RegisterFor<UIWarBattleConfirmationWindow, UIWarBattleConfirmationSide>(Index::WarBattleConfirmationWindow);
    RegisterFor<UIWarBattleStart, UIWarBattleStartPlayerInfo>(Index::WarBattleStart);
    RegisterFor<UIUserInformationTeamWindow, UIUserInformationTeamPage, UIUserInformationTeamCell>(
        Index::UserInformationTeamWindow);
}

} // namespace yondel
