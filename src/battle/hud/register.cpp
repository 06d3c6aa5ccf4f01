/*
 * Registers the component classes of the battle's screen, of the displays attached to fighters and
 * of the result windows. RegisterBattleScreen is the only entrance, as the three helpers are local
 * to this unit. Each helper pairs classes with the window or resource under which they are
 * registered, or registers them without one. Nothing is created or shown here, and no registration
 * depends on a condition or on a result of another.
 */
#include "battle/hud/register.h"

#include "battle/hud/battle_information.h"
#include "battle/hud/debug/ui_battle_monitor_window.h"
#include "battle/hud/gauges/active_label_control.h"
#include "battle/hud/gauges/condition_icons.h"
#include "battle/hud/gauges/indicators.h"
#include "battle/hud/gauges/ui_battle_character_hp.h"
#include "battle/hud/gauges/ui_battle_damage_number.h"
#include "battle/hud/mode_counters.h"
#include "battle/hud/other_players.h"
#include "battle/hud/pallet/mode_buttons.h"
#include "battle/hud/pallet/ui_action_pallet.h"
#include "battle/hud/pallet/ui_action_skill_button.h"
#include "battle/hud/pallet/ui_action_skill_gauge.h"
#include "battle/hud/pallet/ui_action_target_button.h"
#include "battle/hud/passive_skill_panels.h"
#include "battle/hud/tutorials/battle_tutorials.h"
#include "battle/hud/ui_battle_join_window.h"
#include "battle/hud/ui_battle_main.h"
#include "battle/hud/ui_skill_icon_button.h"
#include "battle/results/mode_panels.h"
#include "battle/results/monster_join.h"
#include "battle/results/ui_battle_finish.h"
#include "battle/results/ui_battle_lose_window.h"
#include "battle/results/ui_battle_win_window.h"
#include "battle/results/ui_information_from_battle_defeat.h"
#include "items/icons/ui_item_data_icon.h"
#include "resources/resources_manager.h"
#include "resources/window_index.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

void RegisterHud()
{
    // Everything in this list shares the index of the main battle window, including the cards for
    // passive skills and the pallet with its buttons. A class that moves to a window of its own
    // has to leave this list and be paired with that window's index.
    RegisterFor<UIBattleMain, UIBattleInformation, UIBattleBoostItem, UIBattleMenu, UIBattleVirtualStick,
        UIBattleAnotherPlayerJoinNotify, UIBattleAnotherPlayerJoinMessage, UIBattleFriendListMenu,
        UIBattleLevelSyncNotify, UIBattleVisitorMenu, UIBattleDailyBossTimer, UIBattleLimitTime,
        UIBattleTowerElapsedTime, UIBattleScoreCounter, UIBattleRaidNotification, UIBattlePassiveSkillEffect,
        UIBattlePassiveSkillEffectPanel, UIBattleTeamPassiveSkillEffect, UIBattleBossHeaderCharacterHP, UIActionPallet,
        UIActionSkillPallet, UIActionSkillButton, UIActionTargetButton, UIActionAutoSkillButton,
        UIActionAllTargetlButton>(WindowIndex::BattleMain);
    // The join window and the tutorials each have their own index, so that they are registered
    // apart from the main window.
    RegisterFor<UIBattleJoinWindow>(WindowIndex::BattleJoinWindow);
    RegisterFor<UIBattleAttackTutorial>(WindowIndex::TutorialBattleAttack);
    RegisterFor<UIBattleSkillTutorial>(WindowIndex::TutorialBattleSkill);
    RegisterFor<UIBattleHealingTutorial>(WindowIndex::TutorialBattleHealing);
    RegisterFor<UIBattleAttackSkillTutorial>(WindowIndex::TutorialBattleAttackSkill);
    // These classes are registered without a window or resource. The skill gauge is one of them,
    // although the other skill controls are tied to the main window.
    RegisterComponent<UIBattleMonitorWindow>();
    RegisterComponent<UIBattleMonitorCell>();
    RegisterComponent<UISkillIconButton>();
    RegisterComponent<UIWarCharaEffectCountCell>();
    RegisterComponent<UIInstanceDungeonBossHp>();
    RegisterComponent<TargetLineRenderer>();
    RegisterComponent<UIActionAiButton>();
    RegisterComponent<UIActionTeamOrderButton>();
    RegisterComponent<UIActionSkillGauge>();
    RegisterComponent<UIBattleActiveLabelControl>();
}

// Unlike the HUD, these classes are paired with resource ids and not with window indices.
void RegisterHeadUps()
{
    RegisterFor<UIBattleDamageNumber>(ResourceID::BattleDamageNumber);
    // The ordinary HP bar shares its resource with the barrier gauge and the condition icons. The
    // bars for bosses, raid cores, raid parts and yondel characters have a resource each.
    RegisterFor<UIBattleCharacterHP, UIBattleCharacterBarrierGauge, UIConditionIconList, UIConditionIcon,
        UIBattleConditionIcon>(ResourceID::BatlteCharacterHp);
    RegisterFor<UIBattleBossCharacterHP>(ResourceID::BatlteBossCharacterHp);
    RegisterFor<UIBattleRaidCoreHP>(ResourceID::BatlteRaidCoreHp);
    RegisterFor<UIBattleRaidPartsHP>(ResourceID::BatlteRaidPartsHp);
    RegisterFor<UIBattleYondelCharacterHP>(ResourceID::BatlteYondelCharacterHp);
    RegisterFor<UIBattleCharacterIndicator, UIBattleOffscreenIndicator>(ResourceID::BattleCharacterIndicator);
    RegisterFor<UIBattleYondelCharacterIndicator>(ResourceID::BattleYondelCharacterIndicator);
}

void RegisterResults()
{
    // The finish windows of the different battle modes share one index, together with the cell
    // used for war battles and the notification about inspiration.
    RegisterFor<UIBattleFinish, UIBattleWinWindow, UIBattleLoseWindow, UIBattleEscapeWindow, UIFinishRaidBossWindow,
        UIFinishDailyBossWindow, UIFinishTowerWindow, UIFinishWarBattleWindow, UIFinishWarBattleCharacterCell,
        UIArenaFinishBattleWindow, UIBattleResultInspirationNotification>(WindowIndex::BattleFinish);
    // Paired with a resource id, while the other registrations in this function use window
    // indices.
    RegisterFor<UIBattleResultMonsterJoinWindow>(ResourceID::BattleResultMonsterJoin);
    RegisterFor<UIBattleResultMonsterSelectWindow>(WindowIndex::BattleMonsterSelect);
    RegisterFor<UIMonsterSwapConfirmWindow>(WindowIndex::BattleMonsterSwapComfirm);
    RegisterFor<UIMonsterInventoryFullWindow>(WindowIndex::MonsterInventoryFullWindow);
    RegisterFor<UIInformationFromBattleDefeat, UIInformationFromBattleDefeatCell>(
        WindowIndex::InformationFromBattleDefeat);
}

} // namespace

void RegisterBattleScreen()
{
    RegisterHud();
    RegisterHeadUps();
    RegisterResults();
}

} // namespace yondel
