/*
 * Keeps a constant table that gives each button of the menu bar its hiding flag, the areas it
 * appears in and the action it opens. Of picks a row by the enum's value, and IsShownIn decides
 * whether that row is visible, testing the flag first and the area second.
 */
#include "menus/field_menu/menu_bar_buttons.h"

#include "menus/game_menu/ui_game_menu.h"
#include "player/user_flag_model.h"

namespace yondel {
namespace {

// Wraps a member function in a plain function, so that the constant table can hold a simple
// pointer to it.
template <auto Page> void Open(UIGameMenu& menu) { (menu.*Page)(); }

// Rows are found by position and must keep the order of enumMainMenuButton. The assertion below
// checks their number, not their order.
constexpr MenuBarButton buttons[] = {
    {UserFlagKey::IndexMenuFieldCharacter, true, true, true, true, Open<&UIGameMenu::OnClickCharacter>},
    {UserFlagKey::IndexMenuFieldGuild, true, false, false, true, Open<&UIGameMenu::OnClickGuild>},
    {UserFlagKey::IndexMenuFieldColosseum, true, false, false, false, Open<&UIGameMenu::OnClickColosseum>},
    {UserFlagKey::IndexMenuFieldWarehouse, true, true, true, true, Open<&UIGameMenu::OnClickInventory>},
    {"", true, false, false, true, Open<&UIGameMenu::OnClickShop>},
    {UserFlagKey::IndexMenuFieldAchievement, true, true, true, true, Open<&UIGameMenu::OnClickAchievement>},
    {UserFlagKey::IndexMenuFieldLottery, true, true, true, true, Open<&UIGameMenu::OnClickLottery>},
    {UserFlagKey::IndexMenuFieldOthers, true, true, true, true, Open<&UIGameMenu::OnClickOthers>},
    {"", false, true, true, true, [](UIGameMenu& menu) { menu.OnClickExit({}, true); }},
};
static_assert(std::size(buttons) == static_cast<std::size_t>(enumMainMenuButton::max));

} // namespace

const MenuBarButton& MenuBarButton::Of(enumMainMenuButton button) { return buttons[static_cast<int>(button)]; }

bool MenuBarButton::IsShownIn(AreaKind area) const
{
    // A set flag hides the button in every kind of area; a row with an empty key skips the lookup.
    // The guild row without its flag gives false in a war and true in an enigma area.
    if (!lockKey.empty() && UserFlagModel::GetCategory(UserFlagKey::CategoryMenuItem).GetFlag(lockKey)) return false;
    switch (area) {
    case AreaKind::InstanceDungeon:
        return inInstanceDungeon;
    case AreaKind::War:
        return inWar;
    case AreaKind::Enigma:
        return inEnigma;
    default:
        return inPlainArea;
    }
}

} // namespace yondel
