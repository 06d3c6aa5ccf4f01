/*
 * Registers the campaign's UI classes in one function. Each RegisterFor call names the classes
 * that belong to one window index, the window's own class together with the cells and smaller
 * parts it needs. The team editor's part is registered at the end without an index. A class added
 * to one of these windows belongs in that window's call.
 */
#include "modes/enigma/register.h"

#include "battle/formations/regulation/ui_regulation_team_formation_icon.h"
#include "items/icons/ui_item_data_icon.h"
#include "menus/dungeons/ui_enigma_effective_info.h"
#include "modes/enigma/field/order_views.h"
#include "modes/enigma/field/passive_cells.h"
#include "modes/enigma/field/ui_enigma_field_detail_window.h"
#include "modes/enigma/history/ui_enigma_history_map.h"
#include "modes/enigma/history/ui_enigma_top_history.h"
#include "modes/enigma/menu/information_windows.h"
#include "modes/enigma/menu/reward_windows.h"
#include "modes/enigma/menu/ui_enigma_top_menu.h"
#include "modes/enigma/ui_enigma_team_formation.h"
#include "modes/shared/ranking_list.h"
#include "modes/shared/reward_ladder.h"
#include "social/guild/history/ui_guild_history.h"
#include "ui/motion/running_numbers.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterEnigma()
{
    using enum WindowIndex;
    RegisterFor<UIEnigmaTopMenu, UIEnigmaTopMenuInformationCell, UIEnigmaSeasonTime>(EnigmaMenuWindow);
    // The history window takes its map, icons and both kinds of cell in the same call.
    RegisterFor<UIEnigmaTopHistory, UIEnigmaHistoryMap, EnigmaHistoryIcon, UIEnigmaHistoryLogCell,
        UIEnigmaHistoryAccountCell>(EnigmaMenuHistory);
    RegisterFor<UIEnigmaRankingWindow>(EnigmaRankingWindow);
    RegisterFor<UIEnigmaRewardWindow, UIEnigmaStanding>(EnigmaRewardWindow);
    RegisterFor<UIEnigmaSeasonResultWindow>(EnigmaSeasonResultWindow);
    RegisterFor<UIEnigmaEnemyInformationWindow, UIEnigmaEnemyInformationCell>(EnigmaEnemyInformationWindow);
    RegisterFor<UIEnigmaBoardWindow>(EnigmaBoard);
    RegisterFor<UIEnigmaOrderListWindow, UIEnigmaOrderCell, UIEnigmaOrderFeed, UIEnigmaPassiveInfo>(
        EnigmaOrderListWindow);
    RegisterFor<UIEnigmaFieldDetailWindow, UIEnigmaFieldDetailMemberCell, UIEnigmaBuffCell, UIEnigmaMediumBossInfoCell>(
        EnigmaFieldDetailWindow);
    // No window index here: this part works within the team editor and closes CharacterWindow, not
    // a window of its own.
    RegisterComponent<UIEnigmaTeamFormation>();
}

} // namespace yondel
