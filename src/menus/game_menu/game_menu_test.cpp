/*
 * Checks the game menu against staged server messages, master data and a device battery. Each test
 * opens the menu through the fixture, changes one source of its data, and then reads which
 * objects, texts and windows are open or shown. The fixture registers the menu components and sets
 * up the settings model's receiver first, because the tests open menus and send menu updates right
 * away.
 */
#include "items/boosts/stack_item_manager.h"
#include "menus/field_menu/menu_settings_model.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/register.h"
#include "protocol/field.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct GameMenuTest : testing::Test, ServerStage {
    GameMenuTest()
    {
        RegisterMenuComponents();
        MenuSettingsModel::Get().OnSetupReceiverCommon();
    }
    UIGameMenu& Menu() { return Open<UIGameMenu>(); }
};

TEST_F(GameMenuTest, TheServersMenuModeChoosesTheMainWindowAndAnUnknownModeKeepsIt)
{
    const UIGameMenu& menu = Menu();
    // The order of the cases matters: mode 9 matches no entry, so it expects the exterior editor
    // that mode 3 has left, while the objects of all entries are hidden.
    const std::tuple<std::uint32_t, WindowIndex, bool> cases[] = {{2, WindowIndex::YondelFacilityEdit, true},
        {1, WindowIndex::YondelCharacterWindow, false}, {3, WindowIndex::YondelExteriorEdit, true},
        {9, WindowIndex::YondelExteriorEdit, false}};
    for (const auto& [mode, mainWindow, offersEditors] : cases) {
        Receive(A2C_update_menu{{.mode = mode}});
        EXPECT_EQ(menu.MainWindow(), mainWindow) << mode;
        EXPECT_EQ(Shows("OpenInterior"), offersEditors) << mode;
    }
    Receive(A2C_update_menu{{.items = {{enum_menuitem_category::mail, enum_menuitem_state::unusable}}}});
    EXPECT_TRUE(!Shows("OnClickMailBox") && Shows("OnClickNotification"));
}

TEST_F(GameMenuTest, AnotherPageClosesTheFormerOneAndClosingTheMenuClosesItsWindows)
{
    UIGameMenu& menu = Menu();
    WindowBase &main = Open(WindowIndex::SoundPlayerWindow), &page = Open(WindowIndex::PlayVoiceWindow),
               &otherPage = Open(WindowIndex::JoinDescription);
    menu.ReplaceCurrentMainWindow(main);
    menu.ReplaceCurrentWindow(page);
    // Handing over the same main window again must return early; otherwise it would close the page
    // beside it.
    menu.ReplaceCurrentMainWindow(main);
    EXPECT_TRUE(page.IsOpen());
    menu.ReplaceCurrentWindow(otherPage);
    EXPECT_TRUE(!page.IsOpen() && main.IsOpen());
    menu.Close();
    EXPECT_FALSE(main.IsOpen() || otherPage.IsOpen());
}

TEST_F(GameMenuTest, ABoostBoughtWithStonesDoesNotShowTheBoostIndicator)
{
    using Boost = StackBoostItem::Boost;
    constexpr std::uint32_t boost = enum_stackeditem_effect_type::boost;
    master.Set(
        &YondelDatabase::StackedItemTable, {{3, {.id = 3, .effectType = boost}}, {4, {.id = 4, .effectType = boost}}});
    master.Set(&YondelDatabase::StackedBoostItemTable,
        {{3, {.boostType = Boost::Gold}}, {4, {.boostType = Boost::ZumbrelBuffGold}}});
    StackItemManager items;
    StackItemManager::SetInstance(items);
    // Item 4 maps to ZumbrelBuffGold, so this effect alone must leave the indicator hidden.
    const boost_struct ofStones{.expired_at = 4'000'000'000'000, .from_item_code = 4};
    items.InitializeBoostItemEffectStatus({ofStones});
    UIGameMenu& menu = Menu();
    EXPECT_FALSE(Shows("boostItemIndicator"));
    menu.Close();
    // With item 3, a plain Gold boost, beside it, the indicator must appear once the reopened menu
    // collects the available effects again.
    items.InitializeBoostItemEffectStatus({ofStones, {.expired_at = ofStones.expired_at, .from_item_code = 3}});
    menu.Open();
    EXPECT_TRUE(Shows("boostItemIndicator"));
}

TEST_F(GameMenuTest, TheGaugeOfALowBatteryIsRedAndStaysVisible)
{
    platform.device.battery = {.level = 0.5f};
    Menu();
    const UISprite& gauge = Get<UISprite>("batteryLevelIndicator");
    EXPECT_GT(gauge.Color().g, 0.5f);
    platform.device.battery.level = 0.1f;
    Seconds(5.1f);
    EXPECT_EQ(Text("batteryLevelLabel"), "10 %");
    // At 10 % the gauge is filled to 0.3 rather than 0.1, which keeps it visible, and green drops
    // to 0.
    EXPECT_EQ(std::pair(gauge.FillAmount(), gauge.Color().g), std::pair(0.3f, 0.0f));
}

} // namespace

} // namespace yondel
