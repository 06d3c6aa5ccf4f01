#pragma once
#include "items/inventory/item_inventory_model.h"
#include "masterdata/testing/test_master.h"
#include "net/test_server.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "ui/window_stage.h"

#include <gtest/gtest.h>

namespace yondel {

/// An item code of this kind.
constexpr std::uint64_t Code(enum_item_code_token::type kind, std::uint64_t number)
{
    return DataUtility::TokenToCode(kind) + number;
}

/// Fixture for tests of the inventory, which is empty at first and follows a test server. `stage` shows dialogs to the
/// player.
class InventoryTest : public testing::Test, protected Tracked {
protected:
    InventoryTest()
    {
        Database::GetInstance().DeleteModelAll();
        server.Connect();
        Inventory().OnSetupReceiver();
    }
    ~InventoryTest() { Inventory().OnRemoveReceiver(); }

    static ItemInventoryModel& Inventory() { return ItemInventoryModel::Get(); }
    /// Sends a message from the server and lets the client react.
    template <class M> void Send(const M& message)
    {
        server.Send(message);
        server.Exchange();
        stage.Frames(3);
    }
    void Update(const inventory_struct& changed, const std::vector<serial_item_struct>& deleted = {})
    {
        Send(A2C_update_inventory{changed, deleted});
    }
    void SetStacks(const std::vector<stack_item_struct>& items)
    {
        Update({.flag = 2, .stackitem = {.stackitems = items}});
    }
    void SetCharacters(const std::vector<characterinformation_struct>& characters)
    {
        Update({.flag = 4, .character = {.characters = characters}});
    }

    TestMaster master;
    WindowStage stage;
    TestServer server;
};

} // namespace yondel
