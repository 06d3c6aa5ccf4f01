/*
 * Passes the badge manager's current counts to the tab badges, and tells from user flags which
 * menu pages are locked. No count is kept here, so UpdateTabBadges has to be called again whenever
 * one changes.
 */
#include "characters/menu/character_tab_badges.h"

#include "menus/badges/badge_manager.h"
#include "menus/game_menu/ui_game_menu.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

// A flag that is set means locked, not unlocked.
bool IsLocked(std::string_view key) { return UserFlagModel::GetCategory(UserFlagKey::CategoryMenuItem).GetFlag(key); }

} // namespace

void CharacterTabBadges::UpdateTabBadges()
{
    // Without a manager the numbers become 0 and the equipment mark is hidden, so no outdated
    // badge stays visible.
    const auto& badges = BadgeManager::GetInstance();
    if (statsTabBadgeController) statsTabBadgeController->SetNumber(badges ? badges->NewCharactersCount() : 0);
    if (equipmentTabBadgeController)
        equipmentTabBadgeController->SetVisible(badges && badges->HavingUpperEquipmentCharacter());
    if (evolutionTabBadgeController)
        evolutionTabBadgeController->SetNumber(badges ? badges->EvolvableCharacteCount() : 0);
    if (limitBreakTabBadgeController)
        limitBreakTabBadgeController->SetNumber(badges ? badges->LimitBreakableCharacterCount() : 0);
}

bool IsEvolutionLocked() { return IsLocked("FLAG_MENU_ITEM_EVOLUTION"); }
bool IsLimitBreakLocked() { return IsLocked("FLAG_MENU_ITEM_OVERLIMIT"); }
bool IsTeamFormationLocked() { return IsLocked(UserFlagKey::IndexMenuItemTeamFormation); }

void ReturnToGameMenu()
{
    WindowManager::ShowGameMenu([](WindowBase& window) {
        // The callback receives the base type, so the main page is only opened if the window
        // really is a UIGameMenu.
        if (auto* menu = dynamic_cast<UIGameMenu*>(&window)) menu->OpenMainWindow();
    });
}

} // namespace yondel
