#pragma once
#include "colosseum/menus/menu_type.h"
#include "core/common.h"
#include "protocol/enums.h"

namespace yondel {

class UIColosseumMenu;

/// A battle that the player has asked for, on its way past the questions to the manager. Meanwhile no change of his
/// decks is sent; every way out but Connect ends with Abandon.
struct ColosseumStart {
    std::uint32_t seasonId = 0;
    enum_colosseum_type::type type{};
    std::uint32_t accountId = 0;
    std::string message{};
    std::uint32_t towerLevel = 0;
    bool isLimitParam = false;

    /// With the menu's season and deck, if nothing speaks against it.
    static void StartColosseum(ColosseumMenuType menuType, bool checkParty);
    static void Abandon();
    void Connect() const;
    /// When the menu's deck has empty places he is first asked whether rented characters may fill them.
    void ConfirmFillRentalCharacter() const;

    /// Seasons, decks and rewards have come.
    static bool IsReady(const UIColosseumMenu& menu);
    /// He is told when he can't from where he is.
    static bool CheckPlace();
};

} // namespace yondel
