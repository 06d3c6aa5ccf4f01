#include "account_kit/link_auth.h"
#include "boot/title/title_scene.h"
#include "resources/bundles/asset_bundle_manager.h"
#include "testworld/error_log.h"
#include "testworld/every_window.h"
#include "testworld/hostile_messages.h"
#include "testworld/traveller.h"
#include "ui/window/communication_waiting.h"
#include "yondel/lobby/rooms/matching_window.h"

#include "engine/ui/ui_label.h"

/// Makes the test fail when a number from a message leads to a huge allocation.
extern "C" const char* __asan_default_options() { return "max_allocation_size_mb=512:handle_abort=1"; }

namespace yondel {

namespace {

using Values = HostileMessages::Values;

const Mode beforeField[] = {
    {"Title", [] { return TitleScene::GetInstance() && TitleScene::GetInstance()->IsInitialized(); },
        [](Traveller&) { GameMainObject::GoToTitle(); }},
    {"Login", [] { return !Traveller::IsInField(); }, [](Traveller&) { GameMainObject::GoToTitle(); }, Mode::LogsIn},
};

class HostileServer : public InMode {
protected:
    void Say(const HostileMessages::Message& message, Values values)
    {
        constexpr const char* kinds[] = {"empty", "highest", "lowest", "random"};
        report = "while handling " + message.name + " with " + kinds[int(values)] +
                 " values; HOSTILE_SEED=" + std::to_string(seed);
        LimitTime(120); // the time for the message and its consequences
        Receiver().Dispatch(messages.Make(message, values));
    }
    /// Sends each message with each kind of values. Messages that may move the player to another place come last,
    /// because the test doesn't return to the mode after each of them.
    void SayAll(std::initializer_list<Values> kinds)
    {
        constexpr const char* moves[] = {"initialize", "reconnect", "_connected", "_ready", "_login", "_avatar",
            "block_change", "eventscene", "start_battle"};
        auto all = messages.All();
        std::ranges::shuffle(all, messages.random);
        const auto stays = [&](const HostileMessages::Message& message) {
            return std::ranges::none_of(
                moves, [&](const char* part) { return message.name.find(part) != std::string::npos; });
        };
        const auto leaving = std::ranges::stable_partition(all, stays).begin();
        for (auto message = all.begin(); message != all.end(); ++message) {
            if (message < leaving && !GetParam().isThere()) GoThere();
            if (GetParam().meanwhile == Mode::OpensWindows && (message - all.begin()) % 4 == 0) OpenAnotherWindow();
            if (GetParam().meanwhile == Mode::LogsIn) LogIn();
            for (const Values kind : kinds) Say(*message, kind);
            stage->Frames(1, 1.0f / 15);
            // Some messages only announce a move, which then takes time.
            if (message >= leaving && kinds.size() == 1) Wait(3);
        }
        Wait(1);
        GoThere();
    }
    void OpenAnotherWindow()
    {
        constexpr std::size_t most = 8;
        if (opened.size() == most) WindowManager::Delete(opened.front()), opened.erase(opened.begin());
        const auto& [index, name] = windows[messages.random() % windows.size()];
        report = "while opening " + name;
        opened.push_back(index);
        WindowManager::CreateAndOpen(index);
        Until([index] { return WindowManager::GetWindow(index) != nullptr; }, 0.5f);
    }
    /// One step of a login: closes a dialog and taps whatever leads on.
    void LogIn()
    {
        report = "during a login";
        if (!Dialog().empty()) CommonDialogManager::ForceClose();
        for (const char* button :
            {"OnClickAccept", "WebViewWindow/OnClickClose", "OnClickDownloadEveryTime", "OnClickBackGround"}) {
            try {
                if (!stage->Shows(button)) continue;
                stage->Tap(button);
                break;
            } catch (const Error&) { // something covers the button
            }
        }
        Wait(0);
    }

