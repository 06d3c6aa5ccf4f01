/*
 * Defines the setup methods of the boss, tower and instance dungeon menus, each of which only
 * invokes NOT_BUILT_YET.
 */
#include "modes/boss_menus.h"

#include "engine/log.h"

namespace yondel {

void UIDailyBossMenu::SetUpAreaBoss(std::uint32_t) { NOT_BUILT_YET(); }

void UIDailyBossMenu::SetUp(BossType, BossDifficulty, std::uint32_t) { NOT_BUILT_YET(); }
void UITowerMenu::SetUp(std::uint32_t) { NOT_BUILT_YET(); }
void UIInstanceDungeonMenuWindow::Setup(std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel
