/*
 * Opens a page of the character window, or the library, from a menu of shortcuts. Entries for the
 * character window go through GoTo, which creates the window, shows the wanted tab and then gives
 * way to it. The library entry prepares its window itself but ends in the same GiveWayTo step. A
 * stored setting says whether the menu is wanted, and it also decides where the close button
 * leads.
 */
#include "characters/menu/ui_character_popup_menu_window.h"

#include "characters/menu/character_window.h"
#include "core/once_per_frame.h"
#include "core/settings/game_config.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/ui_character_library_window.h"
#include "menus/badges/badge_manager.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UICharacterPopupMenuWindow::OnAppear()
{
    HideWhileOpen({{WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}});
    // Several inventory updates in one frame lead to a single refresh of the badges.
    Hear(ItemInventoryModel::Get().OnUpdateAnimaDic, OncePerFrame(WhileOpen(), [this] { UpdateTabBadges(); }));
    if (const auto& badges = BadgeManager::GetInstance()) badges->CheckUnnecessaryNewBadgeCharacter();
    UpdateTabBadges();
    UIUtility::SetActive(evolutionLock, IsEvolutionLocked());
    UIUtility::SetActive(limitBreakLock, IsLimitBreakLocked());
    UIUtility::SetActive(teamformationLock, IsTeamFormationLocked());
    // The box means "don't show again", so it holds the opposite of the setting: it is ticked when
    // the setting is false.
    if (checkBok) checkBok->SetValue(!Config::GetGameConfig().NeedDisplayCharacterMenuPopup, false);
}

void UICharacterPopupMenuWindow::GoTo(std::function<void(CharacterWindow&)> showTab)
{
    WindowManager::CreateAndOpen<CharacterWindow>(WhileAlive(*this, [this, showTab](CharacterWindow& window) {
        window.EnableLibrarySwitchButton(true);
        // The tab is chosen before GiveWayTo, so listeners receive a window that already shows the
        // right page.
        showTab(window);
        GiveWayTo(window);
    }));
}

void UICharacterPopupMenuWindow::GiveWayTo(WindowBase& window)
{
    // The event is emptied before it is raised, so its listeners can't be called a second time,
    // even if one of them leads back here.
    std::exchange(OnWindowTransition, {})(window);
    Close();
}

void UICharacterPopupMenuWindow::OnClickCellTeamOrganization()
{
    // A tap on a locked entry is ignored, here and for evolution and limit break.
    if (!IsTeamFormationLocked()) GoTo([](CharacterWindow& window) { window.ToggleToTeamFormation(false, 0); });
}

void UICharacterPopupMenuWindow::OnClickCellAbility() { GoTo(&CharacterWindow::ToggleToStatsTab); }
void UICharacterPopupMenuWindow::OnClickCellSkill() { GoTo(&CharacterWindow::ToggleToSkillInfoTab); }

void UICharacterPopupMenuWindow::OnClickCellLevelUp()
{
    GoTo([](CharacterWindow& window) { window.ToggleToLevelUpTab(false); });
}

void UICharacterPopupMenuWindow::OnClickCellEquipment()
{
    GoTo([](CharacterWindow& window) {
        window.ToggleToEquipmentInfoTab(false);
        WindowManager::Close(WindowIndex::EquipmentBoard);
    });
}

void UICharacterPopupMenuWindow::OnClickCellEvolution()
{
    if (!IsEvolutionLocked()) GoTo([](CharacterWindow& window) { window.ToggleToCharacterEvolutionTab(false); });
}

void UICharacterPopupMenuWindow::OnClickCellLimitBreak()
{
    if (!IsLimitBreakLocked()) GoTo(&CharacterWindow::ToggleToCharacterLimitBreakTab);
}

void UICharacterPopupMenuWindow::OnClickCellCharaMonsterBook()
{
    WindowManager::CreateAndOpen<UICharacterLibraryWindow>(WhileAlive(*this, [this](UICharacterLibraryWindow& library) {
        library.HideFieldUse();
        // Inside the library opened from here, tapping a cell shows the details of its entry.
        library.OnTapCell.SetOnly(
            library, [&library](const CharacterLibraryData& entry) { library.OpenDetail(entry); });
        library.ToggleToHeroTab();
        GiveWayTo(library);
        library.ActionOnClosed.Add<&WindowBase::ClearAction>(static_cast<WindowBase&>(library));
    }));
}

void UICharacterPopupMenuWindow::OnClickCellEquipmentExpansion() { Tell("DIC_ERROR_NO_WINDOW"); }

void UICharacterPopupMenuWindow::OnCheckNotDisplayForever()
{
    Config::GetGameConfig().NeedDisplayCharacterMenuPopup = !checkBok->Value();
}

void UICharacterPopupMenuWindow::OnClickClose()
{
    // Once the player has turned the menu off, closing it leads on to the stats tab. Otherwise the
    // player returns to the game menu.
    if (!Config::GetGameConfig().NeedDisplayCharacterMenuPopup) return OnClickCellAbility();
    Close();
    ReturnToGameMenu();
}

} // namespace yondel
