/*
 * Drives the evolution confirmation window through taps, dialog answers and server messages, then
 * checks which evolution requests went out. The fixture fills the master tables and the inventory
 * before a window opens, because Set reads both at once. Each test adds its own crystals first.
 * The server clock is shared state: it decides whether the campaign runs, and the destructor
 * resets it.
 */
#include "items/testing/item_stage.h"
#include "menus/register.h"
#include "net/network_manager.h"
#include "protocol/items.h"
#include "yondel/parts/register.h"
#include "yondel/parts/windows/ui_yondel_parts_evolution_confirmation.h"

namespace yondel {

namespace {

using Confirmation = UIYondelPartsEvolutionConfirmation;

struct EvolutionConfirmationTest : ItemStage {
    static constexpr std::uint64_t part = 21'000'000'001, bolt = 21'000'000'011, nut = 21'000'000'012,
                                   crystal = 11'000'000'000;

    EvolutionConfirmationTest()
    {
        RegisterMenuComponents();
        RegisterYondelPartsComponents();
        // Lies between the campaign's start at 1'600'000'000'000 and its end at 1'800'000'000'000,
        // so the campaign is running when the window opens.
        ServerClock::GetInstance().Set(1'700'000'000'000);
        master.Set(&YondelDatabase::YondelPartsTable,
            {{part, {.code = part, .category = 1, .evolutionCostCode = 1, .evolutionCode = part + 1, .level = 1}},
                {part + 1, {.code = part + 1, .level = 2}}, {bolt, {.code = bolt, .level = 1}},
                {nut, {.code = nut, .level = 1}}});
        // Cost code 1 asks for one bolt, one nut and 100 crystals. The inventory below holds both
        // materials but no crystals, so the crystal count alone decides affordability until a
        // material is locked.
        master.Set(&YondelDatabase::EvolutionCostTable,
            {{1, master.Rows<EvolutionCostData>({{1, bolt, 1}, {1, nut, 1}, {1, crystal, 100}})}});
        Receive(A2C_update_inventory{
            {.flag = ItemInventoryModel::YondelParts, .yondelparts = {.parts = {{1, part}, {2, bolt}, {3, nut}}}}});
    }
    ~EvolutionConfirmationTest() override { ServerClock::GetInstance().Reset(); }

    Confirmation& Show()
    {
        auto& window = Open<Confirmation>();
        window.Set(1, part, false);
        Frames();
        return window;
    }

    const std::vector<C2A_request_evolution>& sent = Watch<C2A_request_evolution>();
};

TEST_F(EvolutionConfirmationTest, CampaignPriceIsChargedWhileTheCampaignRuns)
{
    // Value 1 equals the part's category, which the window passes to the campaign lookup. Rate 50
    // turns the 100 crystals into 50.
    master.Set(&YondelDatabasePartial::CampaignTable,
        {{.Code = 9, .Type = CampaignType::YondelParts, .Rate = 50, .Value = 1}});
    const auto date = [](std::int64_t time) { return Date{Date::ticksAt1970 + time * 10'000}; };
    master.Set(&YondelDatabasePartial::CampaignScheduleTable, {{9, date(1'600'000'000'000), date(1'800'000'000'000)}});
    // 60 crystals cover the reduced price of 50 but not the full 100, so a request goes out only
    // if the discount counts towards affordability.
    Own({{crystal, 60}});
    Confirmation& window = Show();
    EXPECT_EQ(Text("needCrystalLabel"), "50");
    Tap("confirmButton");
    Answer();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].campaigncode, 9u);
    Receive(A2C_response_evolution{.result = enum_result_state::error_less_cost});
    Answer();

    // The campaign ends while the question is open.
    Own({{crystal, 100}});
    Tap("confirmButton");
    // Send refreshes the window, and the price rises from 50 to 100. The player now owns 100
    // crystals, so it is the changed price that stops the request, not a shortage.
    ServerClock::GetInstance().Set(1'900'000'000'000);
    Answer();
    EXPECT_EQ(DialogKey(), "DIC_ERROR_CAMPAIGN_TIME_LIMIT_OVER");
    EXPECT_EQ(sent.size(), 1u);
    EXPECT_EQ(window.NeedCrystal, 100u);
}

TEST_F(EvolutionConfirmationTest, NothingIsSentIfAMaterialHasBecomeAFavouriteOrTheConnectionIsLost)
{
    Own({{crystal, 100}});
    Confirmation& window = Show();
    ASSERT_TRUE(window.CanEvolution);
    Tap("confirmButton");
    // Serial 2 is the bolt. The change arrives while the question is open, so the answer has to
    // check the materials again.
    Receive(A2C_response_set_yondel_parts_favorite{.serial = 2, .mode = 1});
    Answer();
    EXPECT_EQ(DialogKey(), "DIC_EVOLUTION_CONFIM_OK_DIALOG2");
    Answer();

    // Unlocking the bolt refreshes the open window, so the next tap asks the question again
    // instead of reporting a shortage.
    Receive(A2C_response_set_yondel_parts_favorite{.serial = 2, .mode = 0});
    Tap("confirmButton");
    NetworkManager::GetInstance()->DisconnectServer();
    Answer();
    EXPECT_EQ(DialogKey(), "DIC_ERROR_COMMUNICATION");
    EXPECT_TRUE(sent.empty());
    EXPECT_TRUE(window.IsOpen());
}

} // namespace

} // namespace yondel
