#pragma once
#include "items/inventory/item_inventory_model.h"
#include "items/register.h"
#include "protocol/items.h"
#include "ui/server_stage.h"

#include "engine/ui/ui_input.h"

#include <gtest/gtest.h>

namespace yondel {

/// Fixture for tests of windows that show or use up the player's items.
struct ItemStage : testing::Test, ServerStage {
    static constexpr std::uint64_t gold = DataUtility::TokenToCode(enum_item_code_token::gold);

    ItemStage()
    {
        RegisterItemComponents();
        ItemInventoryModel::Get().OnSetupReceiver();
    }

    /// The server sends how many of these items the player has now.
    void Own(const std::vector<stack_item_struct>& items)
    {
        Receive(A2C_update_inventory{{.flag = ItemInventoryModel::Stacked, .stackitem = {.stackitems = items}}});
    }
    /// Types the text into the CountPicker below the object with this name.
    void TypeCount(std::string_view holder, std::string_view text)
    {
        UIInput& input = *Find(holder).FirstBelow<UIInput>();
        input.SetValue(text);
        input.Submit();
        Frames();
    }
};

} // namespace yondel