    const std::uint32_t seed = Number("HOSTILE_SEED", 1);
    HostileMessages messages{seed};
    const std::vector<std::pair<WindowIndex, std::string>> windows = WindowsThatStandAlone();
    std::vector<WindowIndex> opened;
};

/// HOSTILE_SEED sets other values, HOSTILE_ROUNDS sends more of them.
TEST_P(HostileServer, DoesNotCrashTheClient)
{
    EnterField();
    messages.Learn(Encode(world.lastArea));
    messages.Learn(Encode(world.Piece<BattleWorld>().Start()));
    GoThere();
    SayAll({Values::Empty, Values::Highest, Values::Lowest, Values::Random});
    for (std::uint32_t round = Number("HOSTILE_ROUNDS", 0); round > 0; --round) SayAll({Values::Random});
    GameMainObject::GoToTitle();
    ReachTitle();
    EnterFieldAgain();
}
INSTANTIATE_TEST_SUITE_P(In, HostileServer, testing::ValuesIn(modes), NameOfMode);
INSTANTIATE_TEST_SUITE_P(Before, HostileServer, testing::ValuesIn(beforeField), NameOfMode);

class LostConnection : public InMode {
protected:
    /// Opens many windows, whose requests the server doesn't answer.
    void AskInManyWindows()
    {
        world.isSilent = true;
        const auto windows = WindowsThatStandAlone();
        for (std::size_t i = 0; i < windows.size(); i += 16) {
            WindowManager::CreateAndOpen(windows[i].first);
            Wait(0.1f);
        }
        CommonDialogManager::ForceClose();
    }
    ErrorLog errors;
};
/// The player has looked at another program for an hour, and the server closes the connection just as they come back.
TEST_P(LostConnection, LeadsToTheTitleWhereThePlayerCanLogInAgain)
{
    EnterField();
    for (const float after : {0.7f, 30.0f}) { // the connection is lost on the way into the mode, and in the mode
        SCOPED_TRACE(after);
        GetParam().begin(*this);
        if (Until(GetParam().isThere, after)) Wait(1);
        if (GetParam().meanwhile == Mode::OpensWindows) AskInManyWindows();
        errors.Take();
        LeaveFor({3'600'000});
        Wait(0.5f);
        world.area.HangUp();
        EXPECT_EQ(Read(), "The server no longer answers. You return to the title.");
        ReachTitle();
        world.isSilent = false;
        EnterFieldAgain();
        EXPECT_EQ(Dialog(), "");
        EXPECT_FALSE(CommunicationWaiting::IsWaiting());
        EXPECT_EQ(errors.Take(), "");
    }
}
INSTANTIATE_TEST_SUITE_P(In, LostConnection, testing::ValuesIn(modes + 1, std::end(modes)), NameOfMode);

class Tunnel : public InMode {
protected:
    ErrorLog errors;
};
/// The connection is gone for ten seconds while the player is on the way into the mode, and again in the mode.
TEST_P(Tunnel, KeepsThePlayerFromNothing)
{
    EnterField();
    errors.Take();
    GetParam().begin(*this);
    Until(GetParam().isThere, 0.4f);
    for (int tunnels = 0; tunnels < 2; ++tunnels) {
        PassTunnel();
        EXPECT_TRUE(Until(GetParam().isThere, 30)) << tunnels;
        Wait(1);
        EXPECT_EQ(Dialog(), "");
        EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    }
    world.SendArea();
    Arrive();
    EXPECT_EQ(Hindrances(), "");
    EXPECT_EQ(errors.Take(), "");
}
INSTANTIATE_TEST_SUITE_P(In, Tunnel, testing::ValuesIn(modes), NameOfMode);

class OtherAccount : public HostileServer {
protected:
    /// The texts that each window shows.
    std::map<std::string, std::string> LookAround()
    {
        std::map<std::string, std::string> seen;
        for (const auto& [index, name] : windows) {
            if (WindowManager::IsActiveWindow(index)) continue;
            WindowManager::CreateAndOpen(index);
            Wait(0.2f);
            Until([] { return !AssetBundleManager::IsDownloading(); }, 3);
            Wait(0.1f);
            if (const WindowBase* window = WindowManager::GetWindow(index))
                for (const UILabel* label : window->object.Below<UILabel>())
                    seen[name] += label->object.name + ": " + label->Text() + "\n";
            CommunicationWaiting::ForceClose();
            if (!Dialog().empty()) CommonDialogManager::ForceClose();
            WindowManager::Delete(index);
        }
        return seen;
    }
    void ChangeAccount()
    {
        // A pending move to another server must not stop the player from leaving.
        Receiver().Dispatch(Encode(A2C_reconnect_address{.ipaddress = "127.0.0.1", .port = 1}));
        GameMainObject::GoToTitle();
        ReachTitle();
        ZumbrelLink::LinkAuth::ClearLinkSessionToken();
        ZumbrelLink::LinkAuth::ClearLinkDeviceToken();
        clock.now = DateTime{1'700'000'000'000};
        EnterFieldAgain();
    }
};
/// For a player without any data, each window shows the same before and after another account has been played.
TEST_P(OtherAccount, SeesNothingOfTheFormerAccount)
{
    EnterField();
    world.area.On<C2A_end_area_initialize>([this](const auto&) {
        if (world.isSilent) world.area.Send(A2C_screen_fade_in{});
    });
    world.isSilent = true;
    ChangeAccount();
    const auto before = LookAround();
    world.isSilent = false;
    ChangeAccount();
    EXPECT_NE(LookAround(), before);
    SayAll({Values::Random});
    YondelBattleMatchingWindow::Announce({1, {{.accountid = 7}}}); // too late for the player to see the announcement
    world.isSilent = true;
    ChangeAccount();
    for (const auto& [name, seen] : LookAround()) EXPECT_EQ(seen, before.contains(name) ? before.at(name) : "") << name;
}
INSTANTIATE_TEST_SUITE_P(In, OtherAccount, testing::Values(modes[0]), NameOfMode);

} // namespace

} // namespace yondel
