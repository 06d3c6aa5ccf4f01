/*
 * Walks the player from the field through the game menu to the search tab of the guild window, as
 * one coroutine that Open starts. Where a step points into a window or page that opens later, the
 * script waits for it first. The flag under IndexTutorialGuild is what Open and Close check to see
 * whether the tutorial is over.
 */
#include "social/guild/ui_tutorial_guild.h"

#include "field/objects/field_manager.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/tutorials/tutorial_manager.h"
#include "player/user_flag_keys.h"
#include "social/guild/ui_guild_info.h"
#include "social/guild/ui_guild_window.h"

namespace yondel {
namespace {

bool IsOver() { return TutorialManager::IsTutorialEnd(UserFlagKey::IndexTutorialGuild); }

// Null while the window doesn't exist or shows another tab, so the script can poll it.
UIGuildInfo* InfoPage()
{
    const auto* window = UIGuildWindow::GetInstance();
    return window ? window->GetUiGuildInfo() : nullptr;
}

} // namespace

void UITutorialGuild::Open()
{
    UITutorialMenuBase::Open();
    if (IsOver())
        Close();
    else
        Run(Script());
}

void UITutorialGuild::Close()
{
    // IsOver keeps the end from being sent again when Open closes a finished tutorial.
    if (IsOpen() && !IsOver()) TutorialManager::SendTutorialEnd(UserFlagKey::IndexTutorialGuild);
    UITutorialMenuBase::Close();
}

Routine UITutorialGuild::Script()
{
    constexpr float low = -400;
    if (!FieldManager::GetInstance()) co_return;
    FieldManager::ForceSelfMoveStop(false);
    FieldMenu().InitializeGameMenu();
    co_await Pause();
    FieldMenu().object.SetActive(true);
    co_await Pause();
    co_await Spotlight(FieldMenu().GetMenuButton(), "DIC_TUTORIAL_GUILD_10", low);
    UIGameMenu::Show([](UIGameMenu& menu) { menu.OpenMainWindow(); });

    co_await WaitOpenedFieldMenu();
    co_await Pause();
    co_await Spotlight(FieldMenu().GetMenuGuildButton(), "DIC_TUTORIAL_GUILD_20", low);
    FieldMenu().OnClickGuild();

    co_await WaitForWindow(WindowIndex::GuildWindow);
    // The next step dereferences InfoPage(), so the page must exist by then.
    co_await WaitUntil(InfoPage);
    co_await Spotlight(InfoPage()->GetSearchButton(), "DIC_TUTORIAL_GUILD_30", 0);
    UIGuildWindow::ToggleTo(UIGuildWindow::GuildTabType::Search);
    co_await Pause();
}

} // namespace yondel
