/*
 * Gives tests of the colosseum's menus a player in the field and shortcuts to the server's state,
 * the menu window and text inputs. Tests usually prepare the server first and then open the menu.
 */
#pragma once
#include "colosseum/menus/ui_colosseum_menu.h"
#include "player/user_flag_model.h"
#include "protocol/colosseum.h"
#include "protocol/session.h"
#include "testworld/characters/characters_world.h"
#include "testworld/colosseum/menus_world.h"
#include "testworld/modes/playing_mode.h"

namespace yondel {

/// A player in the field, for tests of the colosseum's menus.
class PlayingColosseum : public PlayingMode {
protected:
    using Type = ColosseumMenuType;
    static constexpr auto menu = WindowIndex::ColosseumMenu, editor = WindowIndex::CharacterWindow;

    ColosseumMenusWorld& Server() { return world.Piece<ColosseumMenusWorld>(); }
    void OpenMenu(Type type)
    {
        UIColosseumMenu::Show(type);
        // A failure here ends only this helper; the calling test goes on.
        ASSERT_TRUE(Opens(menu));
    }
    void AllowDuels()
    {
        Server().AllowDuels();
        // Gives the client time to take in the flags just sent.
        Wait(0.5f);
    }
    static void Write(WindowIndex window, std::string_view text)
    {
        WindowManager::GetWindow(window)->object.FirstBelow<UIInput>()->SetValue(text);
    }
    static std::vector<std::uint32_t> SerialsOf(const colosseum_team_struct& team, std::size_t count)
    {
        std::vector<std::uint32_t> serials;
        // Throws if count exceeds the deck's slots.
        for (std::size_t i = 0; i < count; ++i) serials.push_back(team.slots.at(i).serial);
        return serials;
    }
};

} // namespace yondel
