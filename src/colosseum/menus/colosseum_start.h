#pragma once
#include "colosseum/menus/menu_type.h"
#include "core/common.h"
#include "protocol/enums.h"

namespace yondel {

class UIColosseumMenu;

/// A battle that the player wants to start, while questions to the player are open. Changes of the decks aren't sent
/// meanwhile, so every path that doesn't end with Connect must end with Abandon.
struct ColosseumStart {
    std::uint32_t seasonId = 0;
    enum_colosseum_type::type type{};
    std::uint32_t accountId = 0;
    std::string message{};
    std::uint32_t towerLevel = 0;
    bool isLimitParam = false;

    /// Starts a battle with the menu's season and deck if all conditions are met.
    static void StartColosseum(ColosseumMenuType menuType, bool checkParty);
    static void Abandon();
    void Connect() const;
    /// If the menu's deck has empty slots, asks the player first whether rental characters may fill them.
    void ConfirmFillRentalCharacter() const;

    /// Whether seasons, decks and rewards have arrived.
    static bool IsReady(const UIColosseumMenu& menu);
    /// Tells the player if they can't start a battle from where they are.
    static bool CheckPlace();
};

} // namespace yondel
