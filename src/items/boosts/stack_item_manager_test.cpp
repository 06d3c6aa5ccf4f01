/*
 * Checks how server messages become boost states and events, and how the indicator shows those
 * states in turn. The fixture fixes the server clock, fills the item and boost tables, and
 * registers a manager as the instance. Tests then feed it the boosts sent at login or an update
 * message. Manager events are gathered in one string, so a comparison covers both their number and
 * their order.
 */
#include "items/boosts/stack_item_manager.h"

#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "items/boosts/ui_boost_item_indicator.h"
#include "items/testing/inventory_test.h"

namespace yondel {
namespace {

using Boost = StackBoostItem::Boost;

class StackItemManagerTest : public InventoryTest {
protected:
    StackItemManagerTest()
    {
        // The expiry times from Until are counted from this moment in milliseconds, so Until(1,
        // 10) ends at 1'000'010'000.
        ServerClock::GetInstance().Set(now);
        const auto item = [](std::uint64_t code, std::string_view name, std::uint32_t effect) {
            return masterdata::Entry<std::uint64_t, StackItem>{
                code, {.id = code, .name = name, .effectType = effect, .effectParam = 250}};
        };
        // Wings and Boots share the MoveSpeed type, so one can take the other's place. Bread has a
        // boost row but another effect type than the rest, and code 9, used below, is in neither
        // table: both must be left out.
        master.Set(&YondelDatabase::StackedItemTable, {item(1, "Wings", 20), item(2, "Boots", 20), item(3, "Purse", 20),
                                                          item(4, "Stone", 20), item(5, "Bread", 1)});
        master.Set(&YondelDatabase::StackedBoostItemTable,
            {{1, {.boostType = Boost::MoveSpeed}}, {2, {.boostType = Boost::MoveSpeed}},
                {3, {.boostType = Boost::Gold}}, {4, {.boostType = Boost::ZumbrelBuffGold}},
                {5, {.boostType = Boost::Exp}}});
        StackItemManager::SetInstance(manager);
        manager.InitializeManager();
    }
    // Runs before the member manager and the base fixture are destroyed, so finalizing still finds
    // both.
    ~StackItemManagerTest() { manager.FinalizeManager(); }
    static boost_struct Until(std::uint64_t code, std::uint64_t seconds)
    {
        return {.expired_at = now + 1000 * seconds, .from_item_code = code};
    }
    static constexpr std::uint64_t now = 1'000'000'000;
    StackItemManager manager;
};

TEST_F(StackItemManagerTest, RaisesEventsWhenTheServerStartsProlongsOrEndsBoosts)
{
    std::string told;
    manager.OnInitializeBoostItemEffects.Add(
        *this, [&](const auto& states) { told += Format("={0} ", states.size()); });
    manager.OnBoostItemEffectStart.Add(*this, [&](const auto& state) { told += "+" + state->Name() + " "; });
    manager.OnBoostItemEffectEnd.Add(*this, [&](const auto& state) { told += "-" + state->Name() + " "; });
    manager.InitializeBoostItemEffectStatus({Until(1, 10), Until(2, 10), Until(3, 10), Until(5, 10), Until(9, 10)});
    EXPECT_EQ(std::exchange(told, {}), "=2 ");
    const auto purse = manager.GetAvailableBoostItemEffectState().front();

    Send(A2C_notify_update_boost{{Until(3, 10), Until(1, 10)}});
    EXPECT_EQ(std::exchange(told, {}), "");
    // Boots displaces Wings within MoveSpeed, which gives an end and a start, while Purse merely
    // lasts longer and raises a start alone. Ends come before starts.
    Send(A2C_notify_update_boost{{Until(2, 10), Until(3, 20)}});
    EXPECT_EQ(std::exchange(told, {}), "-Wings +Purse +Boots ");
    EXPECT_EQ(purse->ExpiredAt, now + 20'000); // the same record, so everybody who shows it sees the new time
    EXPECT_TRUE(manager.IsBoostItemEffectActive(Boost::Gold));
    Send(A2C_notify_update_boost{});
    EXPECT_FALSE(manager.IsBoostItemEffectActive(Boost::Gold));
}

TEST_F(StackItemManagerTest, TellsThePlayerWhenTheServerRefusesToUseATicket)
{
    // No request comes first: the reply by itself must open the dialog.
    Send(A2C_response_use_ticket{.result = enum_result_state::error_less_item});
    EXPECT_NE(stage.DialogText(), "");
}

TEST_F(StackItemManagerTest, TheIndicatorShowsTheActiveBoostsInTurn)
{
    SelfPlayerFieldData& self = Scene::Current().Create("self").Add<SelfPlayerFieldData>();
    self.YondelInfo.main_body_serial = 1;
    // The indicator looks up the field once, in OnCreate, so the field must be registered before
    // the window opens.
    FieldManager field;
    FieldManager::SetInstance(field);
    field.Self = &self;

    auto& indicator = stage.Open<UIBoostItemIndicator>();
    EXPECT_TRUE(stage.Shows("effectEndIndicatorRoot") && stage.Shows("OnClickManaEffectExtendButton"));
    manager.InitializeBoostItemEffectStatus({Until(1, 125), Until(3, 200), Until(4, 300)});
    auto states = manager.GetAvailableBoostItemEffectState();
    for (const auto& state : states) indicator.AddBoostItemEffect(state);
    manager.InitializeBoostItemEffectStatus({Until(1, 125), Until(3, 200)}); // the player has entered another area
    states = manager.GetAvailableBoostItemEffectState();
    for (const auto& state : states) indicator.AddBoostItemEffect(state);
    // The list holds Purse, then Wings; Stone's type is not shown. The switching starts within a
    // second and goes straight to index 1, so Wings is up by 3 seconds. The next switch, 5 seconds
    // after the first, has brought Purse back by 8.
    stage.Seconds(3);
    EXPECT_EQ(stage.Text("boostName"), "Wings");
    stage.Seconds(5);
    EXPECT_EQ(stage.Text("boostName"), "Purse");
    indicator.RemoveBoostItemEffect(states[0]);
    stage.Seconds(3);
    EXPECT_EQ(stage.Text("boostName"), "Wings");
    EXPECT_FALSE(stage.Shows("effectEndIndicatorRoot"));
    indicator.RemoveBoostItemEffect(states[1]);
    // The fade-out begun by the removal must turn round here, or its end would hide the panel with
    // Purse in the list.
    indicator.AddBoostItemEffect(states[0]); // one message may end a boost and begin another
    stage.Seconds(3);
    EXPECT_EQ(stage.Text("boostName"), "Purse");
    indicator.RemoveBoostItemEffect(states[0]);
    EXPECT_TRUE(stage.Shows("effectEndIndicatorRoot"));
    stage.Seconds(3);
    EXPECT_TRUE(stage.Shows("effectEndIndicatorRoot") && !stage.Shows("boostName"));
}

} // namespace
} // namespace yondel
