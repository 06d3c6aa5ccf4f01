/*
 * Fills the amounts with their defaults at each opening, and turns a click into a debug command
 * that grants the entered amount.
 */
#include "tools/debug/pages/ui_debug_add_stone.h"

#include "tools/debug/item_grants.h"
#include "tools/debug_manager.h"
#include "ui/widgets.h"

namespace yondel {

void UIDebugAddStone::OnOpen()
{
    magicStoneNumberInput->SetValue(std::to_string(defaultMagicStoneNumber));
    freeStoneNumberInput->SetValue(std::to_string(defaultFreeStoneNumber));
    goldNumberInput->SetValue(std::to_string(defaultGoldNumber));
    crystalNumberInput->SetValue(std::to_string(defaultCrystalNumber));
}

void UIDebugAddStone::Add(std::uint64_t itemCode, const UIInput& input)
{
    const auto count = Parse<std::uint32_t>(input.Value());
    // The window stays open in this case, so the text can be corrected and sent again.
    if (!count) return Log(LogKind::Error, "no number to add: " + input.Value());
    DebugManager::SendDebugCommand(ItemGetCommand(itemCode, *count));
    CloseWindow();
}

} // namespace yondel
