/*
 * Ties the component classes of the colosseum's battle and replay screens to the resource or
 * window that they belong to. Small widgets that go with single characters are filed under a
 * ResourceID, whole screens under a WindowIndex. A screen's parts are listed in the same call as
 * the screen itself, so a new part belongs in the list of the window that contains it.
 */
#include "colosseum/battle/register.h"

#include "colosseum/battle/ui_colosseum_map_info_window.h"
#include "colosseum/battle/ui_colosseum_npc_enemy_info_window.h"
#include "colosseum/hud/battle_signs.h"
#include "colosseum/hud/camera_controls.h"
#include "colosseum/hud/head_ups.h"
#include "colosseum/hud/replay_controls.h"
#include "colosseum/hud/ui_colosseum_battle_end_message.h"
#include "colosseum/hud/ui_colosseum_battle_main_online.h"
#include "colosseum/hud/ui_colosseum_battle_tutorial.h"
#include "colosseum/hud/ui_colosseum_before_start.h"
#include "colosseum/hud/ui_colosseum_cards_controller.h"
#include "colosseum/hud/ui_colosseum_chat_stamp.h"
#include "colosseum/hud/ui_colosseum_elixir_gauge_online.h"
#include "colosseum/hud/ui_colosseum_player_info.h"
#include "colosseum/hud/ui_colosseum_timer_controller_online.h"
#include "colosseum/offline/ui_colosseum_battle_main.h"
#include "colosseum/replays/guild_history_replay_cells.h"
#include "colosseum/replays/ui_colosseum_progress_bar_window.h"
#include "colosseum/replays/ui_colosseum_replay_menu.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"
#include "ui/window/window_generator.h"

namespace yondel {

void RegisterColosseumBattle()
{
    RegisterFor<UIColosseumCharacterName>(ResourceID::ColosseumCharacterName);
    RegisterFor<UIColosseumCharacterTimer>(ResourceID::ColosseumCharacterTimer);

    using enum WindowIndex;
    // The unqualified names from here on are WindowIndex values, brought in by the using
    // declaration; the two calls above have to spell out ResourceID.
    RegisterFor<UIColosseumMapInfoWindow>(ColosseumMapInfoWindow);
    RegisterFor<UIColosseumNpcEnemyInfoWindow>(ColosseumNpcEnemyInfoWindow);
    RegisterFor<UIColosseumBeforeStart, UIColosseumPlayerInfo>(ColosseumBeforeStart);
    // Replay decks and the battle speed control stand beside the cards and the elixir gauge, so
    // one window covers the parts of both live battles and replays.
    RegisterFor<UIColosseumBattleMainOnline, UIColosseumPlayerBadge, UIColosseumCardsController, UIColosseumCard,
        ColosseumHand, UIColosseumReplayDecks, UIColosseumElixirGaugeOnline, UIColosseumTimerControllerOnline,
        UIColosseumAntenna, UIColosseumCameraChangeController, UIColosseumYondelCrisisNotification,
        UIColosseumBattleSpeedContoroller, UIColosseumFadeUI, UIColosseumBattleEndMessage>(ColosseumBattleMainOnline);
    RegisterFor<UIColosseumChatStamp, UIColosseumChatStampMessage>(ColosseumChatStamp);
    RegisterFor<UIColosseumBattleTutorial>(TutorialBattleColosseum);
    // The offline battle has a window of its own, with its own drag item and buttons, and shares
    // no class with the online one.
    RegisterFor<UIColosseumBattleMain, UIClosseumCharacterDragItem, UIColosseumBattleButtonController>(
        ColosseumBattleMain);

    // The cells of the guild history are listed here too, together with the replay menu's own
    // cell.
    RegisterFor<UIColosseumReplayMenu, UIColosseumReplayMenuCell, ReplaySideView, UIGuildHistoryReplayCell,
        UIGuildHistoryShareReplayCell, GuildLeaderInfo>(ColosseumBattleReplay);
    RegisterFor<UIColosseumProgressBarWindow>(ColosseumProgressBarWindow);
}

} // namespace yondel
