/*
 * Ties each window index of the colosseum to the classes that belong to it, in one run of
 * RegisterFor calls that keeps no state here. An entry names a window's class and, for the larger
 * windows, the classes of the parts and cells inside it. Code elsewhere opens windows by class but
 * closes and deletes them by index, so both must stay paired as they are here.
 */
#include "colosseum/menus/register.h"

#include "colosseum/menus/colosseum_stamina.h"
#include "colosseum/menus/colosseum_tutorials.h"
#include "colosseum/menus/guild_colosseum_windows.h"
#include "colosseum/menus/matching/duel_room_windows.h"
#include "colosseum/menus/matching/matching_windows.h"
#include "colosseum/menus/notices/ui_field_duel_held_notification.h"
#include "colosseum/menus/rank_class_view.h"
#include "colosseum/menus/rankings/ui_bp_ranking_window.h"
#include "colosseum/menus/rankings/ui_colosseum_ranking_reward.h"
#include "colosseum/menus/rankings/ui_colosseum_season_reward.h"
#include "colosseum/menus/stamina_windows.h"
#include "colosseum/menus/ui_colosseum_container_menu_top.h"
#include "colosseum/menus/ui_colosseum_menu.h"
#include "colosseum/menus/ui_colosseum_popup_menu_window.h"
#include "colosseum/menus/ui_help_window.h"
#include "colosseum/teams/colosseum_deck_pages.h"
#include "colosseum/teams/ui_colosseum_input_name_menu.h"
#include "colosseum/teams/ui_colosseum_team_formation.h"
#include "colosseum/teams/ui_colosseum_team_formation_character_list.h"
#include "colosseum/teams/ui_colosseum_team_formation_list.h"
#include "ui/widgets.h"
#include "ui/window/window_generator.h"

namespace yondel {

void RegisterColosseumMenus()
{
    using enum WindowIndex;
    RegisterFor<UIColosseumPopupMenuWindow, UIFieldDuelHeldNotification>(ColosseumPopupMenuWindow);
    // The parts listed after UIColosseumMenu include the types of its own fields, such as menuTop,
    // decks and stamina. RankClassView is also a field of both reward windows, whose entries below
    // do not repeat it.
    RegisterFor<UIColosseumMenu, UIColosseumContainerMenuTop, ColosseumStaminaView, RankClassView,
        ColosseumRankingPanel, ColosseumDeckPages, ColosseumDeckPage, UIColosseumCharacterCell>(ColosseumMenu);
    // The name entry and the whole team formation, down to its cells, share this one index.
    RegisterFor<UIColosseumInputNameMenu, UIColosseumTeamFormation, UIColosseumTeamFormationList,
        UIColosseumTeamFormationCell, UIColosseumTeamFormationCharacterList>(ColosseumNameInputMenu);
    // UIColosseumMenu::InitOpen asks whether this index is active before it starts the menu's
    // tutorial.
    RegisterFor<UIColosseumMenuTutorial>(TutorialMenuColosseum);
    RegisterFor<UITutorialDuel>(TutorialDuel);
    RegisterFor<UIHelpWindow>(HelpWindow);
    RegisterFor<UIColosseumStaminaShortageWindow>(ColosseumStaminaShortageWindow);
    RegisterFor<UIColosseumStaminaRecoveryWindow>(ColosseumStaminaRecoveryWindow);
    RegisterFor<UIGuildColosseumMenuWindow>(GuildColosseumMenuWindow);
    RegisterFor<UIGuildColosseumSettingWindow, TowerRankStepper>(GuildColosseumSettingWindow);

    RegisterFor<UIColosseumMatchingWindow>(ColosseumMatchingWindow);
    RegisterFor<UIColosseumConfirmDuelRoomWindow>(ColosseumConfirmDuelRoomWindow);
    RegisterFor<UIColosseumCreateDuelRoomWindow>(ColosseumCreateDuelRoomWindow);
    RegisterFor<UIColosseumJoinDuelRoomWindow>(ColosseumJoinDuelRoomWindow);
    RegisterFor<UIColosseumWaitDuelRoomWindow>(ColosseumWaitDuelRoomWindow);

    RegisterFor<UIColosseumEventRankingWindow, ColosseumRankingList>(ColosseumEventRankingWindow);
    RegisterFor<UIColosseumRankingReward>(WindowIndex::ColosseumRankingReward);
    // OnClickClose of this window deletes it by the same index, so the two must agree.
    RegisterFor<UIColosseumSeasonReward>(ColosseumSeasonReward);
    RegisterFor<UIBPRankingWindow>(BPRankingWindow);
}

} // namespace yondel
