/*
 * Runs two guided tours as coroutines that wait for a window, play drama or put a spotlight on a
 * control, and then call that control's click handler themselves. The first tour fills a nearly
 * empty deck in the character window's editor before it starts a battle; the second goes from the
 * field menu through the popup to the duels. Windows can disappear during a wait, so the helpers
 * at the top look them up on each call.
 */
#include "colosseum/menus/colosseum_tutorials.h"

#include "battle/formations/editor/ui_character_cell_team_formation.h"
#include "characters/menu/character_window.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/menus/colosseum_start.h"
#include "colosseum/menus/ui_colosseum_menu.h"
#include "colosseum/menus/ui_colosseum_popup_menu_window.h"
#include "colosseum/teams/ui_colosseum_team_formation.h"
#include "colosseum/teams/ui_colosseum_team_formation_character_list.h"
#include "colosseum/teams/ui_colosseum_team_formation_list.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/game_menu/ui_game_menu.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

constexpr float low = -200, lower = -400;

// Throws if the window is gone, which ends the tutorial's script.
UIColosseumMenu& Menu() { return *Ref(WindowManager::GetWindow<UIColosseumMenu>()); }
// Characters and Editor throw like Menu if the window or its formation view is missing.
CharacterWindow& Characters() { return *Ref(CharacterWindow::Active()); }
UIColosseumTeamFormation& Editor() { return *Ref(Characters().ColosseumTeamFormationView()); }

// Used as a polled condition, so it tests a plain pointer and returns false where Menu would
// throw.
bool IsMenuReady()
{
    const auto* menu = WindowManager::GetWindow<UIColosseumMenu>();
    return menu && menu->IsOpend() && ColosseumStart::IsReady(*menu);
}

bool IsEditorReady()
{
    const auto* window = CharacterWindow::Active();
    // The view is tested before Editor is called, since Editor throws without it. The test of the
    // team covers the helpers below, which dereference it unchecked.
    return window && window->IsOpend() && window->ColosseumTeamFormationView() && Editor().Edit().Team();
}

/// The position of the first empty slot; -1 if there is none.
int GetFreeSlotPos()
{
    const auto& slots = Editor().Edit().Team()->FormationSlots;
    const auto free = std::ranges::find_if(slots, &ColosseumFormationSlot::IsEmpty);
    // The distance from the start is the slot's index: with slots 0 and 1 taken and slot 2 empty,
    // the result is 2.
    return free == slots.end() ? -1 : static_cast<int>(free - slots.begin());
}

/// The first visible cell of a character who isn't in the deck, or null.
UICharacterCellTeamFormation* GetFreeCharacterCell()
{
    const auto& list = *Characters().ColosseumTeamFormaitonCharacterList();
    for (const auto& character : list.CharacterInventoryInfoList())
        if (auto* cell = list.GetCharacterCell(character);
            cell && !Editor().Edit().Team()->HasSerial(character->Serial))
            return cell;
    return nullptr;
}

} // namespace

void UIColosseumMenuTutorial::Open()
{
    UITutorialMenuBase::Open();
    Run(Script());
}

Routine UIColosseumMenuTutorial::Script()
{
    co_await WaitUntil(IsMenuReady);
    co_await PlayDrama(dramaId, 0);
    // With a count of 0 or 1 the player is taken through the editor; from 2 on the script goes
    // straight to the start button.
    if (Menu().ColosseumFormationData()->GetActiveTeam()->GetCountCharacterExist(false) <= 1) {
        co_await Spotlight(&Menu().TeamEditButton()->object, "DIC_TUTORIAL_COLOSSEUM_EDIT", 0);
        Menu().OnClickTeamEdit();
        // The window can be open before its team is there, and FillDeck needs both.
        co_await WaitUntil(IsEditorReady);
        co_await Pause();
        co_await FillDeck();
        Characters().Close();
        co_await Pause();
        // The steps below use the menu again, so it must be open with its data complete after the
        // editor has closed.
        co_await WaitUntil(IsMenuReady);
    }
    co_await PlayDrama(dramaId, 1);
    co_await Spotlight(&Menu().StartButton()->object, "DIC_TUTORIAL_COLOSSEUM_START", 0);
    Menu().OnClickStart();
}

// Has the player place one character by hand, first the character and then the slot, and then
// shows the button that fills the rest.
Routine UIColosseumMenuTutorial::FillDeck()
{
    const int slot = GetFreeSlotPos();
    const Ref<UICharacterCellTeamFormation> cell = GetFreeCharacterCell();
    // With a full deck or no spare character in view there is nothing to teach. The caller then
    // closes the editor and carries on.
    if (slot < 0 || !cell) co_return;
    const auto character = cell->CharacterInfo();
    co_await SpotlightWithText(&cell->object, TextOf("DIC_TUTORIAL_COLOSSEUM_CHARA_SELECT", character->Name), lower);
    Editor().OnClickedCharacterCell(character);
    co_await Spotlight(
        &Editor().TeamFormationList()->cells[std::size_t(slot)].object, "DIC_TUTORIAL_COLOSSEUM_SLOT_SELECT", lower);
    Editor().OnClickedFormationSlot(slot);
    // The placement above may have used the last empty slot or the last spare character. The
    // button would then have nothing to do, so its step is left out.
    if (GetFreeSlotPos() < 0 || !GetFreeCharacterCell()) co_return;
    co_await Pause();
    co_await Spotlight(&Editor().GetAutoSetTeamButton()->object, "DIC_TUTORIAL_COLOSSEUM_AUTO_SET_TEAM", lower);
    Editor().OnClickAutoSetTeam();
    co_await Pause();
}

void UITutorialDuel::Open()
{
    UITutorialMenuBase::Open();
    Run(Script());
}

Routine UITutorialDuel::Script()
{
    // The first spotlight points at a button of this menu, so the menu must be active before it.
    FieldMenu().object.SetActive(true);
    co_await Pause();
    co_await Spotlight(FieldMenu().GetMenuButton(), "DIC_TUTORIAL_DUEL_10", 0);
    UIGameMenu::Show([](UIGameMenu& menu) { menu.OpenMainWindow(); });

    co_await WaitOpenedFieldMenu();
    co_await Pause();
    co_await Spotlight(FieldMenu().GetColosseumButton(), "DIC_TUTORIAL_DUEL_20", low);
    FieldMenu().OnClickColosseum();

    co_await WaitForWindow(WindowIndex::ColosseumPopupMenuWindow);
    // Taken only after the wait above, because the popup doesn't exist until the click has opened
    // it.
    const Ref<UIColosseumPopupMenuWindow> popup = WindowManager::GetWindow<UIColosseumPopupMenuWindow>();
    co_await Spotlight(&popup->GetDuelButton()->object, "DIC_TUTORIAL_DUEL_30", low);
    popup->OnClickDuel();

    co_await Pause();
    co_await PlayDrama(dramaId, 1);
    FieldMenu().OnClickGameMenu();
    co_await PlayDrama(dramaId, 2);
    WindowManager::Close(WindowIndex::YondelFacilityEdit);
    // The game menu may already be gone, so it is tested here instead of ending the script with an
    // exception.
    if (auto* menu = WindowManager::GetWindow<UIGameMenu>(WindowIndex::GameMenu)) menu->OnClickClose();
}

} // namespace yondel
