#pragma once
#include "menus/area_kind.h"

#include <string_view>

namespace yondel {

class UIGameMenu;

/// The buttons of the field menu's bar, from top to bottom.
enum class enumMainMenuButton {
    characterMenuButton,
    guildMenuButton,
    colosseumMenuButton,
    inventoryMenuButton,
    shopMenuButton,
    achievementMenuButton,
    lotteryButton,
    etcMenuButton,
    exitMenuButton,
    max
};

struct MenuBarButton {
    std::string_view lockKey; // the user flag that hides the button; empty: no flag does
    bool inPlainArea, inInstanceDungeon, inWar, inEnigma;
    void (*open)(UIGameMenu&);

    static const MenuBarButton& Of(enumMainMenuButton button);
    bool IsShownIn(AreaKind area) const;
};

} // namespace yondel
