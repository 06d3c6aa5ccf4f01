/*
 * Opens the inventory in the advanced or the ordinary window and then sets it up with the
 * requested category, tab and item.
 */
#include "boot/show_inventory.h"

#include "core/settings/game_config.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"

namespace yondel {

void ShowInventory(InventoryOpening opening)
{
    // Worked out before opening is moved into the callback below. The advanced window also needs a
    // tab type that supports it, and is not used during the tutorial control.
    const bool advanced = Config::GetGameConfig().IsShowInventoryAdvancedMode &&
                          !IfOpen(WindowIndex::TutorialControl) &&
                          UIInventoryWindowBase::CanSwitchAdvancedMode(opening.type);
    WindowManager::PerformedToCreateAndWindow<UIInventoryWindowBase>(
        [opening = std::move(opening)](UIInventoryWindowBase& window) {
            window.Open();
            SafeInvoke(opening.onPreSetup, window);
            window.Setup(opening.category, false, opening.resetAllTab);
            window.ToggleTab(opening.type, opening.executeToggleEvent);
            if (opening.showItemCode) window.StartRoutine(window.WaitSelectItem(*opening.showItemCode));
            // Runs last, so the caller finds the category and the tab already set.
            SafeInvoke(opening.onInventoryOpen, window);
        },
        advanced ? WindowIndex::AdvancedInventoryWindow : WindowIndex::InventoryWindow);
}

} // namespace yondel
