#pragma once
#include "menus/tutorials/ui_tutorial_menu_base.h"

namespace yondel {

/// Leads the player from the field to the search for a guild. Runs once.
class UITutorialGuild final : public UITutorialMenuBase {
public:
    void Open() override;
    /// The tutorial counts as completed even if the player leaves it early.
    void Close() override;

private:
    Routine Script();
};

} // namespace yondel
