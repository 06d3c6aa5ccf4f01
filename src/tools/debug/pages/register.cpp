/*
 * Registers the component types of the debug tools, split by whether they belong to a window
 * index. RegisterFor ties a group of types to one WindowIndex, while RegisterComponent takes types
 * without an index, such as the pages and their cells. A single call of RegisterDebugPages covers
 * all the groups.
 */
#include "tools/debug/pages/register.h"

#include "battle/hud/debug/ui_battle_debug.h"
#include "battle/hud/debug/ui_battle_monitor_window.h"
#include "colosseum/menus/debug_pages.h"
#include "items/icons/ui_item_data_icon.h"
#include "modes/raids/ui_debug_raid.h"
#include "resources/resources_manager.h"
#include "social/others/ui_debug_others.h"
#include "tools/debug/developer_components.h"
#include "tools/debug/pages/character_search_pages.h"
#include "tools/debug/pages/debug_page_tab.h"
#include "tools/debug/pages/effect_pages.h"
#include "tools/debug/pages/flag_pages.h"
#include "tools/debug/pages/growth_pages.h"
#include "tools/debug/pages/movement_pages.h"
#include "tools/debug/pages/settings_pages.h"
#include "tools/debug/pages/story_pages.h"
#include "tools/debug/pages/ui_colosseum_character_status_window.h"
#include "tools/debug/pages/ui_debug_add_item.h"
#include "tools/debug/pages/ui_debug_add_stone.h"
#include "tools/debug/pages/ui_debug_character_story.h"
#include "tools/debug/pages/ui_debug_lottery.h"
#include "tools/debug/pages/ui_debug_quest_status_list.h"
#include "tools/debug/ui_debug_overlay.h"
#include "tools/debug/ui_fps_display.h"
#include "ui/widgets.h"

#include "engine/ui/ui_popup_list.h"

namespace yondel {

void RegisterDebugPages()
{
    // This index is the one that UIDebugDefault::OnClickFigures opens.
    RegisterFor<DebugMenu, DebugUIControl, DebugProfiling, DebugAdjustLocalTime, DebugActionServerSelector, DebugPad>(
        WindowIndex::DebugMenu);
    RegisterFor<FPSDisplay, UIDebugOverlay>(WindowIndex::FPSDisplay);
    // UIDebugMoveArea closes the window of this index once it has opened the warp list.
    RegisterFor<UIPreproDebug, UIDebugPageTab>(WindowIndex::PreproDebug);
    RegisterFor<UIColosseumCharacterStatusWindow, UIColosseumDeckCharacterCell, UIColosseumInstanceCharacterCell>(
        WindowIndex::ColosseumDebug);
    // Cells are listed beside their pages as types in their own right: UIDebugUserFlagMonitor, for
    // one, holds a template of UIDebugUserFlagMonitorCell and fills its table with such cells.
    RegisterComponent<UIDebugDefault, UIDebugConfig, UIDebugAddStone, UIDebugAddItem, UIDebugCharacterStory,
        UIDebugCharacterStoryCell, UIDebugCutscene, UIDebugDrama, UIDebugEventScene, UIDebugMoveArea, UIDebugMoveSpeed,
        UIDebugEvolution, UIDebugLimitBreak, UIDebugEffect, UIDebugSound, UIDebugTutorial, UIDebugUserFlagMonitor,
        UIDebugUserFlagMonitorCell, UIDebugQuestStatusList, UIDebugQuestStatusListCell>();
    RegisterComponent<UIDebugAddCharaItem, UIDebugAddCharaItemCell, UIDebugAddCharaItemSendChara,
        UIDebugAddCharaFromPassive, UIDebugAddCharaFromPassiveSkillCell, UIDebugAddCharaFromPassiveCheckCharaCell,
        UIDebugLottery, UIDebugLotteryResultListWindow, UIDebugLotteryResultCell>();
    // Debug windows whose code is beside the features that they belong to.
    RegisterFor<UIBattleDebug, DebugBattleCharacterInfo>(WindowIndex::BattleDebug);
    // Unlike the battle types above, these four are registered without a window index.
    RegisterComponent<UIDebugColosseumMenu, UIDebugNpcColosseum, UIDebugRaid, UIDebugOthers>();
}

} // namespace yondel
