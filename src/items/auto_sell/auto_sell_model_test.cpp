/*
 * Tests the auto-sell model in two ways: the settings survive a round trip through the
 * preferences, and the right items are sold from a batch. The second test fills the item table and
 * the gold limit, then records the requests that reach the test server as text.
 */
#include "items/auto_sell/auto_sell_model.h"

#include "core/player_prefs.h"
#include "items/testing/inventory_test.h"
#include "masterdata/lookup.h"

namespace yondel {
namespace {

constexpr const char* key = "AutoSellSettingsSaveKey";

class AutoSellTest : public InventoryTest {
protected:
    // Settings saved by an earlier test would otherwise be loaded by the model's constructor.
    AutoSellTest() { YondelPlayerPrefs::DeleteKey(key); }
};

TEST_F(AutoSellTest, StoresAndRestoresTheSettings)
{
    AutoSellModel model;
    EXPECT_TRUE(model.Settings.IsShowAutoSellInfo);
    model.InvertAutoSellFlag({AutoSellCategory::Raid, 2});
    model.InvertAutoSellFlag({AutoSellCategory::BeastMaterial, 3});
    // The second toggle of the same kind removes it again, so just the beast material is left in
    // the stored text.
    model.InvertAutoSellFlag({AutoSellCategory::Raid, 2});
    model.Settings.IsShowAutoSellInfo = false;
    model.Save();
    EXPECT_EQ(YondelPlayerPrefs::GetString(key),
        R"({"SellMaterialFlags":[{"Category":1,"Rarity":3}],"IsShowAutoSellInfo":false})");
    EXPECT_EQ(AutoSellModel().Settings, model.Settings);
}

TEST_F(AutoSellTest, SellsWonMaterialsOfTheTickedKinds)
{
    const auto item = [](std::uint64_t code, std::int32_t category, std::uint32_t section) {
        // All items have rarity 2 and cost 100; code 5 alone cannot be sold.
        return masterdata::Entry<std::uint64_t, StackItem>{code, {.id = code,
                                                                     .rarity = 2,
                                                                     .sectionCode = section,
                                                                     .salePrice = 100,
                                                                     .sellable = code != 5,
                                                                     .materialCategory = category}};
    };
    master.Set(&YondelDatabase::StackedItemTable,
        {item(1, 1, 34), item(2, 2, 34), item(3, 3, 34), item(4, 3, 7), item(5, 3, 34)});
    master.Set(&YondelDatabase::GameSettings, {{"DEFAULT_LIMIT_GOLD", master.Rows<std::string_view>({"1000"})}});
    std::string sold;
    server.On<C2A_request_sellitem>([&](const C2A_request_sellitem& request) {
        sold += Format("{0}x{1} ", request.stacklitems.at(0).itemcode, request.stacklitems.at(0).count);
    });
    AutoSellModel model;
    model.InvertAutoSellFlag({AutoSellCategory::Raid, 2});
    model.InvertAutoSellFlag({AutoSellCategory::FieldMaterial, 2});
    model.InvertAutoSellFlag({AutoSellCategory::BeastMaterial, 3});
    const auto win = [&](std::uint32_t count) {
        for (std::uint64_t code = 1; code <= 5; ++code)
            model.ReserveAutoSellItem(*Find(Master().StackedItemTable, code), count);
        model.ExecuteReservedAutoSellItem();
        // The first call has used up the reservation, so this one must not sell anything twice.
        model.ExecuteReservedAutoSellItem();
        server.Exchange();
        return std::exchange(sold, {});
    };
    // Item 2 fails because beast material is ticked for rarity 3, item 4 because section 7 is not
    // ticked, and item 5 because it is not sellable. The other two bring 2 x 5 x 100 = 1000, which
    // still fits the limit.
    EXPECT_EQ(win(5), "1x5 3x5 ");
    // Now 2 x 6 x 100 = 1200 exceeds 1000, so neither item is sold.
    EXPECT_EQ(win(6), ""); // the gold limit is reached
}

} // namespace
} // namespace yondel
