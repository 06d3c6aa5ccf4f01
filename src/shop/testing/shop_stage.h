/*
 * Prepares what shop and lottery tests share: registered window components, listening models and a
 * table of stacked items. Its helpers open windows, read and close notices, cut the connection and
 * touch the screen, and they let time pass so that a test can check the outcome directly.
 */
#pragma once
#include "boot/android_back_event_listener.h"
#include "items/testing/item_stage.h"
#include "menus/register.h"
#include "protocol/items.h"
#include "shop/lottery/lottery_model.h"
#include "shop/register.h"
#include "shop/shop_model.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"

namespace yondel {

/// Fixture for tests of shops and lotteries.
struct ShopStage : ItemStage {
    static constexpr std::uint64_t stone = 13'000'000'000, crystal = 11'000'000'000, herb = 2'000'000'001,
                                   potion = 8'000'000'001, ticket = 8'000'000'002;

    ShopStage()
    {
        // Components are registered before any window is opened, and the models listen before a
        // test hands in its first reply.
        RegisterMenuComponents();
        RegisterShopComponents();
        scene.Create("back key").Add<UIAndroidBackEventListener>();
        ShopModel::Get().OnSetupReceiver();
        LotteryModel::Get().OnSetupReceiver();
        master.Set(&YondelDatabase::StackedItemTable,
            {{gold, {.id = gold, .name = "Gold"}}, {stone, {.id = stone, .name = "Stone"}},
                {crystal, {.id = crystal, .name = "Crystal", .stonePrice = 3.2f}},
                {herb, {.id = herb, .name = "Herb", .rarity = 1, .salePrice = 2'000'000'000, .stonePrice = 12.5f}},
                {potion, {.id = potion,
                             .name = "Potion",
                             .rarity = 5,
                             .effectType = 30,
                             .effectParam = 1800,
                             .salePrice = 10}},
                {ticket, {.id = ticket, .name = "Ticket", .rarity = 2, .effectParam = 1, .salePrice = 1}}});
    }

    // The index is dereferenced unchecked, so the window type must have one.
    template <class Window> Window& Open() { return WindowStage::Open<Window>(*WindowManager::IndexToOpen<Window>()); }
    template <class Window> static bool IsOpen()
    {
        const Window* window = WindowManager::GetWindow<Window>();
        return window && window->IsOpen();
    }
    /// Closes the notice that is open, if any, and returns the key of its text.
    std::string Read()
    {
        // The key has to be read before the answer, which closes the notice. The pause also runs
        // when no notice is open.
        const std::string key = DialogKey();
        if (!key.empty()) Answer();
        Seconds(0.5f);
        return key;
    }
    void HangUp()
    {
        server.HangUp();
        // Lets the client notice the lost connection before the test goes on.
        Exchange();
    }
    void TapScreen()
    {
        Down({700, 300});
        Up({700, 300});
        Frames(3);
    }
};

} // namespace yondel
