#pragma once
#include "menus/tutorials/ui_tutorial_menu_base.h"

namespace yondel {

/// Guides the player through making a deck and starting a first battle with it.
class UIColosseumMenuTutorial final : public UITutorialMenuBase {
public:
    void Open() override;

private:
    Routine Script();
    Routine FillDeck();

    Field<int> dramaId{"dramaId"};
};

/// Leads the player through the menus to the duels.
class UITutorialDuel final : public UITutorialMenuBase {
public:
    void Open() override;

private:
    Routine Script();

    Field<int> dramaId{"dramaId"};
};

} // namespace yondel
