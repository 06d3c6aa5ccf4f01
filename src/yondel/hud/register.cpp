/*
 * Lists the behaviour classes of the battle HUD under the window or resource they are registered
 * for. Full windows go by WindowIndex, while the plates above fighters and areas go by ResourceID.
 * Each call names the main class first and then the smaller widgets that work with it, and no
 * class is named in more than one call.
 */
#include "yondel/hud/register.h"

#include "resources/resources_manager.h"
#include "ui/widgets.h"
#include "yondel/hud/buttons/skill_button_effect.h"
#include "yondel/hud/buttons/ui_yondel_battle_hud_skill_button.h"
#include "yondel/hud/editing/hud_editor.h"
#include "yondel/hud/maps/battle_maps.h"
#include "yondel/hud/notices/battle_notices.h"
#include "yondel/hud/notices/ui_yondel_battle_damage_notify_window.h"
#include "yondel/hud/plates/ui_yondel_battle_boss_hp.h"
#include "yondel/hud/plates/ui_yondel_battle_conquest_area_info.h"
#include "yondel/hud/plates/ui_yondel_battle_yondel_info.h"
#include "yondel/hud/results/self_score_view.h"
#include "yondel/hud/results/yondel_battle_result_window.h"
#include "yondel/hud/results/yondel_battle_team_result_window.h"
#include "yondel/hud/small_widgets.h"
#include "yondel/hud/stamps/battle_stamps.h"
#include "yondel/hud/stamps/stamp_settings.h"
#include "yondel/hud/ui_yondel_battle_field_menu_obj_arrow.h"
#include "yondel/hud/yondel_battle_debug_field_menu.h"
#include "yondel/hud/yondel_battle_field_menu.h"
#include "yondel/hud/yondel_battle_tutorial_manager.h"

namespace yondel {

void RegisterYondelBattleHud()
{
    // The field menu brings the largest group: buttons, maps, notices, the boss bar and stamps.
    // UIYondelBattleFieldBuffIcon is registered here, although the name plates instantiate it from
    // a template of their own as well.
    RegisterFor<YondelBattleFieldMenu, UIYondelBattleFieldMenuButton, UIYondelBattleHUDSkillButton,
        UIYondelBattleSkillButtonEffect, UIYondelBattleHUDController, UIYondelBattleHUDParameter,
        UIYondelBattleHUDHandler, UIYondelBattleMiniMap, UIYondelBattleExpandMap, UIYondelBattleFieldMap,
        YondelBattleMapStampManager, UIYondelBattleFieldSystemNotify, UIYondelBattleRealTimeHelpMsgController,
        UIYondelBattleRealTimeHelpMsg, UIYondelBattleBossHP, UIYondelBattleFieldBuffIcon, UIYondelBattleChatLine,
        UIYondelBattleFieldMenuTutorialCtrl, UIYondelBattleConditionTextureEffect, UIYondelBattleStampSettings,
        UIYondelBattleStampPopup, UIYondelBattleMarker, UIYondelBattleFieldMenuObjArrow, YondelBattleTutorialManager>(
        WindowIndex::YondelBattleFieldMenu);
    RegisterFor<UIYondelBattleYondelInfo>(ResourceID::YondelBattleYondelInfo);
    // The area widget is registered under its field resource alone, though the same class also
    // serves inside the HUD.
    RegisterFor<UIYondelBattleConquestAreaInfo>(ResourceID::YondelBattleConquestFieldAreaUI);
    RegisterFor<UIYondelBattleDamageNotifyWindow, UIYondelBattleDamageDirectionNotify>(
        WindowIndex::UIYondelBattleDamageNotifyWindow);
    // The list cell has to be named along with its view, because the view instantiates it from a
    // template while the scores are shown.
    RegisterFor<YondelBattleResultWindow, UIYondelBattleResultSelfScoreView, UIYondelBattleSelfScoreListCell>(
        WindowIndex::YondelBattleResultWindow);
    RegisterFor<YondelBattleTeamResultWindow, YondelBattleTeamResultMemberList, UIYondelBattleTeamResultMemberCell>(
        WindowIndex::YondelBattleTeamResultWindow);
    RegisterFor<YondelBattleDebugFieldMenu>(WindowIndex::YondelBattleDebugFieldMenu);
}

} // namespace yondel
