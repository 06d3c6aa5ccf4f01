/*
 * Checks the rename window, the monthly draw for crash reports and the benchmark's refusal to
 * start. Each test builds its own master data, window stage, clock or server as needed, then acts
 * through taps or direct calls. The order within a test matters, because later checks build on the
 * state that earlier steps left.
 */
#include "boot/account/benchmark_tester.h"
#include "boot/account/small_account_windows.h"
#include "boot/title/login_window.h"
#include "boot/title/ui_login_support_menu.h"
#include "characters/character_inventory_info.h"
#include "masterdata/testing/test_master.h"
#include "net/test_server.h"
#include "player/user_info_model.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "ui/window_stage.h"

#include "engine/device_clock.h"
#include "engine/platform/device.h"
#include "engine/platform/scripted.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(AccountWindows, TheRenameWindowShowsErrorsAndClosesOnSuccess)
{
    TestMaster master;
    // The limit shows up twice below: "Alexander" is cut to "Alexan", and the text for an empty
    // name says 6.
    master.Settings({{"PLAYER_AVATAR_NAME_MAX", "6"}});
    master.Set(&YondelDatabase::StringTable,
        {{"DIC_AVATAR_SETUP_NAME_INPUT_IS_EMPTY_DIALOG", "empty, up to {0}"},
            {"DIC_AVATAR_SETUP_NAME_INPUT_INCLUDE_NGWORD_DIALOG", "forbidden"},
            {"DIC_PLAYER_DETAIL_NAME_CHANGE_NG", "refused"}, {"DIC_PLAYER_DETAIL_NAME_CHANGE_OK", "taken"}});
    master.Set(&YondelDatabase::NameNgwordTable, {{.Word = "rascal"}});
    WindowStage stage;
    TestServer server;
    server.Connect();
    // Only "Bob" is accepted. An empty name or "Rascal" would get the same refusal as "Al", so
    // their different texts show that the window's own checks come first.
    server.On<C2A_request_name_update>([&](const C2A_request_name_update& request) {
        server.Send(A2C_response_name_update{
            .result = request.updatename == "Bob" ? 0u : 5u, .updatename = request.updatename});
    });
    auto& window = stage.Open<UIAccountChangeNameWindow>();
    std::string told;
    window.OnChangeName.Add(window, [&](const std::string& name) { told = name; });
    window.SetUp(CharacterInventoryInfo(), "Alexander");
    auto& input = stage.Get<UIInput>("nameInput");
    EXPECT_EQ(input.Value(), "Alexan");
    // "Rascal" against the listed "rascal" shows that the word check ignores case.
    for (const auto& [name, answer] : std::initializer_list<std::pair<const char*, const char*>>{
             {"", "empty, up to 6"}, {"Rascal", "forbidden"}, {"Al", "refused"}, {"Bob", "taken"}}) {
        input.SetValue(name);
        stage.Tap("OnClickSend");
        server.Exchange();
        stage.Frames();
        EXPECT_EQ(stage.DialogText(), answer);
        // Holds for "Bob" as well: even after a success, the window stays until the dialog is
        // answered.
        EXPECT_TRUE(window.IsOpen());
        stage.Answer(CommonDialog::ButtonType::OK);
    }
    EXPECT_EQ(told, "Bob");
    EXPECT_EQ(UserInfoModel::Get().Name, "Bob") << "the names of new parties and rooms contain it";
    EXPECT_FALSE(window.IsOpen());
}

TEST(AccountWindows, ADeviceChosenForCrashReportsStaysChosenUntilTheNextMonth)
{
    ScriptedPlatform platform;
    // Noon on the last day of May, so that a single day leads into another month.
    ManualClock clock{Calendar{2024, 5, 31, 12}.Instant(Zone::Local)};
    WindowStage stage;
    EXPECT_FALSE(LoginWindow::IsCrashReportUser(DeviceNow()));
    EXPECT_TRUE(LoginWindow::IsEnableCrashReport({.CrashReportRate = 1}));
    LoginWindow::SetCrashReportLottery(DeviceNow(), true);
    // A rate of 0 can draw nobody, so the stored draw must decide.
    EXPECT_TRUE(LoginWindow::IsEnableCrashReport({.CrashReportRate = 0})) << "the device was drawn earlier this month";

    // Customer support asks players to tap the terms many times, which switches crash reports on or off.
    auto& menu = stage.Open<UILoginSupportMenu>();
    // After ten taps the device counts as chosen; the eleventh takes it out again.
    for (int i = 0; i < 10; ++i) menu.OnClickTermOfService();
    EXPECT_TRUE(LoginWindow::IsCrashReportUser(DeviceNow()));
    menu.OnClickTermOfService();
    EXPECT_FALSE(LoginWindow::IsCrashReportUser(DeviceNow()));

    // Needed because the last tap removed the device. Without a new draw, the final check would
    // hold even if the month were ignored.
    LoginWindow::SetCrashReportLottery(DeviceNow(), true);
    clock.Pass(TimeSpan{24 * 3'600'000});
    EXPECT_FALSE(LoginWindow::IsCrashReportUser(DeviceNow())) << "the draw was for the previous month";
}

// The master data are empty, so reading the scene's code fails and Execute returns before it
// starts a routine.
TEST(BenchmarkTester, DoesNotStartIfNoSceneIsConfigured)
{
    TestMaster master;
    WindowStage stage;
    EXPECT_FALSE(stage.Root().Add<BenchmarkTester>().Execute(false, {}));
}

} // namespace
} // namespace yondel
