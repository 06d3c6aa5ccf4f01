#pragma once
#include "menus/tutorials/ui_tutorial_menu_base.h"

namespace yondel {

/// Leads the player from the field to the search for a guild, once.
class UITutorialGuild final : public UITutorialMenuBase {
public:
    void Open() override;
    /// However far he has come, he has had it.
    void Close() override;

private:
    Routine Script();
};

} // namespace yondel
