/*
 * Ties the window classes of arena and war, and the component classes used in them, to their
 * WindowIndex values.
 */
#include "modes/war/register.h"

#include "items/icons/ui_item_data_icon.h"
#include "modes/arena/ui_arena_opponent_window.h"
#include "modes/arena/ui_arena_reward_window.h"
#include "modes/arena/ui_arena_season_result_window.h"
#include "modes/arena/ui_arena_top_menu.h"
#include "modes/war/field/ui_war_field_situation_window.h"
#include "modes/war/history/war_history_windows.h"
#include "modes/war/menu/ui_war_menu_window.h"
#include "modes/war/menu/ui_war_player_list_window.h"
#include "modes/war/menu/ui_war_reward_window.h"
#include "modes/war/results/ui_war_round_result_window.h"
#include "modes/war/results/ui_war_season_result_window.h"
#include "modes/war/ui_war_field_effect_list_window.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterWarAndArena()
{
    using enum WindowIndex;
    // The first class is the window, and the rest are components that go with it. The enumerators
    // can stand here without WindowIndex because the class names differ from them by the UI
    // prefix.
    RegisterFor<UIArenaTopMenu, DefenseDeckPages, UIArenaCharacterCell>(ArenaTopMenu);
    RegisterFor<UIArenaOpponentWindow, UIArenaOpponentContainer, UISimplePlayerGuildInfo>(ArenaOpponentWindow);
    RegisterFor<UIArenaRewardWindow>(ArenaRewardWindow);
    RegisterFor<UIArenaSeasonResultWindow>(ArenaSeasonResultWindow);

    // The field banner is a view without a WindowIndex of its own, so it is registered as a
    // component alone.
    RegisterComponent<UIFieldWarBanner>();
    // WarGroupBanner is named only here, although the player list, the field banner and both
    // result windows are built with it too.
    RegisterFor<UIWarMenuWindow, WarGroupBanner>(WarMenuWindow);
    // UIWarPlayerListCell derives from UIWarFieldEffectListCell, but each of the two is listed by
    // itself.
    RegisterFor<UIWarPlayerListWindow, UIWarPlayerListCell>(WarPlayerListWindow);
    RegisterFor<UIWarRewardWindow>(WarRewardWindow);
    RegisterFor<UIWarFieldEffectListWindow, UIWarFieldEffectListCell, WarDefenderCell>(WarFieldEffectListWindow);
    RegisterFor<UIWarFieldSituationWindow, UIWarFieldSituationMap, WarMapIcon>(WarFieldSituationWindow);
    RegisterFor<UIWarFieldSituationListWindow>(WarFieldSituationListWindow);
    RegisterFor<UIWarHistoryWindow, UIWarHistoryListCell, UIWarHistoryListPlayerCell, UIWarHistoryListCharacterCell>(
        WarHistoryWindow);
    RegisterFor<UIWarHistoryPlayerSelectWindow>(WarHistoryPlayerSelectWindow);
    RegisterFor<UIWarPlayerHistoryWindow>(WarPlayerHistoryWindow);
    RegisterFor<UIWarRoundResultWindow>(WarRoundResultWindow);
    RegisterFor<UIWarSeasonResultWindow, WarSpeciesColumn>(WarSeasonResultWindow);
}

} // namespace yondel
