// Tests the way from the title to the field, and the faults that can occur on it.
#include "boot/account/account_model.h"
#include "boot/avatar/avatar_setup_block_manager.h"
#include "boot/avatar/character_avatar.h"
#include "boot/game_main_object.h"
#include "boot/title/title_scene.h"
#include "boot/title/world_list_model.h"
#include "boot/yondel_scene_manager.h"
#include "core/platform/deployment.h"
#include "core/settings/game_config.h"
#include "field/field_scene.h"
#include "field/presentation/character_base_model_setting.h"
#include "items/inventory/item_inventory_model.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "protocol/battle.h"
#include "protocol/enums.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "resources/bundles/asset_bundle_additional_info.h"
#include "resources/bundles/asset_bundle_manager.h"
#include "resources/bundles/content_packer.h"
#include "testworld/playing.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/window_manager.h"

#include "engine/camera.h"
#include "engine/graphics/material.h"
#include "engine/platform/files.h"
#include "engine/ui/ui_input.h"
#include "engine/ui/ui_table.h"

#include <gtest/gtest.h>
#include <thread>

namespace yondel {
namespace {

// Adds the two beginnings that many of these tests share: choosing a world by hand, and going as a
// newcomer as far as the avatars.
class PlayingTest : public Playing {
protected:
    // Takes the first entry of the list and confirms it. The title may be ready while the list
    // still covers it, so both conditions are awaited together; on failure, the text of an open
    // dialog tells why.
    void ChooseWorld()
    {
        Tap("worldListItemPrefab(Clone)");
        Tap("worldList/OnClickConfirm");
        ASSERT_TRUE(Until([this] { return IsTitleReady() && !stage->Shows("worldList"); })) << Dialog();
    }
    /// Starts as a new player in an empty world, and goes on to the choice of an avatar.
    void GoToAvatars()
    {
        // With only one world published, the title becomes ready without asking for a choice.
        world.PublishWorlds({world.World(1, "Brackenward")});
        Start();
        ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
        Login();
        Tap("GraphicsSetupWindow/OnClickConfirm");
        Tap("OnClickDownloadEveryTime");
        WaitForAvatars();
    }
};

// Goes the whole way of a newcomer, then logs in twice. The first login continues from the open
// title, the second follows a restart.
TEST_F(PlayingTest, ANewPlayerCreatesAnAvatarAndCanLogInAgain)
{
    Start();
    ASSERT_TRUE(Until([this] { return stage->Shows("worldList"); }));
    for (const char* button : {"OnClickNews", "OnClickServiceCenter", "OnClickDownload"}) {
        Wait(1);
        // Closes the world list that the start or the previous round has left open, since the
        // support menu can't be reached through it.
        stage->Back();
        Tap("OnClickSupportMenu");
        Tap(button); // the game first asks the player to choose a world
        ASSERT_TRUE(Until([this] { return stage->Shows("worldList"); })) << button;
    }
    Picture("worlds");
    ChooseWorld();
    Picture("title");
    Tap("OnClickBackGround");
    Tap("OcClickGoToTos");
    Wait(1);
    Picture("terms");
    stage->Back();
    Tap("OcClickGoToPp");
    Wait(1);
    Picture("privacy");
    Tap("OcClickGoToTop");
    Tap("OnClickAccept");
    Tap("WebViewWindow/OnClickClose");
    Tap("GraphicsSetupWindow/OnClickConfirm");
    Tap("OnClickDownloadEveryTime");

    WaitForAvatars();
    Picture("travellers");
    // Leaves the name empty, so that the first attempt must be refused with a notice and the form
    // stays open for the next.
    ChooseAvatar("");
    Tap("AvatarSetup/OnClickOK");
    EXPECT_EQ(Read(), "Please enter a name of up to 12 letters, without spaces.");
    // The spaces around the name must be gone when it reaches the server, which is checked below
    // as "Mira".
    stage->Get<UIInput>("InputName").SetValue(" Mira ");
    stage->Tap(stage->Get<UIGrid>("HairStyleList").GetChildList()[2]->object);
    Wait(1);
    Picture("avatar");
    Tap("AvatarSetup/OnClickOK");
    // The server doesn't move the player on after the creation here, so the way leads back to the
    // title and not into the field.
    ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
    ASSERT_EQ(world.players.size(), 1u);
    const TestWorld::Player& player = world.players.begin()->second;
    EXPECT_EQ(player.name, "Mira");
    EXPECT_EQ(player.species, 1u);
    EXPECT_EQ(player.avatar,
        (std::vector<std::uint64_t>{2, 40102002001, 40102003001, 40102001001, 40102000003, 0, 0, 0, 1, 0, 0}));

    // The world of the last login is chosen already, also after a restart.
    Login();
    ASSERT_TRUE(Until([this] { return world.entered == 1; })) << Dialog();
    Start();
    ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
    Login();
    ASSERT_TRUE(Until([this] { return world.entered == 2; })) << Dialog();
    // Both logins used the account of the first one; a second player here would mean that the
    // device had forgotten it.
    EXPECT_EQ(world.players.size(), 1u);
}

// Closes the terms without accepting them, twice. The second round shows that the title really
// works again and that the terms are still asked for.
TEST_F(PlayingTest, ALoginWithoutAcceptedTermsLeadsBackToTheTitle)
{
    world.PublishWorlds({world.World(1, "Brackenward")});
    Start();
    for (int time = 0; time < 2; ++time) {
        ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
        Tap("OnClickBackGround");
        ASSERT_TRUE(Until([this] { return stage->Shows("OnClickAccept"); })) << Dialog();
        // The title must not take taps while the terms lie over it.
        EXPECT_FALSE(IsTitleReady());
        WindowManager::Delete(WindowIndex::TermOfServiceWindow);
    }
}

/// On a phone, the title often stays open for days.
TEST_F(PlayingTest, ATitleThatWasOpenWhileItsWorldMovedLeadsToTheNewServersAndContent)
{
    // Publishes the world with one value replaced. Each call starts from a fresh entry, so the
    // change of the call before is undone: publishing a new content address also brings back the
    // right login port. The key must exist in the entry, because the result of the search is
    // dereferenced at once.
    const auto publish = [this](std::string_view key, const Json& value) {
        Json::Object entry = world.World(1, "Brackenward").Members();
        std::ranges::find(entry, key, &Json::Object::value_type::first)->second = value;
        world.PublishWorlds({entry});
    };
    constexpr int abandonedPort = 1;
    // The title opens with a login port that doesn't lead to the test server. A client that kept
    // this address would not get in later.
    publish("login_sv_port", abandonedPort);
    // A newcomer who has agreed to the terms and has a name goes straight into the area, without
    // the steps that other tests cover.
    world.newcomer = {.hasAgreed = true, .name = "Mira"};
    Config::GetGameConfig().GlobalGraphicsSetup = true;
    Start();
    ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();

    ContentServer newContent;
    // Marks the new content with a limit of 999, so that the last check can tell from which server
    // the settings came.
    newContent.Publish(PackContent(world.Content("DEFAULT_LIMIT_GOLD", "999")));
    publish("cdn_url", newContent.Url());
    Login();
    Tap("OnClickDownloadEveryTime");
    EXPECT_TRUE(Until([this] { return world.entered > 0; })) << Dialog();
    EXPECT_EQ(GameSettingsHelper::DefaultLmitGold, 999u);
}

/// A notice reports each fault; once the fault is gone, the player can log in.
TEST_F(PlayingTest, ServerErrorsLeadBackToAWorkingTitle)
{
    GoToAvatars();
    // Closes the connection while the player is choosing an avatar, before the table of faults
    // below begins.
    world.login.HangUp();
    EXPECT_EQ(Read(), "The server no longer answers. You return to the title.");
    // Gives the player a name on the server, so that the logins below lead into the area and no
    // longer to the avatars.
    world.players.begin()->second.name = "Mira";

    const std::string unreachable = "The server can't be reached. Please try again where the reception is good.";
    const std::string lost = "The connection to the server was lost.";
    // One fault of the way to the area: set(true) causes it, set(false) repairs it, and the notice
    // is what the player must read in between.
    struct Case {
        const char* name;
        std::string notice;
        std::function<void(bool isFaulty)> set;
    };
    // The answer of a gate that suits this client. The case of the old client raises it from 3.28
    // to 4.0.
    const ServedAnswer version = {.body = R"({ "master_version": { "major": 3, "minor": 28, "revision": 0 } })"};
    const Case cases[] = {
        {"gate down", unreachable,
            [&](bool isFaulty) {
                world.gate.Answer("/android/version.json", isFaulty ? ServedAnswer{.status = 500} : version);
            }},
        {"old client", "There is a new version of the game. Please update it to go on playing.",
            [&](bool isFaulty) {
                world.gate.Answer("/android/version.json",
                    isFaulty
                        ? ServedAnswer{.body = R"({ "master_version": { "major": 4, "minor": 0, "revision": 0 } })"}
                        : version);
            }},
        {"servers of another version", "There is a new version of the game. Please update it to go on playing.",
            [&](bool isFaulty) { world.protocolMinor = isFaulty ? 27 : 28; }},
        {"login server closes", "The server no longer answers. You return to the title.",
            [&](bool isFaulty) { world.hangsUpAtLogin = isFaulty; }},
        {"login server silent", lost, [&](bool isFaulty) { world.greetsAtLogin = !isFaulty; }},
        {"area server silent", lost, [&](bool isFaulty) { world.greetsInArea = !isFaulty; }},
    };
    for (const Case& fault : cases) {
        SCOPED_TRACE(fault.name);
        ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
        fault.set(true);
        Tap("OnClickBackGround");
        // Only this fault lies behind the login server, so the web window opens first and must be
        // closed to get to it.
        if (fault.name == std::string("area server silent")) Tap("WebViewWindow/OnClickClose");
        // Waits for the notice but doesn't assert it; the comparison below reports a missing one
        // together with its text.
        Until([this] { return !Dialog().empty(); });
        // Repairs the fault while the notice is still open. Once the notice is closed, the title
        // may try again at once, and then has to succeed.
        fault.set(false);
        EXPECT_EQ(Read(), fault.notice);
        ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
        const int before = world.entered;
        Login();
        ASSERT_TRUE(Until([&] { return world.entered > before; })) << Dialog();
        // a question of the game, which the title must not leave open
        CommonDialogManager::Open_YesNo("Leave the party?", {});
        world.area.HangUp();
        // The notice must cover the question before it is read, or Read would answer the question
        // instead.
        EXPECT_TRUE(Until([this] { return Dialog() != "Leave the party?"; }));
        EXPECT_EQ(Read(), "The server no longer answers. You return to the title.");
        // Collects the text of any dialog at every check until the title is ready. A question that
        // came up for a single check would still be found in the string afterwards.
        std::string asked;
        ASSERT_TRUE(Until([&] {
            asked += Dialog();
            return IsTitleReady();
        }));
        EXPECT_EQ(asked, "") << "the question that the notice has covered comes back for no moment";
    }
    // Two of the cases show the same notice about a new version, but only one of them may open a
    // page outside the game.
    EXPECT_EQ(platform.device.opened.size(), 1u) << "the old client opens the store";
}

TEST_F(PlayingTest, AQuestionFromTheFieldIsClosedBeforeTheTitleAppears)
{
    EnterField();
    int takenAway = 0;
    // The action lets whoever asked the question know that it was taken away. It must run exactly
    // once, neither skipped nor repeated by the change of scene.
    CommonDialogManager::AddForceCloseAction([&] { ++takenAway; });
    CommonDialogManager::Open_YesNo("Leave the party?", {});
    GameMainObject::GoToTitle();
    ASSERT_TRUE(Until([this] { return IsTitleReady(); }));
    EXPECT_EQ(Dialog(), "");
    EXPECT_EQ(takenAway, 1);
}

TEST_F(PlayingTest, ALostConnectionLeadsToTheTitleEvenIfTheServerHasAskedForAnAvatar)
{
    EnterField();
    world.area.HangUp();
    ASSERT_TRUE(Until([this] { return !Dialog().empty(); }));
    Wait(0.5f);
    // The connection is gone, so the message is handed directly to the receiver, as if it had
    // still been waiting there when the notice opened. It must not lead the player to the avatars.
    Receiver().Dispatch(Encode(L2C_request_setting_avatar{}));
    ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
}

TEST_F(PlayingTest, AnUnreachableWorldListOrAccountServiceKeepsThePlayerOnTheTitle)
{
    // Both faults are in place before the start, but the player meets them one after the other:
    // first the world list, then the account service at the tap on the title.
    world.accounts.lostRequest = "/auth/devices";
    const std::string unreachable = "The server can't be reached. Please try again where the reception is good.";
    world.gate.Answer("/worlds.json", {.status = 503});
    Start();
    ASSERT_TRUE(Until([] { return TitleScene::GetInstance() && TitleScene::GetInstance()->IsInitialized(); }));
    // Publishes the list while the notice about it is still open, so that the next attempt finds
    // it.
    world.PublishWorlds({world.World(1, "Brackenward")});
    EXPECT_EQ(Read(), unreachable);
    ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
    Tap("OnClickBackGround");
    EXPECT_EQ(Read(), unreachable);
    ASSERT_TRUE(Until([this] { return IsTitleReady(); }));
    world.accounts.lostRequest.clear();
    Login();
}

TEST_F(PlayingTest, AFullDeviceIsReportedAndTheGameContinuesOnceThereIsRoom)
{
    const std::string noRoom =
        "There is no room left on this device for what the game needs. Please make some, and try again.";
    const auto bundles = platform.device.CacheFolder() / "bundles";
    // Puts a file where the folder for the content belongs. Nothing can be created below it, so
    // storing fails as it does without room.
    WriteFile(bundles, "nothing can be stored below a file");
    // The account is stored separately from the content and gets a fault of its own, which shows
    // only after the first has been repaired.
    platform.credentials.full = true;
    world.PublishWorlds({world.World(1, "Brackenward")});
    Start();
    EXPECT_EQ(Read(), noRoom) << "the content can't be stored";
    std::filesystem::remove(bundles);
    // This tap makes the title try the content again; the next one begins the login, which has to
    // store the account.
    Tap("OnClickBackGround");
    ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
    Tap("OnClickBackGround");
    EXPECT_EQ(Read(), noRoom) << "the account can't be stored";
    platform.credentials.full = false;
    ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
    Tap("OnClickBackGround");
    EXPECT_TRUE(Until([this] { return stage->Shows("TermOfServiceWindow"); })) << Dialog();
}

/// The title fetches the world's content list again, and that list may come slowly.
TEST_F(PlayingTest, DownloadingAllContentFromTheMenuWaitsForASlowContentList)
{
    EnterField();
    Tap("OnClickGameMenu");
    Tap("OnClickOthers");
    Tap("OnClickDetails");
    const std::string list(AssetBundleAdditionalInfo::FilePath);
    // Shared between the game's thread and the one that serves the answer. The handler holds its
    // own share, so the flag lives as long as the handler does.
    const auto isLookedUp = std::make_shared<std::atomic<bool>>(false);
    // Packs the body once, when the handler is made, and copies it into each answer.
    world.content.Answer(list, [=, body = PackContent(world.Content()).files.at(list)](const ServedRequest&) {
        // Holds the list back until the test has seen the game without its content, but for no
        // more than 5000 steps of at least a millisecond, so that the server doesn't hang if that
        // moment doesn't come.
        for (int i = 0; i < 5000 && !*isLookedUp; ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return ServedAnswer{.body = body};
    });
    Tap("OnClickDownLoadData");
    Tap("CommonDialog/foot/buttons/YES");
    ASSERT_TRUE(Until([&] {
        // The bundle manager is not initialized while the title fetches the list. Seeing this
        // releases the answer, so the wait for the download window has certainly met a missing
        // list.
        if (!AssetBundleManager::IsInitialized()) *isLookedUp = true;
        return stage->Shows("OnClickDownloadConfirm") || !Dialog().empty();
    }));
    EXPECT_EQ(Dialog(), "");
}

// The back key depends on what is open: on the bare title it asks before quitting, and over the
// terms it only closes them.
TEST_F(PlayingTest, TheBackKeyAsksBeforeQuittingAndClosesTheTermsOfService)
{
    world.PublishWorlds({world.World(1, "Brackenward")});
    Start();
    ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
    stage->Back();
    EXPECT_EQ(Dialog(), TextOf("DIC_CMN_QUIT_APPLICATION"));
    Tap("CommonDialog/foot/buttons/CANCEL");
    Tap("OnClickSupportMenu");
    Tap("OnClickTermOfService");
    ASSERT_TRUE(Until([this] { return stage->Shows("TermOfServiceWindow"); }));
    stage->Back();
    EXPECT_TRUE(Until([this] { return !stage->Shows("TermOfServiceWindow"); }, 3));
}

TEST_F(PlayingTest, OnADesktopARestoreLinkOpensTheAccountTransferForm)
{
    platform.links.accepted = {"yondel://"};
    world.PublishWorlds({world.World(1, "Brackenward")});
    Start();
    ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
    // Changes the system only once the title is ready, as the content has been fetched by then.
    platform.device.system = SystemKind::Linux; // this world has no content for Linux
    platform.links.Arrive("yondel://restore/s3cret-restore");
    ASSERT_TRUE(Until([this] { return stage->Shows("UIInheritFormWindow"); }, 5));
    // The last part of the link is filled in as the code; the player need not type it.
    EXPECT_EQ(stage->Get<UIInput>("formInput").Value(), "s3cret-restore");
}

TEST_F(PlayingTest, AnAccountIsTransferredFromAnotherDevice)
{
    // The account to be transferred has its avatar in world 2, which therefore comes first in the
    // order.
    world.worldOrder = {{.world_id = 2, .order_num = 0, .is_existavater = true}, {.world_id = 1, .order_num = 1}};
    platform.links.accepted = {"yondel://"};
    Start();
    ChooseWorld();
    platform.links.Arrive("yondel://restore/s3cret-wrong"); // the link comes before the form is open
    Tap("OnClickSupportMenu");
    Wait(1);
    Picture("support");
    Tap("OnClickInheritanceMenu");
    Wait(1);
    Picture("transfer");
    platform.links.accepted = {"yondel:"};
    // A second link arrives while the transfer menu is open. The form must show its code as soon
    // as it opens.
    platform.links.Arrive("yondel://restore/s3cret-wrong");
    Tap("OnClickInheritFormButton");
    Wait(1);
    EXPECT_EQ(stage->Get<UIInput>("formInput").Value(), "s3cret-wrong");
    Picture("code");
    Tap("UIInheritFormWindow/OnSubmit");
    // Closes the question that comes before the transfer; the next Read gets its result.
    Read();
    EXPECT_EQ(Read(), "The account could not be transferred. (5)");
    Wait(1);
    // The form is still open after the failure, so only the code is replaced and sent again.
    stage->Get<UIInput>("formInput").SetValue("s3cret-restore");
    Tap("UIInheritFormWindow/OnSubmit");
    Read();
    EXPECT_EQ(Read(), "Your account is now on this device.");
    ASSERT_TRUE(Until([this] { return stage->Shows("worldList") && IsTitleReady(); })) << Dialog();
    EXPECT_EQ(stage->Text("worldListItemPrefab(Clone)"), "Tallowmere") << "the world in which the account plays";
    // The device must now hold a token that the account service knows. Without any token, the
    // empty text is looked up and the check fails.
    EXPECT_TRUE(world.accounts.devices.contains(platform.credentials.token.value_or("")));
}

// The answer of the service stalls, which keeps the transfer running for as long as the test looks
// at the menu.
TEST_F(PlayingTest, ThePlayerCantLeaveTheSupportMenuWhileAnAccountIsTransferred)
{
    world.accounts.http.Answer("/auth/restore_tokens/consume", {.body = "{  }", .fault = ServedAnswer::Fault::Stall});
    Start();
    ChooseWorld();
    Tap("OnClickSupportMenu");
    Tap("OnClickInheritanceMenu");
    Tap("OnClickInheritFormButton");
    Wait(1);
    stage->Get<UIInput>("formInput").SetValue("s3cret-restore");
    Tap("UIInheritFormWindow/OnSubmit");
    Read();
    Wait(1);
    // The stage throws when the button can't be tapped, so the exception is the proof that the
    // menu is blocked.
    EXPECT_THROW(stage->Tap("supportMenu/OnClickClose"), Error);
}

TEST_F(PlayingTest, ADeviceWhoseAccountWasMovedGetsANewOneIfThePlayerAgrees)
{
    EnterField();
    const std::string former = platform.credentials.token.value_or("");
    // The service no longer knows this device, as after a transfer to another one.
    world.accounts.devices.clear();
    // NO comes first: the round after it must find the same question and the former token, which
    // shows that declining has changed nothing.
    for (const char* answer : {"NO", "YES"}) {
        Start();
        ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
        Tap("OnClickBackGround");
        ASSERT_TRUE(Until([this] { return !Dialog().empty(); }));
        EXPECT_EQ(Dialog(), "This account has moved to another device. Do you want to begin anew here?");
        EXPECT_EQ(platform.credentials.token.value_or(""), former);
        Tap(std::string("CommonDialog/foot/buttons/") + answer);
    }
    EXPECT_TRUE(Until([this] { return stage->Shows("WebViewWindow"); })) << Dialog();
    // The service's list was emptied above, so a token found in it now must have been registered
    // after the player agreed.
    EXPECT_TRUE(world.accounts.devices.contains(platform.credentials.token.value_or("")));
}

TEST_F(PlayingTest, AfterTheSessionHasEndedThePlayerCanLogInWithoutARestart)
{
    EnterField();
    // Logs in while the service has forgotten all sessions, reads the notice, and ends on a title
    // that is ready again. The device itself stays registered.
    const auto findSessionEnded = [this] {
        GameMainObject::GoToTitle();
        ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
        world.accounts.sessions.clear();
        Tap("OnClickBackGround");
        Read();
        ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
    };
    findSessionEnded();
    // With the session gone but the device still known, a plain login must get a new session and
    // reach the field.
    Login();
    ASSERT_TRUE(Until([this] { return world.entered == 2 && IsInField(); })) << Dialog();
    findSessionEnded();
    // Now the device is unknown as well. The player must get the question about the moved account,
    // not the notice about an ended session again.
    world.accounts.devices.clear();
    Tap("OnClickBackGround");
    ASSERT_TRUE(Until([this] { return !Dialog().empty(); }));
    EXPECT_EQ(Dialog(), "This account has moved to another device. Do you want to begin anew here?");
}

TEST_F(PlayingTest, AfterTheBenchmarkTheGraphicsAreSetUpAndTheLoginContinues)
{
    world.PublishContent("BENCHMARK_ENABLED", "1");
    world.PublishWorlds({world.World(1, "Brackenward")});
    Start();
    ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
    Tap("OnClickBackGround");
    Tap("OnClickAccept");
    ASSERT_TRUE(Until([this] { return !Dialog().empty(); }));
    EXPECT_EQ(Dialog(), "Do you want to test how well the game runs on this device?");
    Tap("CommonDialog/foot/buttons/YES");
    // The benchmark runs in the field scene, so the existence of that scene shows that it has
    // begun.
    ASSERT_TRUE(Until([] { return bool(FieldScene::GetInstance()); }));
    EXPECT_EQ(Read(), "The game runs on this device.");
    // The benchmark has set up the graphics itself, which is why the window for them doesn't come
    // and the login goes on with the web window.
    EXPECT_TRUE(Config::GetGameConfig().GlobalGraphicsSetup);
    Tap("WebViewWindow/OnClickClose");
    Tap("OnClickDownloadEveryTime");
    WaitForAvatars();
}

TEST_F(PlayingTest, ASkippedBenchmarkChangesNoSettingsAndIsOfferedAgain)
{
    ContentFiles content = world.Content("BENCHMARK_ENABLED", "1");
    std::string& scene = content.at("EventScene/000000/1.txt");
    // Rewrites the script of the scene so that it opens its menu, allows skipping, and starts the
    // benchmark at 3 instead of 0, which leaves time to tap. The 13 characters are the length of
    // the text searched for; if the script lacks it, replace throws and the test fails here.
    scene.replace(scene.find("<Benchmark=0,"), 13, "<OpenEventMenu=0,5><EventSkip=0,5><Benchmark=3,");
    world.content.Publish(PackContent(content));
    world.PublishWorlds({world.World(1, "Brackenward")});
    Start();
    ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
    // Remembers the setting instead of expecting a fixed value, since the check is that skipping
    // leaves it as it was.
    const bool wasSetUp = Config::GetGameConfig().GlobalGraphicsSetup;
    Tap("OnClickBackGround");
    Tap("OnClickAccept");
    const std::string question = "Do you want to test how well the game runs on this device?";
    ASSERT_TRUE(Until([&] { return Dialog() == question; }));
    Tap("CommonDialog/foot/buttons/YES");
    ASSERT_TRUE(Until([this] { return stage->Shows("UIEventSceneMenu/OnClickSkip"); }));
    Tap("UIEventSceneMenu/OnClickSkip");
    Tap("CommonDialog/foot/buttons/YES");
    // Waits for the title and the dialog together, because a dialog could also be open while the
    // scene is still being left.
    ASSERT_TRUE(Until([this] { return TitleScene::GetInstance() && !Dialog().empty(); }));
    EXPECT_EQ(Dialog(), question);
    EXPECT_EQ(Config::GetGameConfig().GlobalGraphicsSetup, wasSetUp);
}

TEST_F(PlayingTest, TheAvatarShowsTheChosenHairFaceAndEyes)
{
    GoToAvatars();
    ChooseAvatar("Mira");
    Wait(3);
    Picture("avatar_first_look");
    const SceneObject& model = *AvatarSetupBlockManager::GetInstance()->CurrentFocusedCharacter()->Model;
    const auto& parts = *model.FirstBelow<CharacterBaseModelSetting>();
    // Collects the textures of the face and compares them by identity. The shared pointers keep
    // the earlier ones alive, so a new texture can't turn up at the address of an old one and look
    // unchanged.
    const auto eyes = [&] {
        std::vector<std::shared_ptr<Texture>> pictures;
        for (const auto& material : parts.GetDefaultFaceMeshRenderer()->AllUsed())
            pictures.push_back(material->MainTexture());
        return pictures;
    };
    const auto choose = [this](const char* list, std::size_t index) {
        stage->Tap(stage->Get<UIGrid>(list).GetChildList().at(index)->object);
        Wait(1);
    };

    choose("HairStyleList", 2);
    // The list counts from 0 and the names of the models from 1, so index 2 must bring a model
    // with 003 and, below, face 1 one with 002.
    EXPECT_NE(parts.HairObjectRoot->name.find("11_003"), std::string::npos) << parts.HairObjectRoot->name;
    choose("FacesList", 1);
    EXPECT_NE(parts.FindFace(1)->ObjectRoot->name.find("10_002"), std::string::npos);
    // Taken after the change of face, which may bring other textures itself; the comparison then
    // shows the effect of the eye color alone.
    const auto before = eyes();
    choose("EyeColorList", 1);
    EXPECT_NE(eyes(), before);
    choose("HairColorList", 2);
    Picture("avatar_second_look");

    // The angle between the camera's view and the model's. It changes whether the drag turns the
    // figure or moves the camera around it.
    const auto side = [&] { return YawOf(Camera::Main()->transform.Forward()) - YawOf(model.transform.Forward()); };
    const float front = side();
    stage->Down({500, 500});
    for (const float x : {550, 650, 750}) stage->Move({x, 500}), Wait(0.1f);
    stage->Up({750, 500});
    Wait(1);
    // DeltaAngle takes the short way round the circle: from 170 to -170 degrees is 20 and not 340,
    // so a plain difference would be wrong near the turn.
    EXPECT_GT(std::abs(DeltaAngle(front, side())), 20);
    EXPECT_TRUE(world.Visitor().avatar.empty()) << "the client sends the avatar only at the end";
}

TEST_F(PlayingTest, TheBackKeyIsIgnoredWhileTheAvatarIsBeingCreated)
{
    GoToAvatars();
    ChooseAvatar("Mira");
    Wait(1);
    Tap("AvatarSetup/OnClickOK");
    // Two frames after the tap, the request is under way and the form is still in transition,
    // which is when the back key would do harm.
    stage->Frames(2);
    stage->Back();
    // The menu must stay away for the full two seconds, so this check takes that long whenever it
    // passes.
    EXPECT_FALSE(Until([this] { return stage->Shows("AvatarSetupSceneMenu"); }, 2))
        << "the back key must not lead back to the choice of avatars";
}

TEST_F(PlayingTest, AnExistingAvatarCanGetAnotherNameAndLook)
{
    GoToAvatars();
    ChooseAvatar("Mira");
    // Lets the server lead the player on into the area after the creation, instead of back to the
    // title.
    world.movesOnAfterCreation = true;
    Tap("AvatarSetup/OnClickOK");
    ASSERT_TRUE(Until([this] { return world.entered == 1 && IsInField(); })) << Dialog();
    Wait(2); // until the loading picture has gone

    TestWorld::Player& player = world.players.begin()->second;
    player.avatar[6] = 77; // the item in this slot must survive a new look
    // Tells the client's inventory about the avatar that the server has changed, including the
    // item in its slot. The makeover starts from what the client knows.
    ItemInventoryModel::Get().OnUpdateInventory(
        {.flag = 4,
            .character = {.characters = {{.serial = 9, .code = 60102000203, .name = "Mira", .avatar = player.avatar}}}},
        {});
    FieldScene::GetInstance()->SettingAvatarCustomScene(AvatarSelectMode::Makeover);
    WaitForAvatars();
    ChooseAvatar("Mirabel");
    Wait(1);
    // Checks the length of the list before it takes the last look, which the player doesn't own.
    // The assertion leaves only this lambda, so the test itself goes on after a failure.
    const auto chooseLast = [this](const char* list, std::size_t count) {
        const auto looks = stage->Get<UIGrid>(list).GetChildList();
        ASSERT_EQ(looks.size(), count) << "looks that the player doesn't own yet are listed, too";
        stage->Tap(looks.back()->object);
        Wait(0.5f);
    };
    // A message about a battle interrupts the makeover and closes it. The makeover must open again
    // afterwards as if nothing had happened.
    world.area.Send(A2C_battle_request_select_team{});
    ASSERT_TRUE(Until([this] { return !stage->Shows("AvatarSetup"); }, 5));
    WindowManager::Close(WindowIndex::BattleNormalSelectTeamWindow);
    Wait(1);
    ChooseAvatar("Mirabel");
    Wait(1);
    chooseLast("HairStyleList", 5);
    Tap("AvatarSetup/OnClickClose");
    ASSERT_TRUE(Until([this] { return !stage->Shows("AvatarSetup"); }, 5));
    ChooseAvatar("Mirabel");
    Wait(1);
    // The hair chosen before the form was closed has been dropped, so there is nothing to buy
    // until it is chosen again.
    EXPECT_FALSE(stage->Shows("OnClickPurchase"));
    chooseLast("HairStyleList", 5);
    Picture("makeover");
    Tap("OnClickPurchase");
    ASSERT_TRUE(Until([] { return WindowManager::IsActiveWindow(WindowIndex::AvatarPartsPurchaseConfirmDialog); }, 5));
    Wait(0.5f);
    Picture("makeover_purchase");
    Tap("OnClickBuyItemButton");
    EXPECT_EQ(Read(), TextOf("DIC_AVATAR_SETUP_AVATAR_ITEM_UNLOCKED"));
    // Once the hair is bought, no chosen look is left to pay for, and the button goes.
    EXPECT_TRUE(Until([this] { return !stage->Shows("OnClickPurchase"); }, 5));
    // This face is chosen but not bought, which leads to the question about going on without looks
    // that aren't owned.
    chooseLast("FacesList", 3);
    world.Ignore<C2A_request_update_avatar>();
    Tap("AvatarSetup/OnClickOK");
    EXPECT_EQ(Read(), "Some of these looks are not yours yet. Do you want to go on without them?");
    // Waits longer than the client waits for the ignored request, so that its error is reported.
    // The empty dialog below shows that it comes once.
    Wait(32);
    EXPECT_EQ(Read(), TextOf("DIC_ERROR_COMMUNICATION"));
    EXPECT_EQ(Dialog(), "");
    // Replaces the ignored request with a handler that stores the new avatar and answers, so that
    // the same form can be sent again.
    world.area.On<C2A_request_update_avatar>([&](const C2A_request_update_avatar& request) {
        player.avatar = request.avatar;
        world.area.Send(A2C_response_update_avatar{});
    });
    Tap("AvatarSetup/OnClickOK");
    ASSERT_TRUE(Until([this] { return world.entered == 2; })) << Dialog();
    EXPECT_EQ(player.name, "Mirabel");
    // The bought hair has been taken over, the face that wasn't bought has not, and the item in
    // the slot is still there.
    EXPECT_EQ(player.avatar[enum_avatar_index::hair_style], 40102000005u);
    EXPECT_EQ(player.avatar[enum_avatar_index::face], 40102002001u);
    EXPECT_EQ(player.avatar[enum_avatar_index::slot1], 77u);
    EXPECT_FALSE(FieldScene::GetInstance()->IsAvatarScene());
}

TEST_F(PlayingTest, ALostConnectionIsStillReportedToAPlayerWhoHasCreatedAnAvatarAgain)
{
    EnterField();
    // Marks the avatar as created before, although the scene opens in its initial mode; together
    // they make this a second creation.
    UserFlagModel::GetInstance().Set(UserFlagKey::CategorySnario, UserFlagKey::IndexAvatarCreated, 1);
    FieldScene::GetInstance()->SettingAvatarCustomScene(AvatarSelectMode::Initial);
    WaitForAvatars();
    ChooseAvatar("Mirabel");
    // The server answers by sending the area again over the same connection. The loss of that
    // connection afterwards must still lead to a notice.
    world.area.On<C2A_request_recreate_avatar>([this](const auto&) { world.SendArea(); });
    Tap("AvatarSetup/OnClickOK");
    ASSERT_TRUE(EntersAgain()) << Dialog();
    world.area.HangUp();
    EXPECT_EQ(Read(), "The server no longer answers. You return to the title.");
}

TEST_F(PlayingTest, OnlyTheLastRedirectToAnotherServerIsFollowed)
{
    GoToAvatars();
    ChooseAvatar("Mira");
    world.movesOnAfterCreation = true;
    Tap("AvatarSetup/OnClickOK");
    ASSERT_TRUE(Until([this] { return world.entered == 1; })) << Dialog();
    const std::string token = "area of " + world.accounts.sessions.begin()->first;
    // The first address has an outdated token and a port other than the area server's. The second
    // follows directly, before the client can have finished with the first.
    world.area.Send(A2C_reconnect_address{.accesstoken = "old", .ipaddress = "127.0.0.1", .port = 1});
    world.area.Send(A2C_reconnect_address{.accesstoken = token, .ipaddress = "127.0.0.1", .port = world.area.Port()});
    ASSERT_TRUE(Until([this] { return world.entered == 2; })) << Dialog();
    // Leaves time for a late attempt at the first address, or for its failure, to show up as
    // another entry or as a dialog.
    Wait(20);
    EXPECT_EQ(world.entered, 2) << "the client moves once, to the last address";
    EXPECT_EQ(Dialog(), "");
    EXPECT_TRUE(FieldScene::GetInstance());
}

/// The server redirects the player a few frames after the area has loaded, while its loading screen fades out.
TEST_F(PlayingTest, NoNoticeOpensBehindTheLoadingScreenOfTheNextServer)
{
    EnterField();
    const std::string token = "area of " + world.accounts.sessions.begin()->first;
    const auto& loaded = Watch<C2A_end_area_initialize>();
    // Tries the redirect one to six frames after the area has loaded, so that it meets the fading
    // screen at different moments.
    for (int frames = 1; frames < 7; ++frames) {
        world.SendArea();
        // The number of loads is copied when the lambda is made, while the list itself is read
        // anew, so only a load that follows SendArea counts.
        ASSERT_TRUE(Until([&, before = loaded.size()] { return loaded.size() > before; }));
        for (int i = 0; i < frames; ++i) Wait(0);
        const int entered = world.entered;
        world.area.Send(
            A2C_reconnect_address{.accesstoken = token, .ipaddress = "127.0.0.1", .port = world.area.Port()});
        ASSERT_TRUE(Until([&] { return world.entered > entered; })) << Dialog();
        ASSERT_TRUE(Until(&IsInField)) << frames << Dialog();
    }
}

TEST_F(PlayingTest, ARefusedAvatarNameCanBeChangedAndTheServerMayLeadStraightIntoTheField)
{
    GoToAvatars();
    ChooseAvatar("Rascal");
    // The server refuses the name as forbidden. The form must stay open with everything chosen, so
    // that only the name is changed below.
    world.avatarRefusal = enum_result_state::error_ngword;
    Tap("AvatarSetup/OnClickOK");
    EXPECT_EQ(Read(), "This name can't be used.");
    stage->Get<UIInput>("InputName").SetValue("Mira");
    // Zero stands for no refusal, so the next attempt is accepted.
    world.avatarRefusal = 0;
    world.movesOnAfterCreation = true;
    Tap("AvatarSetup/OnClickOK");
    ASSERT_TRUE(Until([this] { return world.entered == 1; })) << Dialog();
    EXPECT_FALSE(stage->Shows("AvatarSetup"));
    EXPECT_TRUE(FieldScene::GetInstance());
}

// Unlike a forbidden name, an invalid avatar can't be corrected in the form, so the player is led
// back to the title and no name is stored.
TEST_F(PlayingTest, AnAvatarThatTheServerRefusesAsInvalidLeadsToTheTitle)
{
    GoToAvatars();
    ChooseAvatar("Mira");
    world.avatarRefusal = enum_result_state::error_injustice_param;
    Tap("AvatarSetup/OnClickOK");
    EXPECT_EQ(Read(), "Your traveller could not be created. Please try again.");
    EXPECT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
    EXPECT_TRUE(world.players.begin()->second.name.empty());
}

TEST_F(PlayingTest, AnAbortedRequestToAServerDoesntHideLaterErrors)
{
    world.PublishWorlds({world.World(1, "Brackenward")});
    Start();
    ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
    AccountModel& account = AccountModel::Get();
    bool isAsked = false;
    // The callbacks do nothing but note that the request is being made, so that it can be aborted
    // at just that moment.
    account.InstantBalancerRequest<L2C_response_login>(
        WorldListModel::Get().GetRandomActiveWorldInfo(), [&] { isAsked = true; }, [](const auto&) {}, [] {});
    ASSERT_TRUE(Until([&] { return isAsked; }));
    account.Reset();
    // The greeting carries no version, so it can't match the client's. The mismatch must reach the
    // player although the request before it was aborted.
    world.login.Send(L2C_balanceserver_connected{});
    ASSERT_TRUE(Until([this] { return !Dialog().empty(); }, 3));
    EXPECT_EQ(Dialog(), TextOf("DIC_ERROR_VERSION_MISMATCH"));
}

} // namespace
} // namespace yondel
