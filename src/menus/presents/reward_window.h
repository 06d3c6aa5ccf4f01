#pragma once
#include "ui/window/field_window.h"
#include "ui/window/temporarily_hide.h"

namespace yondel {

/// A list of rewards that hides the menus while it is open.
class RewardListWindow : public FieldWindow {
protected:
    void CoverMenus()
    {
        BlurWhileOpen();
        HideWhileOpen({WindowIndex::GameMenu, WindowIndex::CharacterWindow,
            {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::HideFieldUIElements},
            {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}});
    }
};

} // namespace yondel
